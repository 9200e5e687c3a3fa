using Quarn.Core.Util;
using Quarn.Ferrow.PaymentsValidation;
using Quarn.Qdk.Services.Common;
using static Rules.Tests.Transactions.CityWorld;
using static Quarn.Ferrow.PaymentsValidation.PaymentsValidationServiceBase;
using static TransactionSystem.TransactionResultType;

namespace Rules.Tests.Transactions;

/// <summary>The game server believes no device about real money.</summary>
public sealed class ReceiptTests
{
    [Theory]
    [InlineData("gems", "42", "1", "shop", false, Success)]
    [InlineData("gems", "", "", "shop", false, Success)]
    [InlineData("gems", "43", "1", "shop", false, InvalidPurchase)]
    [InlineData("gems", "42", "2", "shop", false, InvalidPurchase)]
    [InlineData("coins", "42", "1", "shop", false, InvalidPurchase)]
    [InlineData("coins", "42", "1", "shop", false, InvalidPurchase, "coins")]
    [InlineData("com.maker.game.gems", "42", "1", "shop", false, Success, "com.maker.game.gems")]
    [InlineData(null, "42", "1", "simulator", false, InvalidPurchase)]
    [InlineData(null, "42", "1", "simulator", true, Success)]
    public void TheReceiptMustFit(
        string? product, string player, string game, string store, bool allowCheats, TransactionResultType expected, string claimed = "gems")
    {
        var world = new TransactionWorld(CreateBlob(), ClientServerType.Server, allowCheats);
        world.Services.PaymentsValidation = new Receipts(product is null
            ? new ValidationResult(new ErrorInfo<ValidationError>(ValidationError.NotFound))
            : new ValidationResult(product, "T1", game, player, "", ""));

        var purchase = new PurchaseStoreEntry.InAppPurchaseInfo { PurchaseTransactionId = "T1", ProductCode = claimed, Store = store };
        Assert.Equal(expected, world.Run(new PurchaseStoreEntry(Now, "gems", purchase)).ResultType);
        Assert.Equal(expected == Success ? 70 : 20, world.Blob.Amount("Cash"));
    }

    /// <summary>Ids may begin alike.</summary>
    [Fact]
    public void EveryPurchaseIsGrantedOnce()
    {
        var world = new TransactionWorld(CreateBlob(("maxPurchaseHistoryLogs", new ProtoSetting("maxPurchaseHistoryLogs", "50"))), ClientServerType.Client);
        Assert.Equal([Success, Success, GoodsAlreadyGranted, GoodsAlreadyGranted], ((string[])["T12", "T1", "T12", "T1"]).Select(id => world.Run(
            new PurchaseStoreEntry(Now, "gems", new() { PurchaseTransactionId = id, ProductCode = "gems" })).ResultType));
    }

    private sealed class Receipts(ValidationResult answer) : PaymentsValidationPackageBase
    {
        public override PaymentsValidationServiceBase Service { get; } = new FixedAnswer(answer);

        public override void Dispose()
        {
        }
    }

    private sealed class FixedAnswer(ValidationResult answer) : PaymentsValidationServiceBase
    {
        public override Task<ValidationResult> ValidateReceipt(Pid pid, string? transactionId) => Task.FromResult(answer);

        public override Task<HistoryResult> GetTransactionHistory(Pid pid, int maxEntries) => throw new NotSupportedException();
    }
}
