using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>
/// Notes a purchase for real money before the app store answers, so that one completed later still finds its entry.
/// </summary>
[ProtoContract]
public sealed partial class PurchaseIntentRecord : TimeBasedTransaction
{
    [ProtoMember(3)] public string? StoreEntryId { get; set; }
    [ProtoMember(4)] public string? RequestId { get; set; }
}
