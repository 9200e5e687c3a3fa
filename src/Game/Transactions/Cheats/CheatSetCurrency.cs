/*
 * Carries a currency id with separate free and paid amounts, as transaction kind 511.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatSetCurrency : Transaction
{
    [ProtoMember(1)] public string? CurrencyId { get; set; }
    [ProtoMember(2)] public int FreeAmount { get; set; }
    [ProtoMember(3)] public int PaidAmount { get; set; }
}
