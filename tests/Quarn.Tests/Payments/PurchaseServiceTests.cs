using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Ferrow.PaymentsValidation;
using Quarn.Payments.IAP;
using Quarn.Payments.IAP.Impl;
using Quarn.Qdk.Services.Common;
using Quarn.Tests.Services;

namespace Quarn.Tests.Payments;

public sealed class PurchaseServiceTests
{
    private static readonly TransactionData Paid =
        new("shop.gems", Transaction.TransactionState.Completed, null, new("T1", "receipt", "today") { GooglePlay = new("signature", "game", 1, "token") });

    private readonly ScriptedClient client = new();
    private readonly InAppPurchaseService service;

    public PurchaseServiceTests() => service = new InAppPurchaseService(client, new InAppPurchaseSettings.Builder { GameVersion = "1.2" }.Build());

    [Theory]
    [InlineData(200, CreateTransactionResult.Successful)]
    [InlineData(202, CreateTransactionResult.Pending)]
    [InlineData(428, CreateTransactionResult.InvalidTransaction)]
    [InlineData(404, CreateTransactionResult.NetworkFailure)]
    [InlineData(0, CreateTransactionResult.NetworkFailure)]
    public async Task TheStatusJudgesAReceipt(int status, CreateTransactionResult expected)
    {
        client.Status = status;
        Assert.Equal(expected, await service.CreateTransaction(Paid, null));
        Assert.StartsWith("POST iap/v3/transactions {", client.Request);
        Assert.Contains("\"receipt_data\":\"receipt\",\"transaction_date\":\"today\",\"receipt_signature\":\"signature\"", client.Request);
        Assert.DoesNotMatch("receipt|signature|token", Paid.ForLog.ToString());
    }

    [Theory]
    [InlineData("T.1-a_", "T.1-a_")]
    [InlineData("../admin?x", "..%2Fadmin%3Fx")]
    [InlineData("..", null)]
    public async Task AnIdLeadsToNoOtherPlace(string id, string? segment)
    {
        client.Status = 403;
        Assert.Equal(segment is null ? ConsumeResult.Failed : ConsumeResult.Unfulfilled, await service.Consume(id));
        Assert.Equal(segment is null ? "" : $"POST iap/v3/transactions/unconsumed/{segment}/consume {{}}", client.Request);

        client.Request = "";
        client.Answer = """{"product_id":"p1"}""";
        client.Status = 200;
        var receipt = await new PaymentsValidationService(client, client.Settings).ValidateReceipt(default, id);
        Assert.Equal((segment is null ? null : "p1", segment is null ? "" : $"GET /iap/v3/transactions/{segment} "), (receipt.productID, client.Request));
    }

    [Fact]
    public async Task ListsAreReadAsFarAsTheyAreGood()
    {
        client.Answer = """{"transactions":[5,{"transaction_id":"T1"},{"transaction_id":"T2","transaction_date":"d","purchase_request_id":"r","purchase_request_date":"2030-01-01T00:00:00Z","product_id":"p"}]}""";
        Assert.Equal(("T2", 2030), (Assert.Single((await service.FetchUnconsumed()).SuccessValue).TransactionId, (await service.FetchUnconsumed()).SuccessValue[0].RequestDate.Year));

        client.Answer = """{"transaction_history":[{"transaction_identifier":"T1","amount":{"amount":{"value":4.99},"currency":{"currencyCode":"USD"}}},{"amount":5}]}""";
        var history = await new PaymentsValidationService(client, client.Settings).GetTransactionHistory(new Pid(42), 250);
        Assert.Equal([("T1", "4.99 USD"), ("", "")], history.transactions.Select(static t => (t.transation_identifier, t.amount)));
        Assert.Equal("GET /iap/admin/apps/7/transactions?qid=42&per_page=100 ", client.Request);

        client.Answer = """{"subscriptions":[{"product_id":"p","cancelled_at":null,"updated_at":"2030-01-01"}]}""";
        var subscription = (await service.GetUserSubscriptionsInformation(active: false)).SuccessValue["p"];
        Assert.Equal((-1L, DateTime.MinValue, DateTime.MinValue), (subscription.GameSkuId, subscription.CancelledAt, subscription.UpdatedAt));
        Assert.Equal("GET iap/v3/subscriptions/getUserSubscriptions?active=False ", client.Request);

        // As the page of a hotel's network, where the service should answer.
        client.Answer = "<html>";
        Assert.False((await service.GetSubscriptionIntroductoryPricingStatus()).IsSuccessful);
    }

    [Fact]
    public void TheSettingsNameStoreAndCatalog()
    {
        var settings = new InAppPurchaseSettings.Builder { CatalogHost = "host", QuarnAppId = "7" };
        Assert.Equal("https://host/catalog/7/GOOGLE_PLAY.json", settings.Build().CatalogUrl);
        var amazon = new InAppPurchaseSettings.Builder(settings.Build()) { AndroidStoreOverride = AndroidStore.Amazon, GameSkuLabel = "vip", Environment = Quarn.Payments.IAP.Impl.Environment.Smoke2 };
        Assert.Equal(("amazon", "https://host/smoke/catalog/7/AMAZON-vip.json"), (amazon.Build().ActiveStoreName, amazon.Build().CatalogUrl));
    }
}
