/*
 * Carries a contest's number and a place in it, in a time-based message.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class AcknowledgeContest : TimeBasedTransaction
{
    [ProtoMember(3)] public int ContestNum { get; set; }
    [ProtoMember(4)] public int Place { get; set; }
}
