/*
 * Copies the player's current battle pass points into LastSeenProgress, so that later points can
 * be told from those already shown. It runs only during an active season and only when the two
 * numbers differ.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Remembers how many points the player has been shown.</summary>
[ProtoContract]
public sealed partial class MarkBattlePassProgressSeen : TimeBasedTransaction
{
    public MarkBattlePassProgressSeen()
    {
    }

    public MarkBattlePassProgressSeen(DateTimeOffset timestamp)
        : base(timestamp)
    {
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var (database, blob) = context.OpenGame();
        if (BattlePassSeasonHelper.FindPlayerActiveSeason(database, Timestamp, blob) is null)
        {
            return TaskifyResult(TransactionResultType.NoActiveBattlePassSeason);
        }

        var points = blob.Wallet.GetCurrency(PlayerBlob.CurrencyBPPointId).GetAmount();
        // Any difference counts, a lower amount too. With 120 seen and 150 in the wallet, 150 is
        // stored; running it again finds them equal and is refused with the same result type as a
        // missing season.
        if (points == blob.BattlePassSeasonData.LastSeenProgress.Value)
        {
            return TaskifyResult(TransactionResultType.NoActiveBattlePassSeason);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        blob.BattlePassSeasonData.LastSeenProgress.Value = points;
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
