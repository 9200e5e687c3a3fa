using Quarn.Core.ProtoBuf;

namespace Spirefold;

/// <summary>The projects of one advisor, and the currency that pays for them.</summary>
[ProtoContract]
public sealed partial class ProtoProjectSchedule : ProtoData
{
    /// <summary>Id of a <see cref="ProtoAdvisor"/>.</summary>
    [ProtoMember(3)] public string? Advisor { get; set; }

    [ProtoMember(4)] public string? UnlockRequirement { get; set; }
    [ProtoMember(8)] public int UISortIndex { get; set; }

    /// <summary>Id of the <see cref="ProtoCurrency"/> that the projects cost.</summary>
    [ProtoMember(9)] public string? Currency { get; set; }

    /// <summary>Id of a <see cref="ProtoSound"/>.</summary>
    [ProtoMember(10)] public string? AdvisorIntroVO { get; set; }
}
