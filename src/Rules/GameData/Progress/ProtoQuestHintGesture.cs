/*
 * Pairs a kind of quest hint with its prefab's id.
 */
using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoQuestHintGesture
{
    [ProtoMember(1)] public QuestHintType Type { get; set; }
    [ProtoMember(3)] public string? hintPrefabId;
}
