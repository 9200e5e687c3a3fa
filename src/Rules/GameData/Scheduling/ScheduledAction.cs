namespace Spirefold;

/// <summary>An action and the clock reading at which it is due, once or again and again.</summary>
public readonly record struct ScheduledAction
{
    public ScheduledAction(TimeSpan time, Action action)
        : this(time, null, action)
    {
    }

    public ScheduledAction(TimeSpan time, TimeSpan? autoRepeatPeriod, Action action)
    {
        if (autoRepeatPeriod <= TimeSpan.Zero)
        {
            throw new ArgumentException("autoRepeatPeriod must be either null or greater than zero.", nameof(autoRepeatPeriod));
        }

        ArgumentNullException.ThrowIfNull(action);
        (Time, AutoRepeatPeriod, Action) = (time, autoRepeatPeriod, action);
    }

    public TimeSpan Time { get; private init; }

    public TimeSpan? AutoRepeatPeriod { get; }

    public Action Action { get; }

    /// <summary>The first repeat after that reading; missed ones are skipped, the phase stays.</summary>
    public TimeSpan? GetNextRepeatTime(TimeSpan after) =>
        AutoRepeatPeriod is { Ticks: var period } ? Time + TimeSpan.FromTicks(period * (((after - Time).Ticks / period) + 1)) : null;

    internal ScheduledAction At(TimeSpan time) => this with { Time = time };
}
