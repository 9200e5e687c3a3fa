namespace Quarn.Core.Net;

public interface IWebResponse
{
    string? Text { get; }

    byte[]? Bytes { get; }

    /// <summary>The HTTP status; 0 when none is known.</summary>
    int Status { get; }

    IReadOnlyDictionary<string, string>? Headers { get; }

    /// <summary>Names count without regard to case; null when the header is missing.</summary>
    string? GetHeader(string name);
}
