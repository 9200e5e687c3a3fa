using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>A step of a season with its rewards, one for everybody and one for pass holders.</summary>
[ProtoContract]
public sealed partial class ProtoBattlePassTier : ProtoData
{
    [ProtoMember(1)] public string? SeasonId { get; set; }
    [ProtoMember(2)] public int PointRequirement { get; set; }
    [ProtoMember(3)] public ProtoGrantEntry? FreeGrant { get; set; }
    [ProtoMember(4)] public ProtoGrantEntry? PremiumGrant { get; set; }
}
