/*
 * Describes a quest: its goal, the hints and gestures that help with it, the sequences around it
 * and its rewards. Quests form a chain through nextQuestId, which holds an id and not a resolved
 * record.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoQuest : ProtoData
{
    [ProtoMember(1)] public string? locKey;
    /// <summary>
    /// BUILD is zero, so a quest that stores no goal type reads as a building quest.
    /// </summary>
    [ProtoMember(2)] public QuestGoalType goalType;
    [ProtoMember(3)] public int goalAmount;
    [ProtoMember(5)] public string? goalTileId;
    [ProtoMember(6)] public ProtoQuestHint[]? Hints { get; set; }
    [ProtoMember(8)] public ProtoQuestHintCoord[]? MakeZoneHints { get; set; }
    [ProtoMember(9)] public ProtoQuestHintCoord[]? CityHints { get; set; }
    [ProtoMember(10)] public string? nextQuestId;

    /// <summary>The quest that a new player starts with.</summary>
    [ProtoMember(11)] public bool first;

    [ProtoMember(17)] public string? Advisor { get; set; }
    [ProtoMember(18)] public string? Icon { get; set; }
    [ProtoMember(19)] public string? Icon2 { get; set; }
    [ProtoMember(26)] public ProtoQuestHintGesture[]? Gestures { get; set; }
    [ProtoMember(27)] public ProtoQuestSequence[]? Intro { get; set; }
    [ProtoMember(28)] public ProtoQuestSequence[]? Outro { get; set; }
    [ProtoMember(29)] public ZoneType GoalZoneType { get; set; }
    [ProtoMember(30)] public ProtoGrantEntry[]? RewardGrants { get; set; }
    [ProtoMember(31)] public string? goalCurrency;
}
