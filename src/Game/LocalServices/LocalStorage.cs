using System.Globalization;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;

namespace Spirefold;

/// <summary>
/// The storage service's stand-in: every player's blobs, in memory. With files they survive restarts, and <see cref="Save"/> writes
/// all changes since the last one, or none. The files are opened at the first use.
/// </summary>
public sealed class LocalStorage(LocalStorageFiles? files = null) : StorageServiceBase
{
    private static readonly Cas ResidentsVersion = new(1);

    private readonly Lazy<Dictionary<(BlobId Id, BlobType Type), Entry>> entries =
        new(() => files?.Load().ToDictionary(static b => (b.Id, b.Type), static b => b.Entry) ?? []);

    /// <summary>Blobs end when their lifetime is over.</summary>
    public Func<DateTimeOffset> Clock { get; init; } = static () => DateTimeOffset.UtcNow;

    /// <summary>Answer for themselves, where no player has a blob.</summary>
    public LocalResidents? Residents { get; init; }

    public void Save() => files?.Save();

    /// <summary>Forgets a blob whose text is damaged. Its file is kept aside.</summary>
    public void SetAside(BlobId id, BlobType type, string reason)
    {
        files?.Keep(id, type, reason);
        Remove(id, type);
    }

    /// <summary>A service's own blob, whatever version there was.</summary>
    public Task Replace(BlobId id, string text)
    {
        Put(id, BlobType.Private, text, null);
        return Task.CompletedTask;
    }

    public override Task<CasResult> CreateBlob(BlobId blobId, BlobType type, string blobData, long? ttl = null) =>
        Task.FromResult(Find(blobId, type) is null ? new CasResult(Put(blobId, type, blobData, ttl).Cas) : new CasResult(Failed(StorageError.AlreadyExists)));

    public override Task<BlobDataResult> GetBlob(BlobId blobId, BlobType type, Cas? ifCasDiffer = null) => Task.FromResult(Read(blobId, type, ifCasDiffer));

    public override Task<CasResult> GetBlobCas(BlobId blobId, BlobType type) => Task.FromResult(ReadCas(blobId, type));

    public override Task<CasResult> SaveBlob(BlobId blobId, string blobData, Cas? cas, bool isPrivate, long? ttl, bool createOnNull)
    {
        var type = isPrivate ? BlobType.Private : BlobType.Regular;
        StorageError? refusal = Find(blobId, type) switch
        {
            null => createOnNull ? null : StorageError.DoesNotExist,
            var stored => stored.Cas == cas ? null : StorageError.CasMismatch,
        };
        return Task.FromResult(refusal is { } error ? new CasResult(Failed(error)) : new CasResult(Put(blobId, type, blobData, ttl).Cas));
    }

    public override Task<Result<StorageError>> DeleteBlob(BlobId blobId, BlobType type, Cas? cas = null)
    {
        if (Find(blobId, type) is not { } stored)
        {
            return Task.FromResult(Result<StorageError>.Error(StorageError.DoesNotExist));
        }

        if (cas is not null && cas != stored.Cas)
        {
            return Task.FromResult(Result<StorageError>.Error(StorageError.CasMismatch));
        }

        Remove(blobId, type);
        return Task.FromResult(Result<StorageError>.Success());
    }

    public override Task<MultiBlobDataResult> GetBlobs(IEnumerable<BlobId> blobIds, bool isAppend, bool deleteOnGet)
    {
        var type = isAppend ? BlobType.Append : BlobType.Regular;
        var blobs = Each(blobIds, id => Read(id, type));
        foreach (var id in deleteOnGet ? blobs.Keys.ToArray() : [])
        {
            Remove(id, type);
        }

        return Task.FromResult(new MultiBlobDataResult(blobs));
    }

    public override Task<MultiCasResult> GetBlobsCas(IEnumerable<BlobId> blobIds, bool isAppend) =>
        Task.FromResult(new MultiCasResult(Each(blobIds, id => ReadCas(id, isAppend ? BlobType.Append : BlobType.Regular))));

    public override Task<MultiBlobDataResult> GetBlobs(Pid[] pids, string blobName, bool isAppend, bool deleteOnGet) =>
        GetBlobs(Ids(pids, blobName), isAppend, deleteOnGet);

    public override Task<MultiCasResult> GetBlobsCas(Pid[] pids, string blobName, bool isAppend) => GetBlobsCas(Ids(pids, blobName), isAppend);

    public override Task<AppendResult> AppendToBlob(BlobId blobId, string blobData, long? ttl = null) => Task.FromResult(Append(blobId, blobData, ttl));

    public override Task<MultiAppendResult> AppendToBlobs(string blobName, Pid[] pids, string blobData, bool deleteOnGet) =>
        AppendToBlobs(blobName, pids, [blobData], deleteOnGet);

    public override Task<MultiAppendResult> AppendToBlobs(string blobName, Pid[] pids, IEnumerable<string> blobData, bool deleteOnGet)
    {
        var text = string.Concat(blobData);
        return Task.FromResult(new MultiAppendResult(Each(Ids(pids, blobName), id => Append(id, text, null))));
    }

    public override Task<Result<StorageError>> CreateIncrementBlob(BlobId blobId, BlobType type, int blobData, long? ttl = null)
    {
        if (blobData < 0 || Find(blobId, BlobType.Increment) is not null)
        {
            return Task.FromResult(Result<StorageError>.Error(blobData < 0 ? StorageError.NegativeInitialValue : StorageError.AlreadyExists));
        }

        Put(blobId, BlobType.Increment, ToText(blobData), ttl);
        return Task.FromResult(Result<StorageError>.Success());
    }

    public override Task<IncrementResult> IncrementBlob(BlobId blobId, BlobType type, int value, bool returnNewValue, long? ttl, bool createOnNull)
    {
        if (!createOnNull && Find(blobId, BlobType.Increment) is null)
        {
            return Task.FromResult(new IncrementResult(Failed(StorageError.DoesNotExist)));
        }

        var sum = Increment(blobId, value, ttl);
        return Task.FromResult(returnNewValue ? sum : new IncrementResult((long?)null));
    }

    public override Task<MultiIncrementResult> IncrementBlobs(Pid[] pids, string blobName, int[]? values)
    {
        // One value counts for everybody.
        var increments = pids.Select((pid, i) => (new BlobId(pid, blobName), values is { Length: > 0 } ? values[Math.Min(i, values.Length - 1)] : 1));
        return Task.FromResult(new MultiIncrementResult(increments.ToDictionary(static i => i.Item1, i => Increment(i.Item1, i.Item2, null))));
    }

    public override Task<MultiIncrementResult> GetIncrementBlobs(Pid[] pids, string blobName) => GetIncrementBlobs(Ids(pids, blobName));

    public override Task<MultiIncrementResult> GetIncrementBlobs(IEnumerable<BlobId> blobIds) =>
        Task.FromResult(new MultiIncrementResult(Each(blobIds, id => Find(id, BlobType.Increment) is { } stored
            ? new IncrementResult(ToNumber(stored.Text))
            : new IncrementResult(Failed(StorageError.DoesNotExist)))));

    private static ErrorInfo<StorageError> Failed(StorageError error) => new(error);

    private static IEnumerable<BlobId> Ids(Pid[] pids, string blobName) => pids.Select(pid => new BlobId(pid, blobName));

    private static Dictionary<BlobId, T> Each<T>(IEnumerable<BlobId> ids, Func<BlobId, T> read) => ids.Distinct().ToDictionary(static id => id, read);

    private static string ToText(long number) => number.ToString(CultureInfo.InvariantCulture);

    private static long ToNumber(string text) => long.Parse(text, CultureInfo.InvariantCulture);

    private BlobDataResult Read(BlobId id, BlobType type, Cas? ifCasDiffer = null) => Find(id, type) switch
    {
        null => new BlobDataResult(Failed(StorageError.DoesNotExist)),
        var stored when stored.Cas == ifCasDiffer => new BlobDataResult(new BlobData("", stored.Cas, IsBlobChanged: false)),
        var stored => new BlobDataResult(new BlobData(stored.Text, stored.Cas, IsBlobChanged: true)),
    };

    private CasResult ReadCas(BlobId id, BlobType type) =>
        Find(id, type) is { } stored ? new CasResult(stored.Cas) : new CasResult(Failed(StorageError.DoesNotExist));

    private AppendResult Append(BlobId id, string text, long? ttl) =>
        new(Put(id, BlobType.Append, Find(id, BlobType.Append)?.Text + text, ttl).Text.Length);

    private IncrementResult Increment(BlobId id, int value, long? ttl)
    {
        var sum = value + (Find(id, BlobType.Increment) is { } stored ? ToNumber(stored.Text) : 0);
        Put(id, BlobType.Increment, ToText(sum), ttl);
        return new IncrementResult(sum);
    }

    private Entry? Find(BlobId id, BlobType type)
    {
        if (!entries.Value.TryGetValue((id, type), out var stored))
        {
            return type == BlobType.Regular && Residents?.Find(id) is { } text ? new Entry(text, ResidentsVersion, DateTimeOffset.MaxValue) : null;
        }

        if (stored.Expires > Clock())
        {
            return stored;
        }

        Remove(id, type);
        return null;
    }

    private Entry Put(BlobId id, BlobType type, string text, long? ttl)
    {
        var version = entries.Value.GetValueOrDefault((id, type))?.Cas.Value ?? 0;
        var expires = ttl is > 0 ? Clock().AddSeconds(ttl.Value) : DateTimeOffset.MaxValue;
        var entry = new Entry(text, new Cas(version + 1), expires);
        files?.Put(id, type, entry);
        entries.Value[(id, type)] = entry;
        return entry;
    }

    private void Remove(BlobId id, BlobType type)
    {
        if (entries.Value.Remove((id, type)))
        {
            files?.Put(id, type, null);
        }
    }

    public sealed record Entry(string Text, Cas Cas, DateTimeOffset Expires);
}
