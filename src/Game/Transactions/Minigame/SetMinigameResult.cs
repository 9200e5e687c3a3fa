/*
 * Carries an array of results for one minigame in one city, with the host as a number, as
 * transaction kind 482.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

[ProtoContract]
public sealed partial class SetMinigameResult : Transaction
{
    [ProtoMember(2)] public string? CityId { get; set; }
    [ProtoMember(3)] public string? MinigameId { get; set; }
    [ProtoMember(4)] public MinigameResult[]? Results { get; set; }
    [ProtoMember(5)] public long Host { get; set; }
}
