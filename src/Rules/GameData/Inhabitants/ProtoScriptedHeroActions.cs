using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>How a hero performs where an action leads.</summary>
[ProtoContract]
public sealed partial class ProtoScriptedHeroActions : ProtoData
{
    [ProtoMember(1)] public string? IntialPerformanceTrigger { get; set; }
    [ProtoMember(2)] public int IntialPerformanceDuration { get; set; }
    [ProtoMember(3)] public string? FinalPerformanceTrigger { get; set; }
    [ProtoMember(4)] public int FinalPerformanceDuration { get; set; }
    [ProtoMember(5)] public string? PerformanceEndTrigger { get; set; }
    [ProtoMember(6)] public bool HeroFacingBuilding { get; set; }
    [ProtoMember(7)] public RewardBlip RewardBlipPlace { get; set; }
    [ProtoMember(8)] public ArriveOptions ArrivalOption { get; set; }
    [ProtoMember(9)] public string? EnterBuildingSoundId { get; set; }
}
