using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A template that other records name by this record's id.</summary>
[ProtoContract]
public sealed partial class ProtoPrefab : ProtoData
{
    [ProtoMember(1)] public string? prefabPath;
}
