namespace Spirefold;

/// <summary>The game must begin anew to use its content.</summary>
public sealed class RestartRequiredException(string message) : Exception(message);
