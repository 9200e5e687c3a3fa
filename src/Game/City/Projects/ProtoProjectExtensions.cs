namespace Spirefold;

public static class ProtoProjectExtensions
{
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

    private static ProtoProjectChoice? FindChoice(this ProtoProject project, IProtoDatabase? protoDB, out ProtoProjectSchedule? schedule)
    {
        schedule = protoDB?.GetDataByTypeAndId<ProtoProjectSchedule>(project.ProjectScheduleId ?? "");
        return schedule?.ProjectChoices.ElementAtOrDefault(project.ProjectIndex);
    }
}
