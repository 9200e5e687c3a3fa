namespace Spirefold;

/// <param name="Status">The HTTP status.</param>
/// <param name="Body">JSON text.</param>
/// <param name="ErrorCategory">How the services name what they refuse.</param>
/// <param name="ErrorMessage">What some services add to it.</param>
public sealed record LocalAnswer(int Status, string Body, string? ErrorCategory = null, string? ErrorMessage = null)
{
    public IReadOnlyDictionary<string, string> Headers => new (string Name, string? Value)[] { ("ERROR-CATEGORY", ErrorCategory), ("ERROR-MESSAGE", ErrorMessage) }
        .Where(static header => header.Value is not null)
        .ToDictionary(static header => header.Name, static header => header.Value!);
}
