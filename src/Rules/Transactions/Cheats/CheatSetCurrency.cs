/*
 * Sets the free and paid amounts of one currency instead of adding to them. ProcessAsync refuses
 * negative amounts before it touches the wallet, then takes away what is there and grants both
 * amounts anew. The three changes are labelled as cheat grants.
 */
using Quarn.Core.ProtoBuf;
using Quarn.Core.QLogger;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatSetCurrency : Transaction
{
    public CheatSetCurrency()
    {
    }

    public CheatSetCurrency(string? currencyId, int freeAmount, int paidAmount) =>
        (CurrencyId, FreeAmount, PaidAmount) = (currencyId, freeAmount, paidAmount);

    [ProtoMember(1)] public string? CurrencyId { get; set; }
    [ProtoMember(2)] public int FreeAmount { get; set; }
    [ProtoMember(3)] public int PaidAmount { get; set; }

    public override Task<TransactionResult> ProcessAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var (_, blob) = context.OpenGame();
        // One negative amount is enough to refuse both, and the wallet stays as it was. Zero is
        // allowed and simply grants nothing of that kind.
        if (FreeAmount < 0 || PaidAmount < 0)
        {
            context.OperationLog.AppendLine(
                LogLevel.Error, $"Attempting to set currency negative amount. Free = {FreeAmount}, Paid={PaidAmount}");
            return TaskifyResult(TransactionResultType.NotEnoughCurrency);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var currency = blob.Wallet.GetCurrency(CurrencyId!);
        // The old amount must go first, or the increments below would be added on top of it.
        currency.DecrementAmount(currency.GetAmount(), Source());
        currency.IncrementFreeAmount(FreeAmount, Source(), ignoreMax: true);
        currency.IncrementPaidAmount(PaidAmount, Source());
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);

        // Builds a new object on each call, so the three changes don't share one instance.
        static CurrencyChangeFields Source() => new() { Action = CurrencyChangeFields.ActionCheatGrant };
    }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this).Append(CurrencyId).Append(FreeAmount).Append(PaidAmount).ToString();
}
