namespace Spirefold.Engine;

/// <summary>A native class, method or field that does not exist, or that answers with another type.</summary>
public sealed class NativeBridgeException(string message) : Exception(message);
