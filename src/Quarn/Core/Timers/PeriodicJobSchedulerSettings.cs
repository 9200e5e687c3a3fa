/*
 * Holds the interval that schedulers read on each beat. The private constructor leaves the builder
 * as the way for other classes to get an instance, and Build checks the interval. The setter here
 * doesn't check.
 */
using Quarn.Core.ErrorHandling;

namespace Quarn.Core.Util;

public class PeriodicJobSchedulerSettings
{
    private PeriodicJobSchedulerSettings(TimeSpan interval) => Interval = interval;

    public TimeSpan Interval { get; set; }

    public class Builder
    {
        public Builder()
        {
        }

        public Builder(PeriodicJobSchedulerSettings settings) => Interval = settings.Interval;

        public TimeSpan Interval { get; set; } = TimeSpan.FromSeconds(60);

        /// <summary>Null when the interval is not above zero.</summary>
        public PeriodicJobSchedulerSettings? Build() =>
            Preconditions.True(Interval > TimeSpan.Zero, "Interval > TimeSpan.Zero") ? new(Interval) : null;
    }
}
