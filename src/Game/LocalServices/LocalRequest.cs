using System.IO.Compression;

namespace Spirefold;

/// <summary>A request as it would reach the online services.</summary>
/// <param name="Method">In capitals.</param>
/// <param name="Path">Relative to the services' address.</param>
/// <param name="Headers">By name, in whatever case.</param>
/// <param name="Body">JSON text; empty without one.</param>
public sealed record LocalRequest(string Method, string Path, IReadOnlyDictionary<string, string> Headers, string Body)
{
    /// <param name="body">As it was sent, compressed or not.</param>
    public static LocalRequest Receive(string method, string path, IReadOnlyDictionary<string, string> headers, Stream body)
    {
        using var reader = new StreamReader(headers.ContainsKey("Content-Encoding") ? new GZipStream(body, CompressionMode.Decompress) : body);
        return new LocalRequest(method, path, headers, reader.ReadToEnd());
    }
}
