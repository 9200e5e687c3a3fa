using System.Text;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;

namespace TransactionSystem;

/// <summary>The local copy of the player's saved game.</summary>
public sealed class PlayerBlobStorage : IBackingStoreDataProvider
{
    private readonly PlayerBlob blob;
    private readonly BackingStoreBase? backingStore;

    /// <summary>A city's text is large, and a new one comes with every transaction: all of them share this memory.</summary>
    private readonly JsonTextWriter snapshot = new();

    public PlayerBlobStorage(BackingStoreBase? backingStore, PlayerBlob blob)
    {
        ArgumentNullException.ThrowIfNull(blob);
        this.blob = blob;
        this.backingStore = backingStore;
        backingStore?.DataProvider = this;
    }

    public BackingStoreBase? BackingStore => backingStore;

    public PlayerBlob Blob => blob;

    public bool IsDirty { get; set; }

    public bool IsDataPresent => true;

    /// <summary>True when there was a saved game, and it is in the blob now. A damaged one is copied aside before anything can replace it.</summary>
    public bool TryLoad()
    {
        IsDirty = false;
        string? text;
        try
        {
            text = StringStorage.ReadText(backingStore);
            blob.Deserialize(text, throwIfBadJson: true);
        }
        catch (Exception exception)
        {
            Log<PlayerBlobStorage>.Error(exception, "The saved game can't be read.");
            backingStore?.KeepCopy(exception.Message);
            blob.LoadState.Value = BlobLoadState.Corrupted;
            return false;
        }

        if (blob.Version > PlayerBlob.kLatestSupportedVersion)
        {
            backingStore?.KeepCopy($"A newer game wrote it, in version {blob.Version}. What only that one knows will be missing from the next save.");
        }

        blob.LoadState.Value = text is null ? BlobLoadState.CreatedNew : BlobLoadState.LoadedExisting;
        return text is not null;
    }

    /// <summary>The stored game is kept aside when the next commit puts another one in its place.</summary>
    public void KeepWhenReplaced(string reason) => backingStore?.KeepWhenReplaced(reason);

    public void TakeSnapshot()
    {
        snapshot.Clear();
        blob.Serialize(snapshot, PlayerBlobType.Full, PlayerBlob.kLatestSupportedVersion);
        blob.IsDirty = false;
        IsDirty = true;
    }

    public void CopyDataTo(Stream stream) => StringStorage.WriteText(stream, snapshot.AsSpan());

    public bool VerifyData(Stream stream) =>
        DataVerificationHelper.StreamContainsString(stream, Encoding.UTF8, snapshot.AsSpan(), allowExcessDataInStream: false);
}
