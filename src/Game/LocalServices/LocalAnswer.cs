namespace Spirefold;

/// <param name="Status">The HTTP status.</param>
/// <param name="Body">JSON text.</param>
/// <param name="ErrorCategory">How the services name what they refuse.</param>
public sealed record LocalAnswer(int Status, string Body, string? ErrorCategory = null);
