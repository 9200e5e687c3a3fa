/*
 * Carries the city and the minigame whose result is acknowledged, in a time-based message.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class AcknowledgeMinigameResult : TimeBasedTransaction
{
    [ProtoMember(2)] public string? CityId { get; set; }
    [ProtoMember(3)] public string? MinigameId { get; set; }
}
