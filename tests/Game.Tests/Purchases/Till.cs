using System.Security.Cryptography;
using System.Text;
using Quarn.Core.JsonUtil;

namespace Game.Tests.Purchases;

/// <summary>An app store's own side: it takes the money, and keeps what was bought until that is finished. It never forgets.</summary>
internal sealed class Till
{
    private static readonly byte[] Seal = RandomNumberGenerator.GetBytes(32);

    private readonly List<Sale> sales = [];

    /// <summary>The one that the plug-ins ask.</summary>
    public static Till Current { get; set; } = new();

    public int Paid => sales.Count;

    /// <summary>How often it is too busy to finish a purchase.</summary>
    public int Refusals { get; set; }

    public IEnumerable<Sale> Unfinished => sales.Where(static sale => !sale.IsFinished);

    /// <summary>Null when the player still owns an earlier one.</summary>
    /// <param name="productId">What is bought.</param>
    /// <param name="userHash">Who buys, as the game says. Some stores aren't told.</param>
    public Sale? Sell(string productId, string? userHash = null)
    {
        if (Unfinished.Any(sale => sale.ProductId == productId))
        {
            return null;
        }

        var sale = new Sale(productId, Guid.NewGuid().ToString(), userHash);
        sales.Add(sale);
        return sale;
    }

    public bool Finish(string orderId)
    {
        if (Refusals > 0)
        {
            Refusals--;
            return false;
        }

        var sale = sales.Find(s => s.OrderId == orderId);
        sale?.IsFinished = true;
        return sale is not null;
    }

    /// <summary>Null unless the store sold this, and signed it. Two of the stores sign nothing, and know the order.</summary>
    public StoreSale? Find(StoreReceipt receipt) =>
        sales.Find(sale => sale.OrderId == receipt.TransactionId && sale.ProductId == receipt.ProductId && sale.Receipt == receipt.Receipt) is { } found
        && (receipt.Store != "google_play" || receipt.Proof == Sign(receipt.Receipt))
            ? new StoreSale(found.UserHash)
            : null;

    private static string Sign(string text) => Convert.ToHexString(HMACSHA256.HashData(Seal, Encoding.UTF8.GetBytes(text)));

    internal sealed record Sale(string ProductId, string OrderId, string? UserHash)
    {
        public bool IsFinished { get; set; }

        public string Receipt { get; set; } = "";

        public string Signature => Sign(Receipt);

        public string WriteReceipt() => Receipt = Json.Serialize(new Dictionary<string, object?>
        {
            ["orderId"] = OrderId, ["packageName"] = "game", ["productId"] = ProductId, ["purchaseTime"] = 1_900_000_000_000, ["purchaseToken"] = OrderId,
        });
    }
}
