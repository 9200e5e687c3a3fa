using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Notes that the player has seen a schedule's new project.</summary>
[ProtoContract]
public sealed partial class ViewProject : TimeBasedTransaction
{
    public ViewProject()
    {
    }

    public ViewProject(DateTimeOffset timestamp, string? projectScheduleId)
        : base(timestamp) => ProjectScheduleId = Required(projectScheduleId, "ProjectScheduleId is invalid!");

    [ProtoMember(1)] public string? ProjectScheduleId { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Trivial);

    public override string ToString() => new TransactionStringBuilder(this).Append(Timestamp).Append(ProjectScheduleId).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var (database, blob) = context.OpenGame();
        if (database.GetDataByTypeAndId<ProtoProjectSchedule>(ProjectScheduleId ?? "") is not { } schedule)
        {
            return TaskifyResult(TransactionResultType.UnknownProtoDataID);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        blob.NewProjects.Remove(schedule.id);
        ProtoQuest? quest = null;
        QuestHelper.ViewProject(blob, database, ref quest, Timestamp);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
