namespace Spirefold;

public static class ProtoProjectExtensions
{
    private static readonly TextName LetsDoIt = new("Dialogs", "LetsDoIt");
    private static readonly TextName ObjectSingular = new("Util", "ObjectSingular");
    private static readonly TextName ObjectPlural = new("Util", "ObjectPlural");

    /// <summary>Whether the project was proposed already.</summary>
    public static bool IsUnlocked(this ProtoProject project, PlayerBlob blob) =>
        !string.IsNullOrEmpty(project.ProjectScheduleId)
        && blob.ProjectScheduleProgress.TryGetValue(project.ProjectScheduleId, out var progress)
        && progress >= project.ProjectIndex;

    public static bool MeetsCityScoreRequirement(this ProtoProject project, IProtoDatabase? protoDB) =>
        project.FindChoice(protoDB, out _) is { } choice && CityScoreMonitoringSystem.Instance.CityScore.Value >= choice.CityScore;

    public static bool MeetsProjectPointRequirement(this ProtoProject project, IProtoDatabase? protoDB) =>
        project.FindChoice(protoDB, out var schedule) is { } choice
        && GameboardModel.Instance.GetWalletCurrency(schedule!.Currency!).GetAmount() >= choice.Points;

    public static bool MeetsAllRequirements(this ProtoProject project, IProtoDatabase? protoDB) =>
        project.MeetsCityScoreRequirement(protoDB) && project.MeetsProjectPointRequirement(protoDB);

    /// <summary>What the button says that begins the project: its own words, or the usual ones.</summary>
    public static string ButtonText(this ProtoProject? project) => project switch
    {
        null => "",
        _ when GameHelper.LocKeyExists("Enhancements", project.id + "_cta") => GameHelper.T("Enhancements", project.id + "_cta"),
        _ => GameHelper.T(LetsDoIt),
    };

    /// <summary>The buildings that it brings, each with its number, from which no line parts it.</summary>
    public static string NameBuildings(this ProtoProject? project) => project?.RewardGrants.NameBuildings() ?? "";

    public static string NameBuildings(this ProtoGrantEntry[]? grants) => string.Join(
        ", ",
        from grant in grants ?? []
        where grant is { GrantType: ProtoGrantItemType.Building, Id: not null }
        group grant.Amount by grant.Id into building
        let amount = building.Sum()
        select $"{amount}\u00A0{GameHelper.T(amount == 1 ? ObjectSingular : ObjectPlural, GameHelper.TK("Building", building.Key + "_name", amount))}");

    private static ProtoProjectChoice? FindChoice(this ProtoProject project, IProtoDatabase? protoDB, out ProtoProjectSchedule? schedule)
    {
        schedule = protoDB?.GetDataByTypeAndId<ProtoProjectSchedule>(project.ProjectScheduleId ?? "");
        return schedule?.ProjectChoices.ElementAtOrDefault(project.ProjectIndex);
    }
}
