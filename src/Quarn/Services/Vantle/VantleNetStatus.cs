using Quarn.Core.Net;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Vantle;

/// <summary>From the first session on, online means that the realtime channel is connected. Before, it means what the fallback says.</summary>
public sealed class VantleNetStatus : NetStatusState
{
    private readonly VantleClientBase vantleClient;
    private readonly NetStatusBase fallbackNetStatus;
    private bool sessionEstablished;

    /// <param name="fallbackNetStatus">Becomes part of this one, which disposes it.</param>
    public VantleNetStatus(VantleClientBase vantleClient, NetStatusBase fallbackNetStatus, ThreadDispatcherBase threadDispatcher)
        : base(threadDispatcher)
    {
        (this.vantleClient, this.fallbackNetStatus) = (vantleClient, fallbackNetStatus);
        fallbackNetStatus.ConnectionUpdated += FollowFallback;
        vantleClient.StateChanged += FollowChannel;
        vantleClient.SessionEstablished += TrustChannel;
    }

    public override bool IsLagging => IsUsable && !sessionEstablished && fallbackNetStatus.IsLagging;

    /// <summary>A channel that is connected again can't be used before it has its session.</summary>
    public override Task<bool> WaitUntilOnline()
    {
        if (!IsUsable || IsOnline || !sessionEstablished)
        {
            return base.WaitUntilOnline();
        }

        var source = new TaskCompletionSource<bool>();
        vantleClient.SessionEstablished += Finish;
        return source.Task;

        void Finish(object? sender, SessionEstablishedEventArgs args)
        {
            vantleClient.SessionEstablished -= Finish;
            source.TrySetResult(true);
        }
    }

    public override void StartPeriodicCheck() => TellFallback(fallbackNetStatus.StartPeriodicCheck);

    public override void StopPeriodicCheck() => TellFallback(fallbackNetStatus.StopPeriodicCheck);

    public override void NotifyRequestStarted(TimeSpan timeout) => TellFallback(() => fallbackNetStatus.NotifyRequestStarted(timeout));

    public override void NotifyRequestSuccess() => NotifyRequestSuccess(new WebRequestEventArgs(null, null));

    public override void NotifyRequestSuccess(WebRequestEventArgs args) => TellFallback(() => fallbackNetStatus.NotifyRequestSuccess(args));

    public override void NotifyRequestError() => TellFallback(fallbackNetStatus.NotifyRequestError);

    protected override void Dispose(bool disposing)
    {
        if (disposing && !IsDisposed)
        {
            fallbackNetStatus.ConnectionUpdated -= FollowFallback;
            vantleClient.StateChanged -= FollowChannel;
            vantleClient.SessionEstablished -= TrustChannel;
            fallbackNetStatus.Dispose();
        }

        base.Dispose(disposing);
    }

    private void TellFallback(Action tell)
    {
        if (IsUsable && !sessionEstablished)
        {
            tell();
        }
    }

    private void FollowFallback() => ThreadDispatcher.Invoke(() =>
    {
        if (!sessionEstablished && !IsDisposed)
        {
            IsOnline = fallbackNetStatus.IsOnline;
        }
    });

    private void FollowChannel(object? sender, StateChangeEventArgs args)
    {
        if (sessionEstablished)
        {
            IsOnline = args.State == State.Connected;
        }
    }

    private void TrustChannel(object? sender, SessionEstablishedEventArgs args)
    {
        if (!sessionEstablished)
        {
            sessionEstablished = true;
            fallbackNetStatus.StopPeriodicCheck();
            IsOnline = true;
        }
    }
}
