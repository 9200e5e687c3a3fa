/*
 * Names the action, its number, the tile and the hero in one message; CollectCitizenAction later
 * ends an action by number alone.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Sends a hero on an action.</summary>
[ProtoContract]
public sealed partial class ExecuteCitizenAction : TimeBasedTransaction
{
    [ProtoMember(3)] public string? ActionId { get; set; }
    [ProtoMember(4)] public int Number { get; set; }
    [ProtoMember(5)] public int Tile { get; set; }
    [ProtoMember(6)] public string? HeroId { get; set; }
}
