/*
 * Carries a flag id with a delta or a new value; being nullable, an absent number differs from
 * zero.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatSetBlobFlag : Transaction
{
    [ProtoMember(1)] public string? Id { get; set; }
    [ProtoMember(2)] public int? Delta { get; set; }
    [ProtoMember(3)] public int? NewVal { get; set; }
}
