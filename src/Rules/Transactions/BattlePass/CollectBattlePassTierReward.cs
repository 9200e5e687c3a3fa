/*
 * Pays one of the two rewards of a battle pass tier and remembers the claim in a flag of its own.
 * ProcessWithTimestampAsync finds the tier, then checks the season, the flag, the points and, for
 * the premium reward, the purchase. Below the checkpoint it applies the grant, passes what was
 * granted to the task helper so that tasks can count it, and sets the flag. What was granted goes
 * back in the result.
 */
using Quarn.Core.ProtoBuf;
using TierFlag = Spirefold.BattlePassSeasonData.TierFlag;

namespace TransactionSystem;

/// <summary>Takes the free reward of a tier that the player has reached, or with the pass the premium one, once a season.</summary>
[ProtoContract]
public sealed partial class CollectBattlePassTierReward : TimeBasedTransaction
{
    public CollectBattlePassTierReward()
    {
    }

    public CollectBattlePassTierReward(string? tierId, bool isPremium, DateTimeOffset timestamp)
        : base(timestamp) => (TierId, IsPremium) = (tierId, isPremium);

    [ProtoMember(2)] public string? TierId { get; set; }
    [ProtoMember(3)] public bool IsPremium { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(TierId).Append(IsPremium).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var (database, blob) = context.OpenGame();
        if (database.GetDataByTypeAndId<ProtoBattlePassTier>(TierId ?? "") is not { } tier)
        {
            return TaskifyResult(TransactionResultType.InvalidBattlePassTaskId);
        }

        // Free and premium have separate flags, so taking one leaves the other open for the same
        // tier.
        var claimed = IsPremium ? TierFlag.PremiumCollected : TierFlag.FreeCollected;
        var reward = IsPremium ? tier.PremiumGrant : tier.FreeGrant;
        var season = BattlePassSeasonHelper.FindPlayerActiveSeason(database, Timestamp, blob);
        // The tier must belong to the season that is active for the player at Timestamp. A wrong
        // season, a repeated claim and a tier without this kind of reward share one result type.
        if (season is null || season.id != tier.SeasonId || blob.BattlePassSeasonData.IsTierFlagSet(tier.id, claimed) || reward is null)
        {
            return TaskifyResult(TransactionResultType.NoActiveBattlePassSeason);
        }

        // Points are compared, not spent: 300 points reach a tier of 300 and still count towards
        // the next.
        var isReached = blob.Wallet.GetCurrency(PlayerBlob.CurrencyBPPointId).GetAmount() >= tier.PointRequirement;
        if (!isReached || (IsPremium && !BattlePassSeasonHelper.IsPremiumPurchased(blob)))
        {
            return TaskifyResult(TransactionResultType.BattlePassTaskIncomplete);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var source = new CurrencyChangeFields
        {
            Action = CurrencyChangeFields.ActionGameGrant, SourceType = "battlepass", SourceId = "tier_" + TierId,
        };
        // The grant is applied with the currency cap ignored.
        var granted = GrantHelper.ApplyToPlayer(
            new GrantContext(blob, new() { Currency = source }, Timestamp, IgnoreCurrencyCap: true), [reward]);

        // Read after the grant, unlike a loot pack's: a new hero counts as one that rose a level. The server counts the same.
        BattlePassTaskHelper.ObtainGranted(database, blob, Timestamp, granted, CitizenData.GetKnownIds(blob));
        BattlePassTaskHelper.CollectGranted(database, blob, Timestamp, granted);
        blob.BattlePassSeasonData.SetTierFlag(tier.id, claimed);
        blob.IsDirty = true;
        return TaskifyResult(new CollectBattlePassTierRewardResult { Results = [.. granted] });
    }
}
