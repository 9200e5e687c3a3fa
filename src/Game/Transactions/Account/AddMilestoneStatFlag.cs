/*
 * Carries a flag's id in a transaction, serialized as field 1.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class AddMilestoneStatFlag : Transaction
{
    [ProtoMember(1)] public string? FlagId { get; set; }
}
