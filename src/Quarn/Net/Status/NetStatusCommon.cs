using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;

namespace Quarn.Core.Net;

/// <summary>Learns the status from the outcome of requests, and from a check of its own that it repeats.</summary>
public abstract class NetStatusCommon(NetSettings settings, ThreadDispatcherBase threadDispatcher) : NetStatusBase
{
    private bool online;
    private bool firstCheckPerformed;
    private bool periodicCheckRunning;
    private bool checkingRequest;
    private bool lagging;
    private float lagTime;

    public override event Action? WentOnline;

    public override event Action? WentOffline;

    public override event Action? StatusChanged;

    public override event Action? ConnectionUpdated;

    public override event Action? FirstCheckPerformed;

    public override bool IsOnline
    {
        get => IsUsable && online;
        set
        {
            if (IsUsable)
            {
                SetOnline(value);
            }
        }
    }

    public override bool IsLagging => IsUsable && (checkingRequest ? TimeUtil.CurrentTime >= lagTime : lagging);

    protected NetSettings Settings { get; } = settings;

    protected ThreadDispatcherBase ThreadDispatcher { get; } = threadDispatcher;

    protected bool IsDisposed { get; private set; }

    private bool IsUsable => Preconditions.False(IsDisposed, "disposed");

    public override Task<bool> WaitUntilOnline()
    {
        if (!IsUsable || online)
        {
            return Task.FromResult(!IsDisposed);
        }

        var source = new TaskCompletionSource<bool>();
        WentOnline += Finish;
        return source.Task;

        void Finish()
        {
            WentOnline -= Finish;
            source.TrySetResult(true);
        }
    }

    public override Task RunWhenOnline(Action<bool> action, TimeSpan timeout) =>
        IsUsable
            ? WaitUntilOnline().CallbackWithTimeout((_, timedOut) => action(!timedOut), timeout, ThreadDispatcher)
            : Task.FromResult(false);

    public override Task<bool> WaitForFirstCheck()
    {
        if (!IsUsable || firstCheckPerformed)
        {
            return Task.FromResult(!IsDisposed);
        }

        var source = new TaskCompletionSource<bool>();
        FirstCheckPerformed += Finish;
        return source.Task;

        void Finish()
        {
            FirstCheckPerformed -= Finish;
            source.TrySetResult(true);
        }
    }

    public override void AfterFirstCheckPerformed(Action<bool> action)
    {
        if (IsUsable)
        {
            WaitForFirstCheck().Callback(_ => action(IsOnline));
        }
    }

    public override void StartPeriodicCheck()
    {
        if (IsUsable && !periodicCheckRunning)
        {
            Log<NetStatusCommon>.Trace("Starting periodic check.");
            periodicCheckRunning = true;
            _ = CheckPeriodically();
        }
    }

    public override void StopPeriodicCheck() => periodicCheckRunning = false;

    public override void NotifyRequestStarted(TimeSpan timeout)
    {
        if (!IsUsable)
        {
            return;
        }

        Log<NetStatusCommon>.Trace("Network request started at {0}.", TimeUtil.CurrentDateTime());
        if (!checkingRequest)
        {
            checkingRequest = true;
            lagTime = TimeUtil.CurrentTime + (Settings.LagSignalThresholdFraction * (float)timeout.TotalSeconds);
        }
    }

    public override void NotifyRequestSuccess() => NotifyRequestSuccess(new WebRequestEventArgs(null, null));

    public override void NotifyRequestSuccess(WebRequestEventArgs args)
    {
        if (!IsUsable)
        {
            return;
        }

        Log<NetStatusCommon>.Trace("Network request successful.");
        if (args.Request?.Url?.StartsWith("file://", StringComparison.Ordinal) != true)
        {
            IsOnline = true;
        }

        (lagging, checkingRequest) = (TimeUtil.CurrentTime >= lagTime, false);
    }

    public override void NotifyRequestError()
    {
        if (IsUsable)
        {
            Log<NetStatusCommon>.Trace("Network request unsuccessful, going offline.");
            IsOnline = false;
            (lagging, checkingRequest) = (false, false);
        }
    }

    /// <summary>Finds out whether the device is online, and sets the status.</summary>
    protected abstract Task ActiveCheck();

    protected override void Dispose(bool disposing)
    {
        IsDisposed = true;
        if (disposing)
        {
            Log<NetStatusCommon>.Trace("Setting flag to STOP periodic check.");
            StopPeriodicCheck();
        }
    }

    private void SetOnline(bool value)
    {
        var (wasOnline, wasKnown) = (online, firstCheckPerformed);
        (online, firstCheckPerformed) = (value, true);
        ConnectionUpdated?.Invoke();
        if (!wasKnown)
        {
            FirstCheckPerformed?.Invoke();
        }

        if (wasOnline != value)
        {
            Log<NetStatusCommon>.Info(value ? "Went online." : "Went offline.");
            (value ? WentOnline : WentOffline)?.Invoke();
            StatusChanged?.Invoke();
        }
    }

    private async Task CheckPeriodically()
    {
        while (periodicCheckRunning && !IsDisposed)
        {
            Log<NetStatusCommon>.Trace("Running periodic net status check now.");
            try
            {
                await ActiveCheck();
            }
            catch (Exception exception)
            {
                Log<NetStatusCommon>.Info(exception, "Error during active check, ignoring.");
            }

            if (periodicCheckRunning)
            {
                await TaskUtil.Delay(Settings.PeriodicCheckDelayTimeSpan, ThreadDispatcher);
            }
        }

        Log<NetStatusCommon>.Trace("Exiting periodic check.");
    }
}
