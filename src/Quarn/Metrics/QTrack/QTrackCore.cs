/*
 * Turns the program's lifecycle calls into app load id refreshes, visit records and install
 * records. OnAppStarted has to come first: it raises the shared HasStarted flag, which Refresh
 * checks here and QTrackModule checks before it takes a record. Start and resume also log a visit
 * if there is a session, while pause, crash and the interactive calls only refresh. The install
 * follows its own path, after sign-in and under consent.
 */
using System.Globalization;
using Quarn.Core.Platform;
using Quarn.Qdk.Services.Track;

namespace Quarn.Metrics.QTrack;

/// <summary>Follows the program's life: visits, and the install.</summary>
public sealed class QTrackCore(QTrackSharedState sharedState, QTrackModule<QTrackPlayerActiveEvent> visit, QTrackModule<QTrackPlayerAuthEvent> install)
{
    private const string InstallKey = "Quarn_QDK_20_Services_Track_Install_";

    /// <summary>
    /// Goes out with the next visit; a change logs no visit by itself.
    /// </summary>
    private bool isGameActive;

    private TrackServiceBase Track => sharedState.TrackService;

    public void OnAppStarted()
    {
        // Raised before LogVisit, because the module refuses records while this is false.
        sharedState.HasStarted = true;
        Track.InitializeAppLoadId("QTrackCore.OnAppStarted", analyticsTriggered: true);
        LogVisit();
    }

    public void OnAppShutdown()
    {
        // Comes before the flag is lowered; in the other order Refresh would do nothing.
        Refresh(nameof(OnAppShutdown));
        sharedState.HasStarted = false;
    }

    public void OnAppPaused() => Refresh(nameof(OnAppPaused));

    public void OnAppResumed()
    {
        Refresh(nameof(OnAppResumed));
        LogVisit();
    }

    public void OnCrash() => Refresh(nameof(OnCrash));

    public void OnStartInteractive()
    {
        isGameActive = true;
        Refresh(nameof(OnStartInteractive));
    }

    public void OnStopInteractive()
    {
        isGameActive = false;
        Refresh(nameof(OnStopInteractive));
    }

    /// <summary>The install counts once for each network that a player of this device has signed in with.</summary>
    public void OnUserAuthenticated() => sharedState.Consent.WhenGiven(() =>
    {
        if (sharedState.ServicesCommon.Client.Session is not { } session)
        {
            return;
        }

        var client = (long)DeviceInformation.Get().ClientId;
        // A Snid that prints as 3 and client 42 give a key that ends in "Install_3_42", so a
        // second network on the same device gets a mark of its own.
        var key = string.Create(CultureInfo.InvariantCulture, $"{InstallKey}{session.Snid}_{client}");
        if (sharedState.Preferences.GetString(key).Length == 0)
        {
            install.LogEvent(new QTrackPlayerAuthEvent { Channel = session.Snid.ToString(), ClientId = client });
            sharedState.Preferences.SetString(key, "1");
            sharedState.Preferences.Save();
        }
    });

    private void Refresh(string operation)
    {
        if (sharedState.HasStarted)
        {
            Track.RefreshAppLoadId("QTrackCore." + operation, analyticsTriggered: true);
        }
    }

    private void LogVisit()
    {
        if (sharedState.ServicesCommon.Client.Session is { } session)
        {
            visit.LogEvent(new QTrackPlayerActiveEvent { Active = isGameActive, SNUId = session.Snid.ToString() });
        }
    }
}
