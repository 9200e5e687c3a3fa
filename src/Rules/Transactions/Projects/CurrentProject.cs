using System.Diagnostics.CodeAnalysis;

namespace TransactionSystem;

/// <summary>The project that a schedule has come to.</summary>
internal sealed record CurrentProject(ProtoProjectSchedule Schedule, ProtoProject Project, int Index, ProtoProjectChoice Choice)
{
    /// <summary>Refuses a project that is not the schedule's current one.</summary>
    public static TransactionResultType Find(
        IProtoDatabase database, PlayerBlob blob, string? scheduleId, string? projectId, out CurrentProject? current)
    {
        current = null;
        if (database.GetDataByTypeAndId<ProtoProjectSchedule>(scheduleId ?? "") is not { } schedule
            || database.GetDataByTypeAndId<ProtoProject>(projectId ?? "") is not { } project)
        {
            return TransactionResultType.UnknownProtoDataID;
        }

        var index = blob.ProjectScheduleProgress.GetValueOrDefault(schedule.id);
        if (schedule.ProjectChoices.ElementAtOrDefault(index) is not { } choice || choice.Project != projectId)
        {
            return TransactionResultType.InvalidEnhancementIndex;
        }

        current = new CurrentProject(schedule, project, index, choice);
        return TransactionResultType.Success;
    }
}
