using Quarn.Core.ProtoBuf;

namespace Spirefold;

[ProtoContract]
public sealed partial class ProtoPopulationMilestoneData
{
    [ProtoMember(1)] public int Population { get; set; }
    [ProtoMember(2)] public string? LocId { get; set; }
    [ProtoMember(3)] public string? Icon { get; set; }
    [ProtoMember(17)] public ProtoGrantEntry[]? RewardGrants { get; set; }

    public string CityTitleLocKey => LocId + "_title";
}
