using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;

namespace Spirefold;

/// <summary>
/// A player's game on the server. It stays in memory, and is read anew only when the device does the same: then the orders of its
/// collections stay alike, too.
/// </summary>
internal sealed class LocalGame(Pid player, PlayerBlob blob, LocalStorage storage)
{
    /// <summary>As many as a device may send in one go and then forget that it did.</summary>
    private const int MaxAnsweredBatches = 50;

    private const string AnsweredBatchesName = "answered";

    private const string BetweenBatches = "\n\n";

    private readonly BlobId blobId = new(player, PlayerBlob.kBlobName);
    private readonly BlobId summaryId = new(player, PlayerBlob.kSummaryBlobName);
    private readonly BlobId answeredBatchesId = new(player, AnsweredBatchesName);
    private readonly List<AnsweredBatch> answeredBatches = [];

    private string? text;
    private string? textBefore;

    /// <summary>The version that the device had when both were in step.</summary>
    private Cas? sharedCas;

    /// <summary>Only the game server writes these. Some disks don't tell apart names that differ in case only.</summary>
    public static IReadOnlySet<string> BlobNames { get; } =
        new HashSet<string>([PlayerBlob.kBlobName, PlayerBlob.kSummaryBlobName, AnsweredBatchesName], StringComparer.OrdinalIgnoreCase);

    public Pid Player => player;

    public PlayerBlob Blob => blob;

    public bool IsStored => blob.Cas is not null;

    /// <summary>A damaged copy counts as none: the device's own is then the only one.</summary>
    public async Task Load()
    {
        var stored = await storage.GetBlob(blobId, BlobType.Regular);
        blob.HandleFetchResult(stored);
        if (blob.LoadState.Value != BlobLoadState.LoadedExisting)
        {
            if (stored.IsSuccessful)
            {
                storage.SetAside(blobId, BlobType.Regular, "It holds no saved game.");
            }

            // A device reads its new game from nothing, too. One that was never read has another checksum.
            blob.Deserialize(null, throwIfBadJson: true);
            return;
        }

        text = stored.Blob?.Blob;
        sharedCas = blob.Cas;
        if ((await storage.GetBlob(answeredBatchesId, BlobType.Private)).Blob is { Blob: { Length: > 0 } batches })
        {
            LoadAnsweredBatches(batches);
        }
    }

    /// <summary>Begins with a game that was played elsewhere.</summary>
    public async Task TakeOver(string deviceGame)
    {
        blob.Deserialize(deviceGame, throwIfBadJson: true);
        if (blob.Initialized)
        {
            await Save();
        }
    }

    public AnsweredBatch? FindAnswered(Guid batch) => answeredBatches.Find(b => b.Guid == batch);

    public void Remember(AnsweredBatch batch)
    {
        answeredBatches.RemoveAll(b => b.Guid == batch.Guid);
        answeredBatches.Add(batch);
        answeredBatches.RemoveRange(0, Math.Max(0, answeredBatches.Count - MaxAnsweredBatches));
    }

    /// <summary>Gives the device the game in a version of its own, so that a later call tells whether the device took it.</summary>
    public async Task<string> Offer()
    {
        var offered = blob.SerializeAsLatestSupportedVersion();
        await Write(offered);
        return text = offered;
    }

    /// <summary>False when the device last saw another version than this server's.</summary>
    public bool Meet(Cas? deviceCas)
    {
        if (deviceCas is not null && deviceCas == blob.Cas && deviceCas != sharedCas)
        {
            blob.Deserialize(text, throwIfBadJson: true);
            sharedCas = deviceCas;
        }

        return deviceCas == sharedCas;
    }

    public async Task Save()
    {
        (textBefore, text) = (text, blob.SerializeAsLatestSupportedVersion());
        await Write(text);
        sharedCas = blob.Cas;
        var summary = await storage.GetBlobCas(summaryId, BlobType.Regular);
        await storage.SaveBlob(
            summaryId, blob.SerializeSummaryAsLatestSupportedVersion(), summary.IsSuccessful ? summary.Cas : null, isPrivate: false, ttl: null, createOnNull: true);
        var batches = await storage.GetBlobCas(answeredBatchesId, BlobType.Private);
        await storage.SaveBlob(
            answeredBatchesId, string.Join(BetweenBatches, answeredBatches), batches.IsSuccessful ? batches.Cas : null, isPrivate: true, ttl: null, createOnNull: true);
    }

    /// <summary>Loses the last batch, as a server does that was restored from a copy.</summary>
    public async Task RollBack()
    {
        blob.Deserialize(textBefore, throwIfBadJson: true);
        answeredBatches.Clear();
        await Save();
    }

    private void LoadAnsweredBatches(string batches)
    {
        try
        {
            answeredBatches.AddRange(batches.Split(BetweenBatches).Select(AnsweredBatch.Parse));
        }
        catch (Exception exception)
        {
            answeredBatches.Clear();
            storage.SetAside(answeredBatchesId, BlobType.Private, exception.Message);
        }
    }

    private async Task Write(string newText)
    {
        var saved = await storage.SaveBlob(blobId, newText, blob.Cas, isPrivate: false, ttl: null, createOnNull: true);
        blob.Cas = saved.IsSuccessful ? saved.Cas : throw new IOException($"Somebody else has changed the game of player {player}.");
    }
}
