using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Buys the last missing points of a project.</summary>
[ProtoContract]
public sealed partial class RushProject : TimeBasedTransaction
{
    public RushProject()
    {
    }

    public RushProject(string? projectScheduleId, string? projectId, DateTimeOffset timestamp)
        : base(timestamp)
    {
        ProjectScheduleId = Required(projectScheduleId, "ProjectScheduleId is invalid!");
        ProjectId = Required(projectId, "ProjectId is invalid!");
    }

    [ProtoMember(1)] public string? ProjectScheduleId { get; set; }
    [ProtoMember(2)] public string? ProjectId { get; set; }

    /// <summary>As many as are missing, five at most.</summary>
    public static int CalculatePoints(PlayerBlob blob, ProtoProjectSchedule scheduleData, ProtoProjectChoice projectChoice) =>
        Math.Clamp(projectChoice.Points - blob.Wallet.GetCurrency(scheduleData.Currency!).GetAmount(), 0, 5);

    /// <summary>Twenty coins a point; nothing costs one.</summary>
    public static int CalculateGoldCost(int points) => Math.Max(1, points * 20);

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

        var points = CalculatePoints(blob, schedule, choice);
        var cost = CalculateGoldCost(points);
        var coins = blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId);
        if (!coins.CanDeduct(cost))
        {
            return TaskifyResult(TransactionResultType.NotEnoughCurrency);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        coins.DecrementAmount(cost, new CurrencyChangeFields
        {
            Action = CurrencyChangeFields.ActionProjectRush, SourceType = project.ProjectScheduleId, SourceId = project.id,
        });
        blob.Wallet.GetCurrency(schedule.Currency!).IncrementFreeAmount(
            points, new CurrencyChangeFields { Action = CurrencyChangeFields.ActionGameGrant, SourceType = project.id }, ignoreMax: false);
        blob.IsDirty = true;
        return TaskifyResult(TransactionResultType.Success);
    }
}
