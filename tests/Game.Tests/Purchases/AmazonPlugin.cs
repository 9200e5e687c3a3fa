using Quarn.Core.JsonUtil;

namespace Game.Tests.Purchases;

internal sealed class AmazonPlugin : Plugin
{
    public AmazonPlugin(string callbackObject)
    {
    }

    public void SetCallback(string callbackIds) => Listen(callbackIds);

    public bool BindService()
    {
        if (Arrives())
        {
            Answer(Kind.Initialization, ("status", true), ("sandbox_mode", true));
        }

        return true;
    }

    public void GetPurchases(string options)
    {
        foreach (var sale in Arrives() ? Till.Unfinished.ToList() : [])
        {
            Report(sale);
        }
    }

    public void GetItemSkus(string ids) => Answer(Kind.Products, ("status", true), ("products", ((IList<object?>)Json.Deserialize(ids)!).Select(static id =>
        new Dictionary<string, object?> { ["product_id"] = id, ["title"] = "Gems", ["description"] = "Many", ["price"] = "£4.99" })));

    public void Purchase(string order)
    {
        if (!Arrives())
        {
            return;
        }

        if (Till.Sell(Read(order, "product_id")) is { } sale)
        {
            Report(sale);
        }
        else
        {
            Answer(Kind.Purchase, ("status", false), ("product_id", Read(order, "product_id")), ("errorCode", 10008));
        }
    }

    public void Consume(string order)
    {
        if (Arrives())
        {
            var id = Read(order, "receipt_id");
            Answer(Kind.Finish, ("status", Till.Finish(id)), ("receipt_id", id));
        }
    }

    public void UnbindService()
    {
    }

    private void Report(Till.Sale sale) => Answer(
        Kind.Purchase,
        ("status", true),
        ("product_id", sale.ProductId),
        ("user_id", "buyer"),
        ("receipt_id", sale.OrderId),
        ("purchase_date", "2030-06-01T12:00:00Z"));
}
