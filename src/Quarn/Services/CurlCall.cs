using System.Text;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;

namespace Quarn.Qdk.Services.Common;

/// <summary>A request as a command line, to be pasted into a shell: quoted whatever it holds, and without secrets.</summary>
internal readonly struct CurlCall(WebRequestBase request, string? jsonStr)
{
    public override string ToString()
    {
        var line = new StringBuilder($"curl -i -X {request.Method.ToString().ToUpperInvariant()}", (jsonStr?.Length ?? 0) + 128);
        foreach (var (name, value) in request.Headers)
        {
            line.Append(" -H ").Append(Quoted($"{name}:{LoggedHeaders.Mask(name, value)}"));
        }

        if (jsonStr is not null)
        {
            line.Append(" -d ").Append(Quoted(JsonSecrets.Mask(jsonStr)));
        }

        return line.Append(' ').Append(Quoted(JsonSecrets.MaskQueries(request.Url ?? ""))).ToString();
    }

    private static string Quoted(string text) =>
        OperatingSystem.IsWindows() ? $"\"{text.Replace("\"", "\\\"")}\"" : $"'{text.Replace("'", "'\\''")}'";
}
