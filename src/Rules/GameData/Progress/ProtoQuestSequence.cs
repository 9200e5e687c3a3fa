using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>One step of what plays when a quest begins or ends.</summary>
[ProtoContract]
public sealed partial class ProtoQuestSequence
{
    [ProtoMember(1)] public ProtoQuestSequenceType type;
    [ProtoMember(2)] public string? param;

    /// <summary>In seconds.</summary>
    [ProtoMember(3)] public float delay;

    [ProtoMember(4)] public ProtoTrackStatCount[]? stats;
}
