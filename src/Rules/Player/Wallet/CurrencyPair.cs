/*
 * Pairs a currency id with an amount in serializable form; ToString lists both through the builder
 * that transactions use.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>An amount of a currency.</summary>
[ProtoContract]
public sealed partial class CurrencyPair
{
    [ProtoMember(1)] public string? Id { get; set; }
    [ProtoMember(2)] public int Amount { get; set; }

    public override string ToString() => new TransactionStringBuilder(this).Append(Id).Append(Amount).ToString();
}
