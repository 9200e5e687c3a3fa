namespace Spirefold;

/// <summary>The content host sends a file from its start only.</summary>
public sealed class SeekFailedException(string message) : IOException(message);
