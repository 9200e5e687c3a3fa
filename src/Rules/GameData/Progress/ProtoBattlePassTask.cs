/*
 * Describes a battle pass task: its kind of goal, the bounds of its amount, what the goal concerns
 * and what it grants.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoBattlePassTask : ProtoData
{
    [ProtoMember(1)] public bool hard;

    /// <summary>Open for the whole season, not for a day.</summary>
    [ProtoMember(2)] public bool season;

    /// <summary>
    /// Together with maxAmount this bounds the amount; nothing here checks their order.
    /// </summary>
    [ProtoMember(3)] public int minAmount;
    [ProtoMember(4)] public int maxAmount;
    [ProtoMember(5)] public BattlePassTaskGoalType goalType;
    [ProtoMember(6)] public string? building;
    [ProtoMember(7)] public string? critter;
    [ProtoMember(10)] public bool first;
    [ProtoMember(11)] public string? icon;
    [ProtoMember(12)] public string? currency;
    [ProtoMember(13)] public ProtoGrantEntry[]? grants;
}
