/*
 * Keeps the recorded session and its possible end, both in fields and in the preferences.
 * BeginRecording runs when the app has started and consent is given; it either takes up the stored
 * session or reports that one as ended and begins another. RecordPotentialEndOfSession then renews
 * the stored end on pause, resume and heartbeat. EndRecording closes the session on shutdown and
 * deletes the stored values, so that the next start does not report it again.
 */
using Quarn.Core.Util;
using Quarn.Qdk.Services.Track;
using Spirefold.Engine;

namespace Quarn.Metrics.Analytics;

// The session that is recorded. Its possible end is on the device at any time, so that the next start can report a program that was killed.
public sealed partial class AnalyticsService
{
    private const string StartKey = "previous_start_utc_timestamp";
    private const string ActiveKey = "previous_active_utc_timestamp";
    private const string EndKey = "previous_end_utc_timestamp";
    private const string SessionKey = "previous_session_id";
    private const string InstallTimeKey = "installed_utc_timestamp";
    private const string PackagesKey = "package_tracking_app_version";

    private DateTime sessionStart;
    /// <summary>
    /// Set even while nothing is recorded, because OnHeartBeat and OnAppResumed measure from it. It
    /// stands still during a pause.
    /// </summary>
    private DateTime potentialEnd;

    /// <summary>When the player could first play in this run or, until then, in the one that the session began in.</summary>
    private DateTime? active;

    /// <summary>In this run.</summary>
    private bool hasPlayed;

    /// <summary>
    /// The AppId is part of the name, so values stored under another AppId are not found.
    /// </summary>
    private string Key(string name) => $"Quarn_Metrics_Analytics_{name}_{Settings.AppId}";

    /// <summary>
    /// Zero, a negative number and a missing time all read as null; WriteTime stores null as 0 to
    /// match.
    /// </summary>
    private DateTime? ReadTime(string name) => state.Preferences.GetLong(Key(name)) is > 0 and var seconds ? TimeUtil.TimestampToDateTime(seconds) : null;

    private void WriteTime(string name, DateTime? time) =>
        state.Preferences.SetLong(Key(name), time is { } known ? TimeUtil.DateTimeToTimestamp(known) : 0);

    /// <summary>The program runs, and the player has accepted the terms.</summary>
    private void BeginRecording()
    {
        if (disposed || !state.HasStarted)
        {
            return;
        }

        Track.InitializeAppLoadId(nameof(OnAppStarted), analyticsTriggered: true);
        sessionStart = state.UtcNow;
        // Written once and then left alone, since LogInstall dates the install with it.
        if (ReadTime(InstallTimeKey) is null)
        {
            WriteTime(InstallTimeKey, sessionStart);
        }

        // Must come before RecordPotentialEndOfSession, which overwrites the stored values that
        // are read here.
        if (!ContinuesSession())
        {
            BeginSession("cold_start");
            TrackPackageVersions();
        }

        RecordPotentialEndOfSession();
    }

    /// <summary>Whether the program was only away for a moment. Otherwise the last session is reported as it ended.</summary>
    private bool ContinuesSession()
    {
        // All four are read before the next line deletes them.
        var (start, playing, end, id) = (ReadTime(StartKey), ReadTime(ActiveKey), ReadTime(EndKey), state.Preferences.GetString(Key(SessionKey)));
        ForgetPotentialEndOfSession();
        if (end is null || id.Length == 0)
        {
            return false;
        }

        // With the default 15 minutes, a session from 10:00 to 10:20 goes on if the program starts
        // at 10:30. At 10:35 it is reported with 1200 seconds, and a new one begins. Without a
        // start, EndSession reports nothing.
        if (start is null || start >= end || state.UtcNow - end >= Settings.NewSessionAfterInactivityTimeSpan)
        {
            EndSession(start, playing, end.Value, id, isClosed: false);
            return false;
        }

        (sessionStart, active, state.SessionId) = (start.Value, hasPlayed ? active : playing, id);
        // If play began in this run before consent came, active keeps that time; otherwise the
        // stored one is taken over.
        return true;
    }

    private void BeginSession(string how)
    {
        // The id must be set first, because CountSession sends it.
        state.SessionId = Guid.NewGuid().ToString();
        CountSession(1, new Taxonomy("started", how));
    }

    private void EndRecording()
    {
        if (IsRecording)
        {
            // A program that stops while paused ended its session at the pause, which potentialEnd
            // holds.
            EndSession(sessionStart, active, isPaused ? potentialEnd : state.UtcNow, state.SessionId, isClosed: true);
            ForgetPotentialEndOfSession();
            state.Preferences.Save();
        }
    }

    private void RenewSession(DateTime end, bool isClosed)
    {
        if (IsRecording)
        {
            // Uses the old start and id, so it must run before both are replaced below.
            EndSession(sessionStart, active, end, state.SessionId, isClosed);
            sessionStart = state.UtcNow;
            BeginSession("warm_start");
        }
    }

    private void EndSession(DateTime? start, DateTime? playing, DateTime end, string? id, bool isClosed)
    {
        // A clock that was set back can put the start or the first play after the end; such a
        // session is dropped. A null playing passes, as its comparison is false.
        if (start is not { } begun || begun > end || playing > end)
        {
            return;
        }

        // Whole seconds, cut off: 90.9 counts as 90.
        var seconds = (long)(end - begun).TotalSeconds;
        var how = new Taxonomy("ended", isClosed ? "cold_close" : "background");
        // Dated with the end and sent with the given id, because the report may go out at a later
        // start, when state.SessionId is no longer that session's.
        Follow(Track.LogCount("session", seconds, how, id, overrideFromTime: end), "LogCount", "session");
        Follow(Track.LogSession(begun, end, playing, new Taxonomy(state.IsOffline ? "offline" : "online"), id), "LogSession", null);
    }

    private void CountSession(double value, Taxonomy taxonomy) =>
        Follow(Track.LogCount("session", (long)value, taxonomy, state.SessionId), "LogCount", "session");

    private void RecordPotentialEndOfSession()
    {
        potentialEnd = state.UtcNow;
        if (IsRecording)
        {
            WriteTime(StartKey, sessionStart);
            WriteTime(ActiveKey, active);
            WriteTime(EndKey, potentialEnd);
            state.Preferences.SetString(Key(SessionKey), state.SessionId ?? "");
            // Saved at once, since a killed program gets no later chance.
            state.Preferences.Save();
        }
    }

    private void ForgetPotentialEndOfSession()
    {
        // Does not save by itself. EndRecording saves afterwards, and BeginRecording does so
        // through RecordPotentialEndOfSession.
        foreach (var name in (string[])[StartKey, ActiveKey, EndKey, SessionKey])
        {
            state.Preferences.DeleteKey(Key(name));
        }
    }

    /// <summary>Once for each version of the program.</summary>
    private void TrackPackageVersions()
    {
        if (state.Preferences.GetString(Key(PackagesKey)) == Settings.AppVersion)
        {
            return;
        }

        foreach (var (name, version) in SdkPackages.Versions)
        {
            Count(new Taxonomy(name, version, "csharp", "qdk"));
        }

        Count(new Taxonomy("engine_3d", typeof(Host).Assembly.GetName().Version?.ToString(), null, "3p_sdk"));
        // Remembered without waiting for the calls, unlike in LogNowAndThen, so a failed count is
        // not repeated for this version.
        state.Preferences.SetString(Key(PackagesKey), Settings.AppVersion ?? "");

        void Count(Taxonomy package) => Follow(Track.LogCount("package_version", 1, package, state.SessionId), "LogCount", "package_version");
    }
}
