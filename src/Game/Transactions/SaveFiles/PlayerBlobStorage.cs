/*
 * Moves the saved game between the blob in memory and text for the backing store. TryLoad reads
 * text into Snapshot and then into the blob; TakeSnapshot goes the other way. CopyDataTo and
 * VerifyData work on that Snapshot and not on the blob, so later changes need a new snapshot
 * first.
 */
using System.Text;
using Quarn.Core.QLogger;

namespace TransactionSystem;

/// <summary>The local copy of the player's saved game.</summary>
public sealed class PlayerBlobStorage : IBackingStoreDataProvider
{
    private readonly PlayerBlob blob;
    private readonly BackingStoreBase? backingStore;

    public PlayerBlobStorage(BackingStoreBase? backingStore, PlayerBlob blob)
    {
        ArgumentNullException.ThrowIfNull(blob);
        this.blob = blob;
        this.backingStore = backingStore;
        backingStore?.DataProvider = this;
    }

    public BackingStoreBase? BackingStore => backingStore;

    public PlayerBlob Blob => blob;

    public string? Snapshot { get; private set; }

    public bool IsDirty { get; set; }

    public bool IsDataPresent => Snapshot is not null;

    /// <summary>True when there was a saved game, and it is in the blob now. A damaged one is copied aside before anything can replace it.</summary>
    public bool TryLoad()
    {
        // Stays outside the try, so a failure to read reaches the caller and does not count as a
        // damaged save.
        Snapshot = StringStorage.ReadText(backingStore);
        try
        {
            blob.Deserialize(Snapshot, throwIfBadJson: true);
        }
        catch (Exception exception)
        {
            Log<PlayerBlobStorage>.Error(exception, "The saved game can't be read.");
            backingStore?.KeepCopy(exception.Message);
            blob.LoadState.Value = BlobLoadState.Corrupted;
            return false;
        }

        // A newer version is no failure: the copy is kept, and loading goes on as usual.
        if (blob.Version > PlayerBlob.kLatestSupportedVersion)
        {
            backingStore?.KeepCopy($"A newer game wrote it, in version {blob.Version}. What only that one knows will be missing from the next save.");
        }

        // Null text means that no save existed, so the state is CreatedNew and the method returns
        // false without an error.
        blob.LoadState.Value = Snapshot is null ? BlobLoadState.CreatedNew : BlobLoadState.LoadedExisting;
        return Snapshot is not null;
    }

    public void TakeSnapshot()
    {
        Snapshot = blob.SerializeAsLatestSupportedVersion();
        // The blob now matches the snapshot, while the snapshot itself still waits to be written.
        blob.IsDirty = false;
        IsDirty = true;
    }

    /// <summary>
    /// Needs a snapshot, from TryLoad or TakeSnapshot; IsDataPresent tells whether there is one.
    /// </summary>
    public void CopyDataTo(Stream stream) => StringStorage.WriteText(stream, Snapshot!);

    public bool VerifyData(Stream stream) =>
        DataVerificationHelper.StreamContainsString(stream, Encoding.UTF8, Snapshot!, allowExcessDataInStream: false);
}
