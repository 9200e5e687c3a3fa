/*
 * Holds the answer to a request as plain data, filled once by the constructor. Headers keeps the
 * dictionary as it was given, while GetHeader reads a second one that ignores case.
 */
using System.Text;
using Quarn.Core.JsonUtil;

namespace Quarn.Core.Net;

public sealed class BasicWebResponse : IWebResponse
{
    private readonly Dictionary<string, string> headersByName = new(StringComparer.OrdinalIgnoreCase);
    private byte[]? bytes;

    public BasicWebResponse(int status, string? text, byte[]? bytes, IReadOnlyDictionary<string, string>? headers)
    {
        (Status, Text, this.bytes, Headers) = (status, text, bytes, headers);
        foreach (var (name, value) in headers ?? new Dictionary<string, string>())
        {
            // The indexer, unlike Add, accepts names that differ by case alone: of "ETag" and
            // "etag" the later one wins.
            headersByName[name] = value;
        }
    }

    public string? Text { get; }

    /// <summary>
    /// Encoded from Text on first use and then kept; stays null when there is neither.
    /// </summary>
    public byte[]? Bytes => bytes ??= Text is null ? null : Encoding.UTF8.GetBytes(Text);

    public int Status { get; }

    public IReadOnlyDictionary<string, string>? Headers { get; }

    public string? GetHeader(string name) => headersByName.GetValueOrDefault(name);

    /// <summary>For logs: without secrets.</summary>
    public override string ToString() =>
        new StringBuilder()
            .AppendHeaders("response.header", Headers)
            .Append($"response.Status = {Status}\nresponse.Text = {JsonSecrets.Mask(Text ?? "")}\n")
            .ToString();
}
