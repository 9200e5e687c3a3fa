using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoQuestHint
{
    [ProtoMember(1)] public QuestHintType Type { get; set; }

    /// <summary>The scene object that the hint points at.</summary>
    [ProtoMember(2)] public string? SceneObjectName { get; set; }
}
