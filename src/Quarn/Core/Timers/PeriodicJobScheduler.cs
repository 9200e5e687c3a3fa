/*
 * Start subscribes Update to the heartbeat, and Stop or disposal takes it off again. On each beat
 * Update compares the current time with a reference time and, once a full interval lies between
 * them, moves the reference and raises the event. The interval is read from the settings each
 * time, so a change counts from the next beat.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;

namespace Quarn.Core.Util;

/// <summary>Measures its interval on the beats of a heartbeat, on whose thread it is used. Missed intervals are not made up.</summary>
public class PeriodicJobScheduler : PeriodicJobSchedulerBase
{
    private readonly IHeartBeat heartBeat = null!;
    private readonly PeriodicJobSchedulerSettings settings = null!;
    private DateTime runReferenceTimestamp = TimeUtil.Epoch;
    private PeriodicJobSchedulerState state;
    private bool disposed;
    private bool updating;

    /// <summary>The settings are shared, not copied. When a check fails the scheduler must not be used.</summary>
    public PeriodicJobScheduler(IHeartBeat heartBeat, PeriodicJobSchedulerSettings settings)
    {
        var checks = new MultiPreconditions();
        checks.NotNull(heartBeat, "heartBeat");
        checks.NotNull(settings, "settings");
        // Null settings make this comparison false rather than throw, so a missing object is
        // reported through the checks.
        checks.True(settings?.Interval > TimeSpan.Zero, "settings.Interval > TimeSpan.Zero");
        if (checks.IsSuccessful)
        {
            this.heartBeat = heartBeat;
            this.settings = settings!;
        }
    }

    public override event EventHandler<PeriodicJobSchedulerUpdateEventArgs>? OnUpdate;

    public override TimeSpan Interval
    {
        get => IsUsable ? settings.Interval : TimeSpan.Zero;
        set
        {
            var checks = new MultiPreconditions();
            checks.False(disposed, "disposed");
            checks.True(value > TimeSpan.Zero, "value > TimeSpan.Zero");
            if (checks.IsSuccessful)
            {
                // This writes to the shared settings object, so other schedulers built on it
                // change their interval too.
                settings.Interval = value;
            }
        }
    }

    public override PeriodicJobSchedulerState State => IsUsable ? state : PeriodicJobSchedulerState.Stopped;

    private bool IsUsable => Preconditions.False(disposed, "disposed");

    public override bool Start(TimeSpan? initialDelay = null)
    {
        if (!IsUsable || state != PeriodicJobSchedulerState.Stopped)
        {
            return false;
        }

        // The reference is set back by one interval so that only the initial delay remains. With
        // 60 seconds, a start at 12:00:00 and a delay of 10, it is 11:59:10 and the first event is
        // due at 12:00:10.
        runReferenceTimestamp = TimeUtil.CurrentDateTime() - settings.Interval + (initialDelay ?? TimeSpan.Zero);
        heartBeat.HeartBeat += Update;
        state = PeriodicJobSchedulerState.Running;
        return true;
    }

    public override bool Stop()
    {
        if (!IsUsable || state != PeriodicJobSchedulerState.Running)
        {
            return false;
        }

        heartBeat.HeartBeat -= Update;
        state = PeriodicJobSchedulerState.Stopped;
        return true;
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing && !disposed)
        {
            heartBeat.HeartBeat -= Update;
        }

        disposed = true;
    }

    // A handler may cause a beat itself.
    private void Update()
    {
        if (!IsUsable || updating)
        {
            return;
        }

        updating = true;
        var now = TimeUtil.CurrentDateTime();
        if (now - runReferenceTimestamp >= settings.Interval)
        {
            // The next interval counts from this beat, not from when it was due: with 60 seconds,
            // a beat 75 seconds after the reference puts the next event at 135, not 120. Setting
            // it before the handlers run lets one that stops and restarts the scheduler keep the
            // reference its Start sets.
            runReferenceTimestamp = now;
            RaiseOnUpdate();
        }

        updating = false;
    }

    private void RaiseOnUpdate()
    {
        try
        {
            OnUpdate?.Invoke(this, new PeriodicJobSchedulerUpdateEventArgs());
        }
        catch (Exception e)
        {
            // Catching here lets Update clear its flag, without which no later beat would raise
            // anything. Handlers after the one that threw miss this event.
            Log<PeriodicJobScheduler>.Error(e, "RaiseOnUpdate() failed");
        }
    }
}
