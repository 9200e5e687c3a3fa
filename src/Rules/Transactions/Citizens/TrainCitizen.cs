using Quarn.Core.ProtoBuf;

namespace TransactionSystem;

/// <summary>Merges five like citizens: the first rises a level, the others are used up.</summary>
[ProtoContract]
public sealed partial class TrainCitizen : TimeBasedTransaction
{
    private const int Needed = 5;
    /// <summary>From which a citizen still rises.</summary>
    internal const int MaxLevel = 5;

    public TrainCitizen()
    {
    }

    public TrainCitizen(DateTimeOffset timestamp, int[]? citizenNumbers)
        : base(timestamp) => Numbers = citizenNumbers;

    [ProtoMember(3)] public int[]? Numbers { get; set; }

    public override ProgressLossInfo GetProgressLossInfo(TransactionResult result) => new(ProgressLossSeverity.Major);

    public override string ToString() => new TransactionStringBuilder(this).Append(Timestamp).Append(Numbers).ToString();

    protected override Task<TransactionResult> ProcessWithTimestampAsync(OperationContext context)
    {
        var (database, blob) = context.OpenGame();
        var numbers = Numbers ?? [];
        var found = numbers.Select(n => blob.Citizens.FirstOrDefault(c => c.Number == n)).ToList();
        if (found.Take(Needed).Distinct().Count() < Needed || found.Contains(null))
        {
            return TaskifyResult(TransactionResultType.MissingCitizens);
        }

        var trained = found[0]!;
        var consumed = found.GetRange(1, Needed - 1);
        if (consumed.Exists(c => c!.Id != trained.Id || c.Level != trained.Level))
        {
            return TaskifyResult(TransactionResultType.IncompatibleCitizen);
        }

        if (trained.Level > MaxLevel)
        {
            return TaskifyResult(TransactionResultType.InvalidCitizen);
        }

        VerifyAboveModifyBelowCheckpoint(context);
        blob.Citizens.RemoveAll(consumed.Contains);
        blob.CitizenActions.RemoveAll(a => numbers.Skip(1).Contains(a.Number));
        trained.Level++;
        blob.IsDirty = true;
        CityScoreProgress.Report(database, blob, Timestamp);
        return TaskifyResult(TransactionResultType.Success);
    }
}
