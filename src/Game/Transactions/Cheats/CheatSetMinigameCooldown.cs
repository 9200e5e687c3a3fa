/*
 * Carries a minigame id and a cooldown in seconds, in a message of the time-based kind.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class CheatSetMinigameCooldown : TimeBasedTransaction
{
    [ProtoMember(2)] public string? MinigameId { get; set; }
    [ProtoMember(3)] public int CooldownSeconds { get; set; }
}
