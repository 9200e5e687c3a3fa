/*
 * Moves a player's progress in a project schedule to a chosen position. Progress is one number per
 * schedule: the index of the next project, which is also how many lie behind.
 * ProcessWithTimestampAsync looks up the schedule and the project, checks that the project really
 * stands at TargetIndex, and then either steps back or completes that one project and pays its
 * rewards.
 */
using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Goes back to a project, or completes it with its rewards; those skipped on the way give none.</summary>
[ProtoContract]
public sealed partial class CheatSetProjectScheduleProgress : TimeBasedTransaction
{
    public CheatSetProjectScheduleProgress()
    {
    }

    /// <summary>
    /// These checks hold only for transactions built here; the parameterless constructor sets
    /// nothing, which is why processing looks up the ids with a fallback for null.
    /// </summary>
    public CheatSetProjectScheduleProgress(DateTimeOffset timestamp, string? projectScheduleId, string? projectId, int targetIndex)
        : base(timestamp)
    {
        ProjectScheduleId = Required(projectScheduleId, "ProjectScheduleId is invalid!");
        ProjectId = Required(projectId, "ProjectId is invalid!");
        TargetIndex = targetIndex >= 0 ? targetIndex : throw new ArgumentException("TargetIndex is invalid!");
    }

    [ProtoMember(2)] public string? ProjectScheduleId { get; set; }
    [ProtoMember(3)] public string? ProjectId { get; set; }
    [ProtoMember(4)] public int TargetIndex { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => ProgressLossInfo.DevCheat;

    public override string ToString() => new TransactionStringBuilder(this)
        .Append(Timestamp).Append(ProjectScheduleId).Append(ProjectId).Append(TargetIndex).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        context.TransactionContext.EnsureCheatsAllowedOrThrow();
        var (database, blob) = context.OpenGame();
        if (database.GetDataByTypeAndId<ProtoProjectSchedule>(ProjectScheduleId ?? "") is not { } schedule
            || database.GetDataByTypeAndId<ProtoProject>(ProjectId ?? "") is not { } project)
        {
            return TaskifyResult(TransactionResultType.UnknownProtoDataID);
        }

        // The index and the id must name the same choice, so a client whose schedule is ordered
        // differently is refused instead of completing another project.
        if (TargetIndex >= schedule.ProjectChoices.Length || schedule.ProjectChoices[TargetIndex].Project != ProjectId)
        {
            return TaskifyResult(TransactionResultType.InvalidEnhancementIndex);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var progress = blob.ProjectScheduleProgress;
        // A schedule without an entry leaves reached at 0, the same as one where nothing is
        // completed.
        progress.TryGetValue(schedule.id, out var reached);
        // With 2 reached, target 1 stores 1, so that project is next again and nothing is taken
        // back. Target 2 pays its rewards and stores 3; target 4 pays only its own and stores 5.
        if (TargetIndex < reached)
        {
            progress[schedule.id] = TargetIndex;
        }
        else
        {
            var source = new CurrencyChangeFields
            {
                Action = CurrencyChangeFields.ActionCheatGrant, SourceType = "project", SourceId = project.id,
            };
            GrantHelper.ApplyToPlayer(new GrantContext(blob, new() { Currency = source }, Timestamp), project.RewardGrants ?? []);
            progress[schedule.id] = TargetIndex + 1;
        }

        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
