/*
 * Reads a JSON list of purchase requests, stored under an empty extension, into the two maps that
 * PassthroughDataRepository works with. The repository calls Exists, then Load, and Delete once
 * the merged requests have been saved. Load passes the list's objects to Read, which converts them
 * with LegacyKeySchema. Broken elements are logged and dropped without ending the load.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>They were a plain list, each with the transaction that it became.</summary>
public sealed class PurchaseRequestLegacySerializer(IOServiceBase ioService, string storageKey) : IPurchaseRequestLegacySerializer
{
    /// <summary>
    /// Differs from the default schema in the names of the start time and the item. They must match
    /// the old texts.
    /// </summary>
    public static readonly PassthroughDataKeySchema LegacyKeySchema =
        new("request_id", "product_id", "start_time_8601", "metadata", "purchasable_item");

    public bool Exists() => ioService.Exists(storageKey, "");

    public void Delete() => ioService.Delete(storageKey, "");

    public PassthroughDataLoadResult? Load()
    {
        var loaded = ioService.LoadString(storageKey, "");
        // Null makes the repository leave the old text in place. An empty list is a valid result
        // instead, so it is merged and the text deleted.
        if (!loaded.IsSuccessful || Json.Deserialize(loaded.SuccessValue) is not IList<object?> elements)
        {
            return null;
        }

        var result = new PassthroughDataLoadResult([], []);
        foreach (var element in elements)
        {
            if (element is IDictionary<string, object?> request)
            {
                Read(request, result);
            }
            else
            {
                Log<PurchaseRequestLegacySerializer>.Warn(
                    "Failed to load legacy Purchase Requests due to the data not being a JSON Dictionary. dropped_data={0}", element);
            }
        }

        return result;
    }

    private static void Read(IDictionary<string, object?> request, PassthroughDataLoadResult result)
    {
        var read = PassthroughData.FromJsonDict(request, LegacyKeySchema);
        if (!read.IsSuccessful)
        {
            Log<PurchaseRequestLegacySerializer>.Warn(
                "Failed to load legacy Purchase Requests due to parsing issues. {0}", read.ErrorInfo.Message);
            return;
        }

        var id = read.SuccessValue.PurchaseRequestId!;
        // The first request with an id wins. A later one is dropped together with its transaction,
        // because the link is read in the other branch.
        if (!result.PassthroughDataSet.TryAdd(id, read.SuccessValue))
        {
            Log<PurchaseRequestLegacySerializer>.Warn(
                "Loaded mutliple legacy Purchase Requests with the same Id. dropped_data={0}", read.SuccessValue);
        }
        else if (request.GetString("transaction_id") is { Length: > 0 } transaction)
        {
            result.AssociatedSet[id] = transaction;
        }
    }
}
