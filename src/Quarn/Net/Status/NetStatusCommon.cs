using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;

namespace Quarn.Core.Net;

/// <summary>Learns the status from the outcome of requests, and from a check of its own that it repeats.</summary>
public abstract class NetStatusCommon(NetSettings settings, ThreadDispatcherBase threadDispatcher) : NetStatusState(threadDispatcher)
{
    private bool periodicCheckRunning;
    private bool checkingRequest;
    private bool lagging;
    private float lagTime;

    public override bool IsLagging => IsUsable && (checkingRequest ? TimeUtil.CurrentTime >= lagTime : lagging);

    protected NetSettings Settings { get; } = settings;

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
        base.Dispose(disposing);
        if (disposing)
        {
            Log<NetStatusCommon>.Trace("Setting flag to STOP periodic check.");
            StopPeriodicCheck();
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
