namespace Spirefold;

/// <summary>Content that the player needs could not be had.</summary>
public sealed class OfflineException() : Exception("Content is missing that must be downloaded first.");
