using Quarn.Core.ProtoBuf;
using Quarn.Core.QLogger;

namespace TransactionSystem;

/// <summary>Opens one of the player's loot packs.</summary>
[ProtoContract]
public sealed partial class OpenLootPack : TimeBasedTransaction
{
    public OpenLootPack()
    {
    }

    public OpenLootPack(DateTimeOffset timestamp, string? lootPackId, bool isPaidPack)
        : base(timestamp) => (LootPackId, IsPaidPack) = (lootPackId, isPaidPack);

    [ProtoMember(1)] public string? LootPackId { get; set; }

    /// <summary>Bought for real money: currencies out of it count as paid.</summary>
    [ProtoMember(2)] public bool IsPaidPack { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major, Timestamp);

    public override string ToString() => new TransactionStringBuilder(this).Append(LootPackId).Append(IsPaidPack).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var database = context.TransactionContext.ProtoDB;
        var blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        if (database.GetDataByTypeAndId<ProtoLootPack>(LootPackId ?? "") is not { } pack)
        {
            context.OperationLog.AppendLine(LogLevel.Error, $"LootPack {LootPackId} is invalid. Unable to find ProtoLootPack.");
            return TaskifyResult(TransactionResultType.UnrecoverableError);
        }

        var owned = blob.LootPacks.GetValueOrDefault(pack.id);
        if (owned <= 0)
        {
            context.OperationLog.AppendLine(
                LogLevel.Error, $"LootPack {LootPackId} is invalid. Non-positive inventory quantity {owned}.");
            return TaskifyResult(TransactionResultType.UnrecoverableError);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var heroes = CitizenData.GetKnownIds(blob);
        blob.LootPacks[pack.id] = owned - 1;
        var source = new CurrencyChangeFields { Action = CurrencyChangeFields.ActionGameGrant, SourceType = "loot_pack", SourceId = pack.id };
        var granted = GrantHelper.ApplyToPlayer(
            new GrantContext(blob, new() { Currency = source }, Timestamp, PaidCurrency: IsPaidPack, IgnoreCurrencyCap: true), pack.Grants);
        BattlePassTaskHelper.ObtainGranted(database, blob, Timestamp, granted, heroes);
        BattlePassTaskHelper.CollectGranted(database, blob, Timestamp, granted);
        blob.IsDirty = true;
        return TaskifyResult(new OpenLootPackResult { LootPackResults = [.. granted] });
    }
}
