using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Makes every tier's rewards claimable again.</summary>
[ProtoContract]
public sealed partial class CheatResetBattlePassTierRewards : TimeBasedTransaction
{
    public CheatResetBattlePassTierRewards()
    {
    }

    public CheatResetBattlePassTierRewards(DateTimeOffset timestamp)
        : base(timestamp)
    {
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var (database, blob) = context.OpenGame();
        if (BattlePassSeasonHelper.FindPlayerActiveSeason(database, Timestamp, blob) is null)
        {
            return TaskifyResult(TransactionResultType.NoActiveBattlePassSeason);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        blob.BattlePassSeasonData.TierFlags.Clear();
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
