namespace TransactionSystem;

/// <summary>What the player loses when the game server refuses transactions for good, and from which time.</summary>
public readonly record struct ProgressLossInfo(ProgressLossSeverity Severity, DateTimeOffset? StartTime, DateTimeOffset? EndTime)
{
    public static readonly ProgressLossInfo None = new(ProgressLossSeverity.None);
    public static readonly ProgressLossInfo DevCheat = new(ProgressLossSeverity.DevCheat);

    public ProgressLossInfo(ProgressLossSeverity severity)
        : this(severity, null, null)
    {
    }

    public ProgressLossInfo(ProgressLossSeverity severity, DateTimeOffset time)
        : this(severity, time, time)
    {
    }

    /// <summary>The worst severity, over the whole time.</summary>
    public ProgressLossInfo(IEnumerable<ProgressLossInfo> infos)
        : this(ProgressLossSeverity.None)
    {
        foreach (var info in infos)
        {
            Severity = info.Severity > Severity ? info.Severity : Severity;
            StartTime = info.StartTime < StartTime || StartTime is null ? info.StartTime ?? StartTime : StartTime;
            EndTime = info.EndTime > EndTime || EndTime is null ? info.EndTime ?? EndTime : EndTime;
        }
    }

    /// <summary>Only what was refused for good counts.</summary>
    public static ProgressLossInfo FromTransactionResults(IReadOnlyDictionary<Transaction, TransactionResult> results) => new(results
        .Where(static r => r.Value.ResultType != TransactionResultType.Success && r.Key.IsUnrecoverableError(r.Value))
        .Select(static r => r.Key.GetProgressLossInfo(r.Value)));
}
