/*
 * Brings back what a store purchase granted, as an array of grants.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class PurchaseStoreEntryResult : TransactionResult
{
    [ProtoMember(5)] public ProtoGrantResult[]? GrantResults { get; set; }
}
