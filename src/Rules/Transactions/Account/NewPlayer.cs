/*
 * Resets the player's blob and fills in the values that a new game starts with. With
 * FreshBlobsOnly an initialized blob is refused; without it, existing progress is overwritten. The
 * order matters: the blob is cleared first, and the start values, currencies and first flag
 * follow.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Makes a fresh player of whatever the saved game holds.</summary>
[ProtoContract]
public sealed partial class NewPlayer : TimeBasedTransaction
{
    public NewPlayer()
    {
    }

    public NewPlayer(bool freshBlobsOnly, int lootTableSeed, DateTimeOffset timestamp)
        : base(timestamp) => (FreshBlobsOnly, LootTableSeed) = (freshBlobsOnly, lootTableSeed);

    /// <summary>Refuse a saved game that somebody has played.</summary>
    [ProtoMember(1)] public bool FreshBlobsOnly { get; set; }

    [ProtoMember(2)] public int LootTableSeed { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(FreshBlobsOnly).Append(LootTableSeed).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var database = context.TransactionContext.ProtoDB;
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        if (blob.Initialized && FreshBlobsOnly)
        {
            return TaskifyResult(TransactionResultType.BlobAlreadyInitialized);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        // Reading an empty object does the clearing. Values assigned before this call could be
        // lost, so all of them are set below it.
        blob.Deserialize("{}", throwIfBadJson: false);
        blob.Initialized = true;
        blob.PlayerName.Value = "";
        blob.LootTableSeed.Value = LootTableSeed;
        blob.InstallDate.Value = Timestamp;
        blob.IsDirty = true;
        foreach (var schedule in database.GetDataByType<ProtoProjectSchedule>().Keys)
        {
            // Each project schedule gets an entry with the earliest possible date, which sorts
            // before any real timestamp.
            blob.NewProjects[schedule] = DateTimeOffset.MinValue;
        }

        // The returned bool is not needed, since the blob has been marked dirty already.
        blob.Wallet.EnsureAllCurrencies();
        blob.SetFlag("ftue", 1);
        return TaskifyResult(TransactionResultType.Success);
    }
}
