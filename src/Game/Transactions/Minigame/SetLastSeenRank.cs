/*
 * Carries a contest's number and the place last seen, as transaction kind 487.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class SetLastSeenRank : Transaction
{
    [ProtoMember(3)] public int ContestNum { get; set; }
    [ProtoMember(4)] public int Place { get; set; }
}
