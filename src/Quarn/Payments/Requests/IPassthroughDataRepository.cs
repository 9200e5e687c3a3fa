namespace Quarn.Payments.IAP.Impl;

/// <summary>Keeps purchase requests, and which transaction of the store each became. False says that nothing was saved.</summary>
public interface IPassthroughDataRepository
{
    bool Add(PassthroughData data);

    bool Remove(string purchaseRequestId);

    bool Remove(IEnumerable<PassthroughData> passthroughDataCollection, Action<PassthroughData>? onRemove);

    /// <summary>Takes the transaction away from the request that had it before.</summary>
    bool Associate(string purchaseRequestId, string transactionId);

    PassthroughData? FindByPurchaseRequestId(string? purchaseRequestId);

    PassthroughData? FindByTransactionId(string? transactionId);

    /// <summary>The first request that the matcher takes. It is also given the request's transaction, if there is one yet.</summary>
    PassthroughData? Select(Func<PassthroughData, string?, bool> matcher);

    /// <summary>Reads while it is enumerated: copy it before removing anything.</summary>
    IEnumerable<PassthroughData> SelectMany(Func<PassthroughData, string?, bool> matcher);
}
