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

    /// <summary>By rising city score; built when game data is loaded.</summary>
    public ProtoProjectChoice[] ProjectChoices { get; private set; } = [];

    public override void PostLoadFixup(IProtoDatabaseFixupMapper mapper)
    {
        var projects = mapper.GetDataByType<ProtoProject>().Values
            .Where(p => p.ProjectScheduleId == id)
            .OrderBy(static p => p.CityScore)
            .ToArray();
        ProjectChoices = [.. projects.Select(static p => new ProtoProjectChoice
        {
            Points = p.Points,
            CityScore = p.CityScore,
            Project = p.id,
            Disabled = p.Disabled,
        })];
        foreach (var (index, project) in projects.Index())
        {
            project.ProjectIndex = index;
        }
    }
}
