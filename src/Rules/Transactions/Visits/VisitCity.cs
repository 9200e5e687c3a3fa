using Quarn.Core.ProtoBuf;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;

namespace TransactionSystem;

/// <summary>Records a visit to another player's city, and leaves the likes in that city's visit log.</summary>
[ProtoContract]
public sealed partial class VisitCity : TimeBasedTransaction
{
    public const int kVisitVersion = 1;
    public const string kVisitBlobName = "visitTest2";
    public const int bucketOffset = 0;
    public const int bucketDuration = 7 * 24 * 60 * 60;
    public const long kTTL = 2 * bucketDuration;
    public const char kVisitDelimiter = '~';
    public const char kVisitPayloadDelimiter = '|';

    public static readonly DateTimeOffset Epoch = new(2020, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public VisitCity()
    {
    }

    /// <summary>A visit without likes.</summary>
    public VisitCity(long hostPlayerId, string? cityId, DateTimeOffset timestamp)
        : base(timestamp) => (HostPlayerId, CityId) = (hostPlayerId, Required(cityId, "City Id is invalid!"));

    public VisitCity(long hostPlayerId, string? cityId, int salt, VisitCityAction[]? actions, int visitNum, DateTimeOffset timestamp)
        : this(hostPlayerId, cityId, timestamp)
    {
        if (actions is null or [] || HasDelimiter(actions))
        {
            throw new ArgumentException("Visit Actions are invalid!");
        }

        (Salt, Actions, VisitNum) = (salt, actions, visitNum);
    }

    /// <summary>The visitor's count of visits before this one.</summary>
    [ProtoMember(3)] public int VisitNum { get; set; }

    [ProtoMember(4)] public long HostPlayerId { get; set; }
    [ProtoMember(5)] public string? CityId { get; set; }
    [ProtoMember(6)] public VisitCityAction[]? Actions { get; set; }

    /// <summary>The city's, as the visitor saw it: a city begun anew takes no older likes.</summary>
    [ProtoMember(7)] public int Salt { get; set; }

    public static int GetVisitWeek(DateTimeOffset time) => (int)((time - Epoch).TotalSeconds / bucketDuration);

    public static string GetVisitBlobName(string? cityId, int week) => FormattableString.Invariant($"{kVisitBlobName}_{cityId}_{week}");

    public static BlobId GetVisitBlobId(Pid pid, string? cityId, DateTimeOffset time) => new(pid, GetVisitBlobName(cityId, GetVisitWeek(time)));

    public override Task RequestData(OperationContext context)
    {
        context.BlobContext.RequestPrimaryPlayerBlob();
        if (Actions is { Length: > 0 })
        {
            context.BlobContext.RequestAppendBlob(HostBlobId);
        }

        return Task.CompletedTask;
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this)
        .Append(HostPlayerId).Append(CityId).Append(VisitNum).Append(Salt).Append(Actions).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var (database, blob) = context.OpenGame();
        if (HasDelimiter(Actions ?? []))
        {
            return TaskifyResult(TransactionResultType.InvalidVisitAction);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        if (Actions is { Length: > 0 })
        {
            Count(blob);
            LeaveLikes(context);
            BattlePassTaskHelper.Like(database, blob, Timestamp, Actions.Length);
        }
        else
        {
            BattlePassTaskHelper.Visit(database, blob, Timestamp, 1);
        }

        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    private static bool HasDelimiter(VisitCityAction[] actions) =>
        Array.Exists(actions, static a => a.Data?.AsSpan().IndexOfAny(kVisitDelimiter, kVisitPayloadDelimiter) >= 0);

    private BlobId HostBlobId => GetVisitBlobId(new Pid(HostPlayerId), CityId, Timestamp);

    private void Count(PlayerBlob blob)
    {
        var week = GetVisitWeek(Timestamp);
        if (blob.VisitWeek < week)
        {
            (blob.VisitWeek, blob.VisitNum, VisitNum) = (week, 0, 0);
        }

        blob.VisitNum++;
        foreach (var (host, _) in blob.LastVisitTimes.Where(v => (Timestamp - v.Value).TotalSeconds > bucketDuration).ToList())
        {
            blob.LastVisitTimes.Remove(host);
        }

        blob.LastVisitTimes[HostPlayerId] = Timestamp;
    }

    // The device and the server both run this: whoever comes second finds the entry there. A like that gets lost undoes no visit.
    private void LeaveLikes(OperationContext context)
    {
        var entry = VisitLog.WriteEntry(this, context.TransactionContext.PrimaryPid.Value.Value);
        context.BlobContext.TryGetAppendBlob(HostBlobId, out var text);
        if (text?.Contains(entry, StringComparison.Ordinal) != true)
        {
            context.TransactionContext.ServiceLocator.Storage?.Service.AppendToBlob(HostBlobId, entry, kTTL).DiscardErrors();
        }
    }
}
