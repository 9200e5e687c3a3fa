namespace Spirefold;

/// <summary>A counter that moves by a fixed step every period, up to its limit or, with a negative step, down to it.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class TimeBasedInt64(long limit, TimeSpan period, long deltaPerPeriod)
{
    public event EventHandler? ChangedExplicitly;

    public long Limit { get; set; } = limit;

    public TimeSpan Period { get; set; } = period;

    public long DeltaPerPeriod { get; set; } = deltaPerPeriod;

    /// <summary>The start of the period now running.</summary>
    public DateTimeOffset InternalLastModification { get; set; }

    /// <summary>The value at that time.</summary>
    public long InternalValue { get; set; }

    public TimeSpan PeriodModification { get; set; }

    public TimeSpan PeriodWithModification => Period + PeriodModification;

    public long GetValueAt(DateTimeOffset when) => KeepToLimit(GetUnlimitedValueAt(when));

    public bool IsAtLimit(DateTimeOffset when) => GetValueAt(when) == Limit;

    /// <summary>Keeps the progress into the running period, unless told otherwise or at the limit, where no period runs.</summary>
    public void SetValueAt(long value, DateTimeOffset when, bool resetPeriod)
    {
        if (resetPeriod || IsAtLimit(when))
        {
            InternalLastModification = when;
        }
        else if (when > InternalLastModification)
        {
            // A period that ends at this very moment is still running.
            var period = PeriodWithModification.Ticks;
            InternalLastModification = InternalLastModification.AddTicks(((when - InternalLastModification).Ticks - 1) / period * period);
        }

        InternalValue = KeepToLimit(value);
        ChangedExplicitly?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>Null at the limit.</summary>
    public DateTimeOffset? GetTimeOfNextUpdate(DateTimeOffset relativeToWhen)
    {
        var value = GetUnlimitedValueAt(relativeToWhen);
        var hasArrived = DeltaPerPeriod switch
        {
            > 0 => value >= Limit,
            < 0 => value <= Limit,
            _ => false,
        };
        return hasArrived ? null : InternalLastModification.AddTicks(PeriodWithModification.Ticks * (GetPeriodsUntil(relativeToWhen) + 1));
    }

    public TimeSpan? GetTimeUntilNextUpdate(DateTimeOffset relativeToWhen) => GetTimeOfNextUpdate(relativeToWhen) - relativeToWhen;

    public override string ToString() =>
        $"Limit: {Limit}, Period: {Period}, PeriodModification: {PeriodModification} DeltaPerPeriod: {DeltaPerPeriod}, "
        + $"InternalLastModification: {InternalLastModification}, InternalValue: {InternalValue}";

    private long GetUnlimitedValueAt(DateTimeOffset when) => InternalValue + (Math.Max(0, GetPeriodsUntil(when)) * DeltaPerPeriod);

    private long GetPeriodsUntil(DateTimeOffset when) =>
        PeriodWithModification == TimeSpan.Zero ? 0 : (when - InternalLastModification).Ticks / PeriodWithModification.Ticks;

    private long KeepToLimit(long value) => DeltaPerPeriod >= 1 ? Math.Min(Limit, value) : Math.Max(Limit, value);
}
