namespace Spirefold;

/// <summary>Another game runs in the data folder.</summary>
internal sealed class DataFolderInUseException(Exception reason) : Exception("Spirefold is open already.", reason);
