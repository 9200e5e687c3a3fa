/*
 * Records balances and not differences, with free and paid money apart, so a reader subtracts to
 * get the change: FreeBefore 100 and FreeAfter 70 mean that 30 free units were spent. The other
 * fields tell the currency, the action and its source.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>One change of the player's money, for the tracking service.</summary>
[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class CurrencyChangeEvent
{
    [ProtoMember(1)] public string? Currency { get; set; }
    [ProtoMember(2)] public long FreeBefore { get; set; }
    [ProtoMember(3)] public long FreeAfter { get; set; }
    [ProtoMember(4)] public long PaidBefore { get; set; }
    [ProtoMember(5)] public long PaidAfter { get; set; }
    [ProtoMember(6)] public string? Action { get; set; }
    [ProtoMember(7)] public string? SourceType { get; set; }
    [ProtoMember(8)] public string? SourceId { get; set; }
    [ProtoMember(9)] public string? CurrencyCategory { get; set; }
}
