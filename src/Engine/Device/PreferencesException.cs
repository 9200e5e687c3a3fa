namespace Spirefold.Engine;

/// <summary>The preferences could not be written. What was set stays readable until the program ends.</summary>
public sealed class PreferencesException(string message, Exception inner) : Exception(message, inner);
