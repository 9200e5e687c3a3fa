/*
 * Carries a battle-pass task's id, in a message of the time-based kind.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatCompleteBattlePassTask : TimeBasedTransaction
{
    [ProtoMember(1)] public string? TaskId { get; set; }
}
