/*
 * Pairs a flag's name with a whole number, not a bool.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class SetBlobFlag : Transaction
{
    [ProtoMember(3)] public string? Name { get; set; }
    [ProtoMember(4)] public int Value { get; set; }
}
