using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Ends a hero's action and pays its loot. Whether its time is up is for the caller to see.</summary>
[ProtoContract]
public sealed partial class CollectCitizenAction : TimeBasedTransaction
{
    public CollectCitizenAction()
    {
    }

    public CollectCitizenAction(int actionNumber, DateTimeOffset timestamp)
        : base(timestamp) => ActionNumber = actionNumber;

    [ProtoMember(4)] public int ActionNumber { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(ActionNumber).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var (database, blob) = context.OpenGame();
        if (blob.CitizenActions.LastOrDefault(a => a.ActionNumber == ActionNumber) is not { } running)
        {
            return TaskifyResult(TransactionResultType.MissingCitizenAction);
        }

        if (database.GetDataByTypeAndId<ProtoCitizenAction>(running.Id ?? "") is not { } action)
        {
            return TaskifyResult(TransactionResultType.InvalidCitizenAction);
        }

        if (action.LevelUnlock < 0)
        {
            return TaskifyResult(TransactionResultType.InvalidCitizen);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        blob.CitizenActions.Remove(running);
        Pay(blob, action, action.LootCurrency1!, ProtoCitizenAction.GetRewardAmount(database, blob, action.LootCurrency1!, action.LootAmount1));
        if (!string.IsNullOrEmpty(action.LootCurrency2)
            && ProtoCitizenAction.GetRewardAmount(database, blob, action.LootCurrency2, action.LootAmount2) is var second and > 0)
        {
            Pay(blob, action, action.LootCurrency2, second);
        }

        BattlePassTaskHelper.FinishHeroAction(database, blob, Timestamp, 1);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }

    private void Pay(PlayerBlob blob, ProtoCitizenAction action, string currencyId, int amount)
    {
        var source = new CurrencyChangeFields
        {
            Action = CurrencyChangeFields.ActionGameGrant, SourceType = action.CitizenId, SourceId = action.id,
        };
        blob.Wallet.GetCurrency(currencyId).IncrementFreeAmount(amount, source, ignoreMax: false);
        BattlePassTaskHelper.CollectCurrency(blob.ProtoDB, blob, Timestamp, amount, currencyId);
    }
}
