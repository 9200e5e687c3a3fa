/*
 * Carries one FTUE id and a switch for all, as transaction kind 413.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatResetFTUEs : Transaction
{
    [ProtoMember(3)] public string? Id { get; set; }
    [ProtoMember(4)] public bool AllFTUEs { get; set; }
}
