using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class PurchaseStoreEntry : TimeBasedTransaction
{
    [ProtoMember(3)] public string? StoreEntryId { get; set; }

    /// <summary>Only when the entry was paid for with real money.</summary>
    [ProtoMember(4)] public InAppPurchaseInfo? InAppPurchase { get; set; }

    /// <summary>What the app store said about a purchase for real money.</summary>
    [ProtoContract]
    public sealed partial class InAppPurchaseInfo
    {
        [ProtoMember(1)] public string? PurchaseTransactionId { get; set; }
        [ProtoMember(2)] public string? ProductCode { get; set; }
        [ProtoMember(3)] public string? Store { get; set; }
        [ProtoMember(4)] public int PriceAmount { get; set; }
        [ProtoMember(5)] public string? RequestId { get; set; }
    }
}
