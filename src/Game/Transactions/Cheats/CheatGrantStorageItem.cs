/*
 * Carries a building id and an amount for storage, as transaction kind 474.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatGrantStorageItem : Transaction
{
    [ProtoMember(1)] public string? BuildingId { get; set; }
    [ProtoMember(2)] public int Amount { get; set; }
}
