namespace Spirefold;

/// <summary>A file is nowhere to be had.</summary>
public sealed class NoDataSourceException(string message) : IOException(message);
