using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Ends a contest for the player. The winner gets a building; records of contests long past go.</summary>
[ProtoContract]
public sealed partial class AcknowledgeContest : TimeBasedTransaction
{
    public const int bucketOffset = 39;
    public const int bucketDuration = 3 * 24 * 60 * 60;
    public const int keepBuckets = 6;
    public const string WinnersBuilding = "BuildingHighrise";

    public static readonly DateTimeOffset Epoch = new(2020, 1, 2, 17, 0, 0, TimeSpan.Zero);

    public AcknowledgeContest()
    {
    }

    public AcknowledgeContest(int num, int place, DateTimeOffset timestamp)
        : base(timestamp) => (ContestNum, Place) = (num, place);

    [ProtoMember(3)] public int ContestNum { get; set; }

    /// <summary>1 for the winner.</summary>
    [ProtoMember(4)] public int Place { get; set; }

    public static int GetContestNum(DateTimeOffset time) => (int)((time - Epoch).TotalSeconds / bucketDuration) + bucketOffset;

    public static int GetSecondsRemaining(DateTimeOffset time) => bucketDuration - (int)((long)(time - Epoch).TotalSeconds % bucketDuration);

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(ContestNum).Append(Place).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var (database, blob) = context.OpenGame();
        VerifyAboveModifyBelowCheckpoint(context);
        var oldest = GetContestNum(Timestamp) - keepBuckets;
        Prune(blob.Rep, oldest);
        Prune(blob.LastSeenRank, oldest);
        if (blob.ContestAck < ContestNum && Place == 1 && database.GetDataByTypeAndId<ProtoBuilding>(WinnersBuilding) is not null)
        {
            blob.BuildingStorage.AddEntry(new BuildingStorageEntry(WinnersBuilding));
        }

        blob.ContestAck = ContestNum;
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    private static void Prune(IDictionary<int, int> byContest, int oldest)
    {
        foreach (var contest in byContest.Keys.Where(c => c < oldest).ToList())
        {
            byContest.Remove(contest);
        }
    }
}
