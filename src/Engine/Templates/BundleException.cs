namespace Spirefold.Engine;

/// <summary>A bundle that can't be read, or content that can't be put into one. The message names the bundle or the asset.</summary>
public sealed class BundleException(string message, Exception? inner = null) : Exception(message, inner);
