using System.IO.Compression;
using Quarn.Core.Util;

namespace Spirefold;

/// <summary>A request as it would reach the online services.</summary>
/// <param name="Method">In capitals.</param>
/// <param name="Path">Relative to the services' address.</param>
/// <param name="Headers">By name, in whatever case.</param>
/// <param name="Body">JSON text; empty without one.</param>
public sealed record LocalRequest(string Method, string Path, IReadOnlyDictionary<string, string> Headers, string Body)
{
    /// <param name="body">As it was sent, compressed or not.</param>
    /// <exception cref="InvalidDataException">It is longer than any call, or was damaged on the way.</exception>
    public static LocalRequest Receive(string method, string path, IReadOnlyDictionary<string, string> headers, Stream body) => new(
        method, path, headers, BoundedText.Read(headers.ContainsKey("Content-Encoding") ? new GZipStream(body, CompressionMode.Decompress) : body));
}
