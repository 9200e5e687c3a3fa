/*
 * Turns the program's life into sessions, counts, load times and hook events. The lifecycle events
 * lead through the Follow methods to the public On methods, which a host may also call itself;
 * these check the state and mostly do their work inside Do, which turns an exception into false.
 * OnAppStarted must come first, as the other steps need HasStarted. Enter keeps the last state and
 * its time, isPaused pairs pauses with resumes, and the load fields carry a running load until
 * OnStartInteractive reports it. Hooks are told with or without consent, while sessions are kept
 * under IsRecording.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Metrics.Analytics.Adapters;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;

namespace Quarn.Metrics.Analytics;

/// <summary>Follows the program's life. For the main thread only.</summary>
public sealed partial class AnalyticsService : AnalyticsServiceBase
{
    private readonly SharedState state;
    private readonly AnalyticsHooks hooks;
    private readonly AnalyticsSampler sampler;
    private readonly AnalyticsTelemetry telemetry;
    private readonly ServiceClientBase serviceClient;
    private readonly IApplicationLifecycleConsumer lifecycle;
    private readonly DeviceInformation device;
    private readonly FrameTimeStatistics frameTimes;

    private GameState lastState;
    /// <summary>
    /// Written by Enter. OnAppResumed reads it to learn how long the program was away.
    /// </summary>
    private DateTime lastStateTime;
    /// <summary>
    /// Start of the present stretch in the foreground; a pause counts its seconds from here.
    /// </summary>
    private DateTime foregroundStart;
    private bool isPaused;
    /// <summary>
    /// Stays true once set. A further OnStartInteractive is then accepted just after a resume.
    /// </summary>
    private bool isInteractive;
    private bool disposed;

    // What is being loaded, if anything.
    private LoadType loadType;
    /// <summary>
    /// Seconds from the parts of the load that are over, while loadStart marks the part that is
    /// running.
    /// </summary>
    private double loadSeconds;
    private DateTime loadStart;

    public AnalyticsService(
        SharedState sharedState,
        AnalyticsHooks hooks,
        AnalyticsSampler sampler,
        AnalyticsTelemetry telemetry,
        ServiceClientBase serviceClient,
        IApplicationLifecycleConsumer lifecycle,
        DeviceInformation device)
    {
        (state, this.hooks, this.sampler, this.telemetry) = (sharedState, hooks, sampler, telemetry);
        (this.serviceClient, this.lifecycle, this.device) = (serviceClient, lifecycle, device);
        frameTimes = new FrameTimeStatistics(state);
        Settings.UserAcquisitionAdapter?.Bind(hooks, telemetry);
        // Each handler added here is taken off again in Dispose.
        lifecycle.Started += FollowStart;
        lifecycle.Updated += FollowFrame;
        lifecycle.Paused += FollowPause;
        lifecycle.Stopped += FollowStop;
    }

    private enum GameState
    {
        StartedApp,
        ShutDownApp,
        PausedApp,
        ResumedApp,
        StartedInteractive,
        StoppedInteractive,
    }

    private enum LoadType
    {
        None,
        ColdBoot,
        AfterResume,
        AfterStopInteractive,
    }

    public override string? SessionId => state.SessionId;

    private AnalyticsSettings Settings => state.Settings;

    private TrackServiceBase Track => state.TrackService;

    /// <summary>Whether anything about the player may be kept or sent.</summary>
    private bool IsRecording => state.HasStarted && state.Consent.IsGiven;

    public override bool OnAppStarted() =>
        IsOpen(nameof(OnAppStarted)) & Preconditions.False(state.HasStarted, "OnAppStarted() has been called twice.") && Do(nameof(OnAppStarted), () =>
        {
            // Must be set before consent is asked, since BeginRecording returns at once without
            // it.
            state.HasStarted = true;
            foregroundStart = Enter(GameState.StartedApp);
            state.Consent.WhenGiven(BeginRecording);
            (loadType, loadSeconds, loadStart) = (LoadType.ColdBoot, Settings.ColdStartLoadTime, foregroundStart);
            frameTimes.Start(foregroundStart);
            telemetry.BeginProcessing();
            hooks.Raise(new AppStartedEventArgs());
        });

    public override bool OnAppShutdown() => IsReady(nameof(OnAppShutdown)) && Do(nameof(OnAppShutdown), () =>
    {
        Enter(GameState.ShutDownApp);
        // Needs HasStarted and the session id, so it runs before both are cleared below. With
        // HasStarted false again, OnAppStarted is accepted once more.
        EndRecording();
        Track.RefreshAppLoadId(nameof(OnAppShutdown), analyticsTriggered: true);
        (state.HasStarted, state.SessionId) = (false, null);
        hooks.Raise(new AppShutdownEventArgs());
    });

    public override bool OnAppPaused()
    {
        // HasStarted is read directly and not through IsReady, so a pause before the start just
        // returns false. OnAppResumed and OnHeartBeat do the same.
        if (!IsOpen(nameof(OnAppPaused)) || !state.HasStarted)
        {
            return false;
        }

        if (isPaused)
        {
            Log<AnalyticsService>.Debug("OnAppPaused() has been called twice.");
            return false;
        }

        return Do(nameof(OnAppPaused), () =>
        {
            var now = Enter(GameState.PausedApp);
            // Closes the running part of a load, so that the time away is not counted. A load of 4
            // seconds, a pause of a minute and 2 more seconds add up to 6.
            if (loadType != LoadType.None)
            {
                loadSeconds += (now - loadStart).TotalSeconds;
                loadStart = now;
            }

            telemetry.OnAppPaused();
            isPaused = true;
            // Stores the pause as the possible end, in case the program is killed in the
            // background.
            RecordPotentialEndOfSession();
            CountSession((now - foregroundStart).TotalSeconds, new Taxonomy("backgrounded", "background"));
            Track.RefreshAppLoadId(nameof(OnAppPaused), analyticsTriggered: true);
            hooks.Raise(new AppPausedEventArgs());
            // Comes last so that the records above go out too, before the system may end a paused
            // program.
            Track.SendImmediately();
        });
    }

    public override bool OnAppResumed()
    {
        if (!IsOpen(nameof(OnAppResumed)) || !state.HasStarted)
        {
            return false;
        }

        if (!isPaused)
        {
            Log<AnalyticsService>.Debug("OnAppResumed() has been called, but OnAppPaused() was not called.");
            return false;
        }

        return Do(nameof(OnAppResumed), () =>
        {
            // Both are read before Enter replaces lastStateTime, which normally still holds the
            // time of the pause.
            var (since, now) = (lastStateTime, state.UtcNow);
            foregroundStart = now;
            // Must precede RecordPotentialEndOfSession, which moves potentialEnd. It also precedes
            // RenewSession, so the count carries the id of the session that was paused.
            CountSession((now - potentialEnd).TotalSeconds, new Taxonomy("foregrounded", "warm_start"));
            // A load that the pause interrupted goes on with its own type and seconds; otherwise a
            // new one starts from zero.
            if (loadType == LoadType.None)
            {
                (loadType, loadSeconds) = (LoadType.AfterResume, 0);
            }

            loadStart = now;
            telemetry.OnAppResumed();
            // With the default 15 minutes, a pause at 10:00 and a resume at 10:20 end the session
            // at 10:00 and begin one at 10:20. A resume at 10:10 keeps the session.
            if (now - since >= Settings.NewSessionAfterInactivityTimeSpan)
            {
                RenewSession(since, isClosed: false);
            }

            isPaused = false;
            // After RenewSession, so that the stored start and id are those of the session that
            // now runs.
            RecordPotentialEndOfSession();
            Enter(GameState.ResumedApp);
            LogVisit();
            hooks.Raise(new AppResumedEventArgs());
            Track.RefreshAppLoadId(nameof(OnAppResumed), analyticsTriggered: true);
        });
    }

    public override bool OnStartInteractive(string? userData = null)
    {
        if (!IsReady(nameof(OnStartInteractive)))
        {
            return false;
        }

        // A repeated call is refused unless the last change of state was a resume, after which the
        // player becomes interactive anew.
        if (isInteractive && lastState != GameState.ResumedApp)
        {
            Log<AnalyticsService>.Info("OnStartInteractive() has been called but the application is already interactive. Last state is {0}.", lastState);
            return false;
        }

        return Do(nameof(OnStartInteractive), () =>
        {
            state.CurrentUserData = userData ?? "";
            ReportLoadTime(userData);
            var now = Enter(GameState.StartedInteractive);
            // Only the first time in a run counts as the start of play; later calls leave active
            // alone.
            if (!hasPlayed)
            {
                (hasPlayed, active) = (true, now);
            }

            isInteractive = true;
            // After hasPlayed is set, so that the visit is sent as active.
            LogVisit();
            hooks.Raise(new StartInteractiveEventArgs(state.CurrentUserData));
            Track.RefreshAppLoadId(nameof(OnStartInteractive), analyticsTriggered: true);
        });
    }

    public override bool OnFtueCompleted() => IsReady(nameof(OnFtueCompleted)) && Do(nameof(OnFtueCompleted), () =>
    {
        // The sampler decides about the count alone; the hook below is raised either way.
        if (sampler.ShouldTrack(new FtueCompletedSamplerEventArgs()))
        {
            Follow(Track.LogCount("game_actions", 1, attribute: "FTUEComplete"), "LogCount", "game_actions");
        }

        hooks.Raise(new FtueCompletedEventArgs());
    });

    /// <summary>
    /// Runs without Do, so there is no trace line for every beat, and an exception reaches the
    /// caller.
    /// </summary>
    public override bool OnHeartBeat()
    {
        if (!IsOpen(nameof(OnHeartBeat)) || !state.HasStarted)
        {
            return false;
        }

        // A window that is minimised goes on with its frames, but its session has ended, unless the player comes back.
        if (!isPaused && state.UtcNow - potentialEnd >= Settings.AutoSaveEndSessionAfterTimeSpan)
        {
            // Moves the stored end forward. A killed program thus loses about
            // AutoSaveEndSessionAfterTimeSpan, plus the gap between two beats, from its session.
            RecordPotentialEndOfSession();
        }

        telemetry.OnHeartBeat();
        if (hooks.IsHeard<HeartBeatEventArgs>())
        {
            hooks.Raise(new HeartBeatEventArgs());
        }

        return true;
    }

    public override bool DoTrackFrameTime(double frameTimeInMs)
    {
        // The comparison comes first, so the precondition is called for negative times alone.
        if (!IsReady(nameof(DoTrackFrameTime)) || (frameTimeInMs < 0 && !Preconditions.False(frameTimeInMs < 0, "Passed frame time is negative.")))
        {
            return false;
        }

        // True, because leaving out the frame is intended here and not an error.
        if (Settings.MaxFrameTimeStored == 0 || isPaused)
        {
            return true;
        }

        var (phase, userData) = (state.CurrentGamePhase, state.CurrentUserData);
        // Consent and sampling limit what is gathered for reports; the hook below hears of the
        // frame without them.
        if (IsRecording && sampler.ShouldTrackFrameTime(phase, userData))
        {
            frameTimes.Add(phase, userData, frameTimeInMs);
        }

        // Asked first, so that no event object is made for each frame when nobody listens.
        if (hooks.IsHeard<TrackFrameTimeEventArgs>())
        {
            hooks.Raise(new TrackFrameTimeEventArgs(phase, userData, frameTimeInMs));
        }

        return true;
    }

    /// <summary>
    /// Works before OnAppStarted too, as IsOpen looks at disposal alone. A refused call gives a
    /// finished task with an error, so the caller can await it as usual.
    /// </summary>
    public override Task<Result<TrackEventError>> LogEvent(TrackEventBase? trackEvent) =>
        IsOpen(nameof(LogEvent)) & Preconditions.NotNull(trackEvent, "trackEvent")
            ? Track.LogEvent(trackEvent)
            : Task.FromResult(Result<TrackEventError>.Error(
                TrackEventError.UnknownTrackEventError, "Precondition Failed.", new ErrorInfo(TrackEventDroppedCause.PreconditionFailed)));

    public override void Dispose()
    {
        if (disposed)
        {
            return;
        }

        // Set first, so that BeginRecording and LogIdentity do nothing if consent comes later. No
        // session is ended here; that is the work of OnAppShutdown, and a stored possible end
        // remains for the next start.
        disposed = true;
        lifecycle.Started -= FollowStart;
        lifecycle.Updated -= FollowFrame;
        lifecycle.Paused -= FollowPause;
        lifecycle.Stopped -= FollowStop;
        Settings.UserAcquisitionAdapter?.Unbind(hooks);
    }

    private static bool Do(string operation, Action work)
    {
        Log<AnalyticsService>.Trace("Analytics Service: {0}()", operation);
        // Nothing is rolled back: steps done before an exception keep their effect although the
        // result is false.
        try
        {
            work();
            return true;
        }
        catch (Exception exception)
        {
            Log<AnalyticsService>.Error(exception, operation + "() failed");
            return false;
        }
    }

    private void FollowStart() => OnAppStarted();

    // There are frames before the start, and after the end.
    private void FollowFrame(float seconds)
    {
        if (state.HasStarted)
        {
            // Seconds to milliseconds: 0.016 becomes 16.
            DoTrackFrameTime(seconds * 1000.0);
        }
    }

    private void FollowPause(bool paused) => _ = paused ? OnAppPaused() : OnAppResumed();

    private void FollowStop()
    {
        // A stop after OnAppShutdown was called by hand is passed over, so the session is not
        // ended twice.
        if (state.HasStarted)
        {
            OnAppShutdown();
        }
    }

    /// <summary>
    /// The message is built only after disposal, which matters because this runs for every frame.
    /// </summary>
    private bool IsOpen(string operation) =>
        !disposed || Preconditions.False(disposed, $"AnalyticsService was already disposed when calling {operation}()");

    private bool IsReady(string operation) => IsOpen(operation) & state.CheckStarted(operation);

    /// <summary>Returns the time of the change.</summary>
    private DateTime Enter(GameState now) => ((lastState, lastStateTime) = (now, state.UtcNow)).lastStateTime;

    /// <summary>Nobody waits for a call. Its failure is logged, and only what was truly taken is remembered.</summary>
    private void Follow(Task<Result> call, string operation, string? parameter, Action? onSuccess = null)
    {
        // Taken when the call is made. Consent that comes before the answer does not make it
        // count, and a shutdown before the answer does not undo it.
        var counts = IsRecording;
        call.Callback(ended =>
        {
            if (ended.IsFaulted)
            {
                Log<AnalyticsService>.Error(ended.Exception, "Task for '{0}:{1}' is faulted", operation, parameter);
            }
            else if (ended.IsCanceled)
            {
                Log<AnalyticsService>.Warn("Task for '{0}:{1}' is canceled.", operation, parameter);
            }
            else if (ended.Result.IsSuccessful && counts)
            {
                // Callers store their flag or time here, so a call without success leaves nothing
                // behind and can be made again.
                onSuccess?.Invoke();
            }
        });
    }

    private void ReportLoadTime(string? userData)
    {
        if (loadType == LoadType.None)
        {
            return;
        }

        // With 3 seconds of ColdStartLoadTime and play possible 5 seconds after the start, a cold
        // boot reports 8.
        var seconds = loadSeconds + (state.UtcNow - loadStart).TotalSeconds;
        var category = loadType switch { LoadType.ColdBoot => "cold_boot", LoadType.AfterResume => "after_resume", _ => "phase_transition" };
        if (state.LogServiceFacade is { } log)
        {
            log.LogLoadTime(state.Describe(new LogLoadTimeBuilder { Category = category, LoadTime = seconds }));
        }
        else
        {
            var taxonomy = new Taxonomy("load_time", "load_screen", "total_time", category, Settings.AppVersion);
            // A count takes whole numbers, so 7.6 is sent as 8, while the log above gets the exact
            // value.
            Follow(Track.LogCount("performance", (long)Math.Round(seconds), taxonomy, userData), "LogCount", "performance");
        }

        // Ends the load, so that it is reported once and the next pause adds nothing to it.
        loadType = LoadType.None;
    }
}
