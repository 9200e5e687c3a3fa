/*
 * Names a citizen by id in a time-based transaction, as field 3.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatAddCitizen : TimeBasedTransaction
{
    [ProtoMember(3)] public string? Id { get; set; }
}
