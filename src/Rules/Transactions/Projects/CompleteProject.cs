using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Pays for a schedule's current project with all its points, and goes on to the next.</summary>
[ProtoContract]
public sealed partial class CompleteProject : TimeBasedTransaction
{
    public CompleteProject()
    {
    }

    public CompleteProject(string? projectScheduleId, string? projectId, DateTimeOffset timestamp)
        : base(timestamp)
    {
        ProjectScheduleId = Required(projectScheduleId, "ProjectScheduleId is invalid!");
        ProjectId = Required(projectId, "ProjectId is invalid!");
    }

    [ProtoMember(1)] public string? ProjectScheduleId { get; set; }
    [ProtoMember(2)] public string? ProjectId { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(ProjectId).Append(ProjectScheduleId).Append(Timestamp).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var (database, blob) = context.OpenGame();
        var refusal = CurrentProject.Find(database, blob, ProjectScheduleId, ProjectId, out var current);
        if (current is not var (schedule, project, index, choice))
        {
            return TaskifyResult(refusal);
        }

        if (BattlePassTaskHelper.CalculateCityScore(database, blob) < choice.CityScore)
        {
            return TaskifyResult(TransactionResultType.NotEnoughCityScore);
        }

        var points = blob.Wallet.GetCurrency(schedule.Currency!);
        if (points.GetAmount() < choice.Points)
        {
            return TaskifyResult(TransactionResultType.NotEnoughCurrency);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        var source = new CurrencyChangeFields
        {
            Action = CurrencyChangeFields.ActionProjectComplete, SourceType = project.ProjectScheduleId, SourceId = project.id,
        };
        points.DecrementAmount(points.GetAmount(), source);
        var granted = GrantHelper.ApplyToPlayer(new GrantContext(blob, new() { Currency = source }, Timestamp), project.RewardGrants.EmptyIfNull());
        BattlePassTaskHelper.CollectGranted(database, blob, Timestamp, granted);
        Advance(blob, schedule, index);
        ProtoQuest? quest = null;
        QuestHelper.CompleteProject(blob, database, ref quest, Timestamp);
        BattlePassTaskHelper.FundProject(database, blob, Timestamp, 1, schedule.Currency);
        blob.IsDirty = true;
        return TaskifyResult(new CompleteProjectResult());
    }

    // Disabled projects are passed over. Where only those are left, the schedule still shows as new.
    private void Advance(PlayerBlob blob, ProtoProjectSchedule schedule, int index)
    {
        var next = index + 1;
        if (next < schedule.ProjectChoices.Length)
        {
            blob.NewProjects[schedule.id] = Timestamp;
        }

        while (next < schedule.ProjectChoices.Length && schedule.ProjectChoices[next].Disabled)
        {
            next++;
        }

        blob.ProjectScheduleProgress[schedule.id] = next;
    }
}
