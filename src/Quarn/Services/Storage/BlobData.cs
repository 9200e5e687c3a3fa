namespace Quarn.Qdk.Services.Storage;

/// <summary>A blob as it was read.</summary>
/// <param name="Blob">Empty when it did not change.</param>
/// <param name="Cas">Its version.</param>
/// <param name="IsBlobChanged">False when the caller's version is still the stored one.</param>
public sealed record BlobData(string Blob, Cas Cas, bool IsBlobChanged);
