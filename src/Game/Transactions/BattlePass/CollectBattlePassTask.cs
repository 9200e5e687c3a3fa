/*
 * Names a task by its id, serialized as field 2.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CollectBattlePassTask : TimeBasedTransaction
{
    [ProtoMember(2)] public string? TaskId { get; set; }
}
