using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;
using TransactionSystem;

namespace Spirefold;

/// <summary>Every payment that the purchase service has accepted. It lies beside the games, and is written together with them.</summary>
public sealed class PurchaseLedger(LocalStorage storage)
{
    // The service's own, not a player's.
    private static readonly BlobId Id = new(default(Pid), "purchases");

    public SoldProduct? Find(string? transactionId) => string.IsNullOrEmpty(transactionId) ? null : Read().GetValueOrDefault(transactionId);

    /// <summary>The newest first.</summary>
    public IEnumerable<SoldProduct> FindAll(Pid player) => Read().Values.Where(sold => sold.Player == player.Value).Reverse();

    public void Put(SoldProduct sold)
    {
        var all = Read();
        all[sold.TransactionId] = sold;
        var text = Json.Serialize(new OrderedDictionary<string, object?>(all.Select(static entry => KeyValuePair.Create(entry.Key, (object?)Write(entry.Value)))));
        var version = storage.GetBlobCas(Id, BlobType.Private).Result;
        storage.SaveBlob(Id, text, version.IsSuccessful ? version.Cas : null, isPrivate: true, ttl: null, createOnNull: true);
    }

    /// <summary>From now on their receipts are worth nothing.</summary>
    public void MarkGranted(IEnumerable<Transaction?> transactions, IEnumerable<TransactionResult> results)
    {
        foreach (var (transaction, result) in transactions.Zip(results))
        {
            if (result.ResultType == TransactionResultType.Success
                && transaction is PurchaseStoreEntry { InAppPurchase.PurchaseTransactionId: { } id }
                && Find(id) is { } sold)
            {
                Put(sold with { IsGranted = true });
            }
        }
    }

    private static Dictionary<string, object?> Write(SoldProduct sold) => new()
    {
        ["player"] = sold.Player,
        ["product"] = sold.ProductId,
        ["request"] = sold.RequestId,
        ["date"] = sold.Date,
        ["store"] = sold.Store,
        ["granted"] = sold.IsGranted,
    };

    private OrderedDictionary<string, SoldProduct> Read()
    {
        var all = new OrderedDictionary<string, SoldProduct>();
        var stored = storage.GetBlob(Id, BlobType.Private).Result;
        foreach (var (id, value) in Json.Deserialize(stored.Blob?.Blob) as IDictionary<string, object?> ?? new Dictionary<string, object?>())
        {
            var sold = (IDictionary<string, object?>)value!;
            all[id] = new SoldProduct(
                sold.GetLong("player"),
                id,
                sold.GetString("product", "")!,
                sold.GetString("request", "")!,
                sold.GetString("date", "")!,
                sold.GetString("store", "")!,
                sold.GetBool("granted"));
        }

        return all;
    }
}
