namespace Spirefold;

public static class ProtoProjectScheduleExtensions
{
    /// <summary>The project that the advisor proposes now; null when all are done.</summary>
    public static ProtoProject? CurrentProject(this ProtoProjectSchedule? schedule, PlayerBlob? blob) =>
        schedule.CurrentChoice(blob)?.Project is { } id ? blob!.ProtoDB.GetDataByTypeAndId<ProtoProject>(id) : null;

    public static ProtoProjectChoice? CurrentChoice(this ProtoProjectSchedule? schedule, PlayerBlob? blob) =>
        schedule is null || blob is null ? null : schedule.ProjectChoices.ElementAtOrDefault(blob.ProjectScheduleProgress.GetValueOrDefault(schedule.id));

    /// <summary>Whether the player can earn its points.</summary>
    public static bool IsUnlocked(this ProtoProjectSchedule schedule, PlayerBlob? blob) =>
        blob?.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(schedule.Currency ?? "") is { } currency && GrantHelper.IsFeatureUnlocked(blob, currency.UnlockFeature);

    public static bool IsComplete(this ProtoProjectSchedule schedule, PlayerBlob? blob) =>
        blob is not null && blob.ProjectScheduleProgress.GetValueOrDefault(schedule.id) >= schedule.ProjectChoices.Length;

    /// <summary>Whether its project has waited long enough for a look to be called to mind.</summary>
    public static bool HasNew(this ProtoProjectSchedule schedule, PlayerBlob? blob, IProtoDatabase protoDB, DateTimeOffset now) =>
        blob is not null && blob.NewProjects.TryGetValue(schedule.id, out var since) && (now - since).TotalSeconds >= protoDB.GetSetting(Settings.NewProjectReminder);
}
