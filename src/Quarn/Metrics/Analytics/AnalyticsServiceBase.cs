using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;

namespace Quarn.Metrics.Analytics;

/// <summary>
/// Sessions, and what happens in them. False means that nothing was done; the log says why. Before the player has accepted the terms, it only tells
/// the <see cref="AnalyticsHooksBase"/>.
/// </summary>
public abstract partial class AnalyticsServiceBase : IDisposable
{
    /// <summary>Null while no session is recorded.</summary>
    public abstract string? SessionId { get; }

    public abstract void Dispose();

    public abstract bool OnAppStarted();

    public abstract bool OnAppShutdown();

    public abstract bool OnAppPaused();

    public abstract bool OnAppResumed();

    /// <summary>Once in each run.</summary>
    public abstract bool OnUserAuthenticated(Snid snid);

    /// <summary>The player can play now.</summary>
    public abstract bool OnStartInteractive(string? userData = null);

    /// <summary>The player has been through the first lessons.</summary>
    public abstract bool OnFtueCompleted();

    public abstract bool OnHeartBeat();

    public abstract bool DoTrackFrameTime(double frameTimeInMs);

    /// <summary>An event of a schema.</summary>
    public abstract Task<Result<TrackEventError>> LogEvent(TrackEventBase? trackEvent);
}
