/*
 * Plays Google Play's billing for the tests, with the till as the store behind it. A purchase
 * sells at the till, writes the receipt and reports it; until ConsumeAsync finishes that sale,
 * GetPurchases reports it again. Replies go through Answer, which serialises them at once and
 * delivers them later on the main thread, if the program still runs by then.
 */
using Quarn.Core.JsonUtil;

namespace Game.Tests.Purchases;

internal sealed class GooglePlayPlugin : Plugin
{
    public GooglePlayPlugin(string callbackObject, string publicKey, string callbackIds) => Listen(callbackIds);

    /// <summary>Whether the device has billing at all.</summary>
    public static bool IsSupported { get; set; } = true;

    public void StartServiceConnection()
    {
        if (Arrives())
        {
            Answer(Kind.Initialization, ("status", IsSupported), ("errorCode", IsSupported ? 0 : 3));
        }
    }

    public void GetPurchases()
    {
        foreach (var sale in Arrives() ? Till.Unfinished.ToList() : [])
        {
            Report(sale);
        }
    }

    public void GetItemSkus(string ids) => Answer(Kind.Products, ("status", true), ("products", ((IList<object?>)Json.Deserialize(ids)!).Select(static id =>
        new Dictionary<string, object?>
        {
            ["productId"] = id, ["title"] = "Gems", ["description"] = "Many", ["price"] = "4,99 €", ["price_currency_code"] = "EUR", ["price_amount_micros"] = "4990000",
        })));

    public void Purchase(string order, string itemType, string nothing)
    {
        if (!Arrives())
        {
            return;
        }

        if (Till.Sell(Read(order, "product_id"), Read(order, "user_hash")) is { } sale)
        {
            // Report reads the receipt, and the signature is computed from the same text, so it
            // must be written first. Otherwise both would stand for an empty receipt.
            sale.WriteReceipt();
            Report(sale);
        }
        else
        {
            // Sell gives null while an earlier sale of this product is unfinished, so nothing is
            // paid here.
            Answer(Kind.Purchase, ("status", false), ("RESULT_CODE", 0), ("RESPONSE_CODE", 7));
        }
    }

    public void ConsumeAsync(string order)
    {
        if (Arrives())
        {
            var token = Read(order, "token");
            Answer(Kind.Finish, ("status", Till.Finish(token)), ("token", token));
        }
    }

    public void Reclaim()
    {
    }

    public void Destroy()
    {
    }

    private void Report(Till.Sale sale) => Answer(
        Kind.Purchase,
        ("status", true),
        ("RESULT_CODE", -1),
        ("RESPONSE_CODE", 0),
        ("INAPP_PURCHASE_DATA", sale.Receipt),
        ("INAPP_DATA_SIGNATURE", sale.Signature));
}
