using System.Globalization;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Payments.IAP;
using Quarn.Payments.IAP.Impl;
using Quarn.Qdk.Services.Common;

namespace Spirefold;

/// <summary>The purchase service. It accepts a receipt only from the player who paid, and every time that he sends it.</summary>
internal sealed class LocalPurchaseEndpoint(LocalShop shop, LocalStorage storage, LocalGameServer gameServer) : ILocalEndpoint
{
    private const string Root = "iap/v3/";
    private const int PreconditionRequired = (int)CreateTransactionResult.InvalidTransaction;

    private static readonly LocalAnswer Empty = new(200, "{}");
    private static readonly LocalAnswer Unknown = new(404, "{}");

    private readonly PurchaseLedger ledger = new(storage);

    public bool Serves(string path) => path.StartsWith(Root, StringComparison.Ordinal);

    public async Task<LocalAnswer> Answer(Pid player, LocalRequest request)
    {
        var body = Json.Deserialize(request.Body) as IDictionary<string, object?> ?? new Dictionary<string, object?>();
        var path = request.Path[Root.Length..].Split('?')[0];
        var answer = (request.Method, path) switch
        {
            ("POST", "transactions/initialize") => await Screen(player, body),
            ("POST", "transactions") => Accept(player, body),
            ("POST", "products") => Answered("products", DescribeProducts(body.GetListOrDefault<string>("product_ids"))),
            ("GET", "transactions") => Answered("transaction_history", ledger.FindAll(player).Select(DescribeHistory)),
            ("GET", "transactions/unconsumed") => Answered("transactions", ledger.FindAll(player).Where(static s => !s.IsGranted).Select(DescribeUnconsumed)),
            ("GET", "subscriptions/getUserSubscriptions") => Answered("subscriptions", Array.Empty<object>()),
            (_, "failed_transactions") => Empty,
            ("POST", _) when path.Split('/') is ["transactions", "unconsumed", var id, "consume"] => Consume(player, Uri.UnescapeDataString(id)),
            _ => path.StartsWith("subscriptions/", StringComparison.Ordinal) ? Empty : Unknown,
        };
        storage.Save();
        return answer;
    }

    private static LocalAnswer Answered(string key, object? value) => new(200, Json.Serialize(new Dictionary<string, object?> { [key] = value }));

    private static Dictionary<string, object?> DescribeHistory(SoldProduct sold) => new()
    {
        ["transaction_identifier"] = sold.TransactionId,
        ["product_id"] = sold.ProductId,
        ["os"] = sold.Store,
        ["occurred_at"] = sold.Date,
    };

    private static Dictionary<string, object?> DescribeUnconsumed(SoldProduct sold) => new()
    {
        ["transaction_id"] = sold.TransactionId,
        ["transaction_date"] = sold.Date,
        ["purchase_request_id"] = sold.RequestId,
        ["purchase_request_date"] = sold.Date,
        ["product_id"] = sold.ProductId,
    };

    private IEnumerable<object> DescribeProducts(List<string> productIds) =>
        shop.Products.Where(product => productIds.Contains(product.ProductId!)).Select(static product => new Dictionary<string, object?>
        {
            ["product_id"] = product.ProductId,
            ["name"] = product.Name,
            ["description"] = product.Name,
            ["display_price"] = product.UsdAmount.ToString("C", CultureInfo.GetCultureInfo("en-US")),
            ["currency"] = "USD",
            ["price_amount"] = product.UsdAmount,
        });

    private bool IsSold(string? productId) => shop.Products.Any(product => product.ProductId == productId);

    private async Task<LocalAnswer> Screen(Pid player, IDictionary<string, object?> purchase) => new(200, Json.Serialize(new Dictionary<string, object?>
    {
        ["screen_result"] = new Dictionary<string, object?> { ["success"] = IsSold(purchase.GetString("product_id")) },
        ["auth_result"] = new Dictionary<string, object?> { ["success"] = !await gameServer.ArePaymentsBlocked(player) },
    }));

    private LocalAnswer Accept(Pid player, IDictionary<string, object?> claim)
    {
        var receipt = new StoreReceipt(
            claim.GetDictionaryOrDefault("device").GetString("store", "")!,
            claim.GetString("product_id", "")!,
            claim.GetString("transaction_identifier", "")!,
            claim.GetString("receipt_data", "")!,
            claim.GetString("receipt_signature") ?? claim.GetString("receipt_user_id", "")!);
        var payer = claim.GetDictionaryOrDefault("metadata").GetLong(InAppPurchaseManager.MetaDataKeyPlayerId, player.Value);
        if ((payer == player.Value ? FindFault(player, receipt) : "another player's") is { } fault)
        {
            Log<LocalPurchaseEndpoint>.Warn("Receipt {0} of player {1} is refused: {2}", receipt.TransactionId, player, fault);
            return new LocalAnswer(PreconditionRequired, Json.Serialize(new Dictionary<string, object?> { ["error"] = fault }));
        }

        // Only the simulated store asks for it.
        if (claim.GetString("delayed_until") is { } delay && SubscriptionInfo.ToDate(delay) > TimeUtil.CurrentDateTime())
        {
            return new LocalAnswer((int)CreateTransactionResult.Pending, "{}");
        }

        if (ledger.Find(receipt.TransactionId) is null)
        {
            ledger.Put(new SoldProduct(
                player.Value, receipt.TransactionId, receipt.ProductId, claim.GetString("request_id", "")!, claim.GetString("transaction_date", "")!, receipt.Store));
        }

        return Empty;
    }

    /// <summary>Null for an honest payment.</summary>
    private string? FindFault(Pid player, StoreReceipt receipt)
    {
        if (!IsSold(receipt.ProductId))
        {
            return "unknown product";
        }

        if (ledger.Find(receipt.TransactionId) is { } sold)
        {
            return sold.Player != player.Value ? "another player's" : sold.ProductId != receipt.ProductId ? "paid for another product" : null;
        }

        if (receipt.TransactionId.Length == 0 || shop.FindSale(receipt) is not { } sale)
        {
            return "forged";
        }

        return sale.UserHash is null || sale.UserHash == InAppPurchaserUtil.ComputeUserHash(player.ToQid()) ? null : "another player's";
    }

    private LocalAnswer Consume(Pid player, string transactionId)
    {
        if (ledger.Find(transactionId) is not { } sold || sold.Player != player.Value)
        {
            return new LocalAnswer((int)ConsumeResult.BadRequest, "{}");
        }

        return sold.IsGranted ? Empty : new LocalAnswer((int)ConsumeResult.Unfulfilled, "{}");
    }
}
