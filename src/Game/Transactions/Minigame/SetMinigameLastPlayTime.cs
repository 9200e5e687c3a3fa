/*
 * Carries a minigame id and no time of its own, in a time-based message.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class SetMinigameLastPlayTime : TimeBasedTransaction
{
    [ProtoMember(2)] public string? MinigameId { get; set; }
}
