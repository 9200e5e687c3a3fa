using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;

namespace Quarn.Core.Net;

/// <summary>The status itself, its events, and those who wait for it.</summary>
public abstract class NetStatusState(ThreadDispatcherBase threadDispatcher) : NetStatusBase
{
    private bool online;
    private bool firstCheckPerformed;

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

    protected ThreadDispatcherBase ThreadDispatcher { get; } = threadDispatcher;

    protected bool IsDisposed { get; private set; }

    protected bool IsUsable => Preconditions.False(IsDisposed, "disposed");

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

    protected override void Dispose(bool disposing) => IsDisposed = true;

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
            Log<NetStatusState>.Info(value ? "Went online." : "Went offline.");
            (value ? WentOnline : WentOffline)?.Invoke();
            StatusChanged?.Invoke();
        }
    }
}
