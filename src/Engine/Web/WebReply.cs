using System.Text;

namespace Spirefold.Engine;

internal sealed record WebReply(int StatusCode, string Error, IReadOnlyDictionary<string, string>? Headers, byte[]? Body, Encoding Encoding)
{
    public static WebReply None { get; } = Failed("");

    public static WebReply Failed(string error, int statusCode = 0, IReadOnlyDictionary<string, string>? headers = null) =>
        new(statusCode, error, headers, null, Encoding.UTF8);
}
