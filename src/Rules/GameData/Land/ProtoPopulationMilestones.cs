using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>The steps of a growing population, each with a title and rewards.</summary>
[ProtoContract]
public sealed partial class ProtoPopulationMilestones : ProtoData
{
    [ProtoMember(1)] public ProtoPopulationMilestoneData[]? Milestones { get; set; }
}
