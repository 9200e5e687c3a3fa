using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>Rewards that other grants hand out by this record's id.</summary>
[ProtoContract]
public sealed partial class ProtoGrant : ProtoData
{
    [ProtoMember(1)] public ProtoGrantEntry[]? Grants { get; set; }
}
