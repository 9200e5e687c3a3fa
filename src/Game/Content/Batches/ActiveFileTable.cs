/*
 * Keeps a count of holders and one hash for each path. TryAcquire raises the count and TryRelease
 * lowers it, both under one lock, so that threads can't mix their steps. The table opens no files
 * itself: its result tells the caller when the count has become one, so it must load, or zero, so
 * it must unload. A release must name the same path and hash as the acquire.
 */
namespace Spirefold;

/// <summary>Counts who holds each content file, so that a shared one is loaded once, and never in two versions.</summary>
public sealed class ActiveFileTable
{
    private readonly DlcFrameworkConfig config;
    /// <summary>
    /// Also the lock. A path stays here at count zero, which is how a surplus release differs from
    /// one never acquired.
    /// </summary>
    private readonly Dictionary<string, Entry> entries = [];

    public ActiveFileTable(DlcFrameworkConfig config)
    {
        ArgumentNullException.ThrowIfNull(config);
        this.config = config;
    }

    public AcquireResult TryAcquire(ManifestFile file)
    {
        ArgumentNullException.ThrowIfNull(file);
        lock (entries)
        {
            if (!entries.TryGetValue(file.Path!, out var entry))
            {
                entries[file.Path!] = entry = new Entry();
            }

            // The hash binds only while someone holds the path. With version A held twice, B is
            // refused; after two releases of A, B gets in with count 1.
            if (entry.RefCount > 0 && entry.Hash != file.Hash)
            {
                config.Logger.Trace("TryAcquire({0}, {1}) -> AlreadyAcquiredWithADifferentHash: {2}", file.Path, file.Hash, entry.Hash);
                return AcquireResult.AlreadyAcquiredWithADifferentHash;
            }

            (entry.Hash, entry.RefCount) = (file.Hash, entry.RefCount + 1);
            config.Logger.Trace("TryAcquire({0}, {1}) -> RefCount is now {2}", file.Path, file.Hash, entry.RefCount);
            return entry.RefCount == 1 ? AcquireResult.Success_RefCountIsOne : AcquireResult.Success_RefCountIsGreaterThanOne;
        }
    }

    public ReleaseResult TryRelease(ManifestFile file)
    {
        ArgumentNullException.ThrowIfNull(file);
        lock (entries)
        {
            if (!entries.TryGetValue(file.Path!, out var entry))
            {
                config.Logger.Trace("TryRelease({0}, {1}) -> NotAcquired", file.Path, file.Hash);
                return ReleaseResult.NotAcquired;
            }

            // Comes before the hash check: at count zero the hash is null, and would pass for a
            // mismatch.
            if (entry.RefCount < 1)
            {
                config.Logger.Trace("TryRelease({0}, {1}) -> ReleasedTooManyTimes", file.Path, file.Hash);
                return ReleaseResult.ReleasedTooManyTimes;
            }

            if (entry.Hash != file.Hash)
            {
                config.Logger.Trace("TryRelease({0}, {1}) -> NotAcquiredWithThisHash, hash is currently {2}", file.Path, file.Hash, entry.Hash);
                return ReleaseResult.NotAcquiredWithThisHash;
            }

            entry.RefCount--;
            entry.Hash = entry.RefCount == 0 ? null : entry.Hash;
            config.Logger.Trace("TryRelease({0}, {1}) -> RefCount is now {2}", file.Path, file.Hash, entry.RefCount);
            return entry.RefCount == 0 ? ReleaseResult.Success_RefCountIsZero : ReleaseResult.Success_RefCountIsGreaterThanZero;
        }
    }

    private sealed class Entry
    {
        public string? Hash { get; set; }

        public int RefCount { get; set; }
    }
}
