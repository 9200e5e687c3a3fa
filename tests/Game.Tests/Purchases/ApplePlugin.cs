using Quarn.Core.JsonUtil;
using Quarn.Payments.IAP.Impl;

namespace Game.Tests.Purchases;

internal sealed class ApplePlugin : Plugin, IAppleStoreAdapter
{
    public void Initialize(string callbackObjectName, string callbacks) => Listen(callbacks);

    public void PostInitialize()
    {
        foreach (var sale in Arrives() ? Till.Unfinished.ToList() : [])
        {
            Report(sale);
        }
    }

    public void GetProducts(string productIds) => Answer(Kind.Products, ("status", true), ("products", productIds.Split(',').Select(static id =>
        new Dictionary<string, object?>
        {
            ["product_identifier"] = id, ["localized_name"] = "Gems", ["localized_desc"] = "Many", ["price"] = "¥800", ["currency"] = "JPY", ["price_amount"] = "800",
        })));

    public void Purchase(string? productId, string? userHash)
    {
        if (Arrives() && Till.Sell(productId!, userHash) is { } sale)
        {
            sale.WriteReceipt();
            Report(sale);
        }
    }

    public void RefreshReceipt(bool isUserInitiated)
    {
    }

    public void FinishPurchase(string? transactionIdentifier)
    {
        if (Arrives())
        {
            Answer(Kind.Finish, ("status", Till.Finish(transactionIdentifier!)));
        }
    }

    public string GetInflightPurchases() => Json.Serialize(new Dictionary<string, object?>
    {
        ["status"] = true, ["product_identifiers"] = Till.Unfinished.Select(static sale => sale.ProductId).ToList(),
    });

    private void Report(Till.Sale sale) => Answer(
        Kind.Purchase,
        ("product_identifier", sale.ProductId),
        ("transaction_identifier", sale.OrderId),
        ("transaction_state", 1),
        ("transaction_receipt", sale.Receipt),
        ("transaction_date", "2030-06-01T12:00:00Z"));
}
