/*
 * Reports who has signed in and what device the program runs on, once the player has accepted the
 * terms. OnUserAuthenticated keeps the Snid and hands LogIdentity to the consent object, and
 * LogIdentity sends the records through Follow. Repeats are held back in three ways: a stored flag
 * for the install, stored times in LogNowAndThen, and lastVisit in memory for visits. The app must
 * have started first, since LogIdentity does nothing without HasStarted.
 */
using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;

namespace Quarn.Metrics.Analytics;

// Who plays, and on what. The device's name stays out: its owner chose it.
public sealed partial class AnalyticsService
{
    private const string InstalledKey = "installed";

    private Snid? authenticatedSnid;
    /// <summary>
    /// Kept in memory, so a new service object begins with null and logs its first visit without
    /// waiting.
    /// </summary>
    private DateTime? lastVisit;

    /// <summary>
    /// The single &amp; runs both checks, so a call that is both too early and repeated fails both.
    /// The Snid is set before anything else, so a second call is refused even if a later step
    /// threw.
    /// </summary>
    public override bool OnUserAuthenticated(Snid snid) =>
        IsReady(nameof(OnUserAuthenticated)) & Preconditions.False(authenticatedSnid is not null, "OnUserAuthenticated() has been called twice.")
        && Do(nameof(OnUserAuthenticated), () =>
        {
            authenticatedSnid = snid;
            state.Consent.WhenGiven(LogIdentity);
            hooks.Raise(new UserAuthenticatedEventArgs(snid));
        });

    private static string ToText(TriState answer, string no, string yes) => answer switch
    {
        TriState.False => no,
        TriState.True => yes,
        _ => "unknown",
    };

    private void LogIdentity()
    {
        // Checked again here because consent can come long after OnUserAuthenticated, when the
        // service may be shut down or disposed.
        if (disposed || !state.HasStarted)
        {
            return;
        }

        LogInstall();
        LogVisit();
        LogNowAndThen("language_utc_timestamp", Settings.BetweenLanguageLogTimeSpan, "LogLanguage", () =>
            Track.LogLanguage(device.LocaleCode, taxonomy: new Taxonomy("os_locale"), isChanged: false));
        LogNowAndThen("demographic", Settings.BetweenDemographicLogTimeSpan, "Demographic", LogDemographic);
        Follow(
            Track.LogCount("sku", 1, new Taxonomy(Settings.AppVersion, device.OperatingSystem, device.DeviceModel, device.CarrierName, device.ConnectionType), SessionId),
            "LogCount",
            "sku");
        LogNowAndThen("notification", Settings.BetweenNotificationLogTimeSpan, "LogCount", () => Track.LogCount("notification", 1, new Taxonomy(
            "game",
            "push_notif",
            "all",
            ToText(device.AreRemoteNotificationsEnabled, "disabled", "enabled"),
            ToText(device.AreNotificationsDisplayed, "hidden", "displayed")), SessionId));
        LogDevice();
    }

    private void LogInstall()
    {
        if (Settings.WasAlreadyInstalled || state.Preferences.GetInt(Key(InstalledKey)) != 0)
        {
            return;
        }

        // The Snid's text serves as the channel here and in LogVisit.
        var channel = authenticatedSnid.ToString();
        // The install is dated with the time that BeginRecording stored at the first recorded
        // start. The flag is written on success, so a failed call is made again after the next
        // authentication.
        Follow(
            Track.LogInstall(channel, null, null, overrideFromTime: ReadTime(InstallTimeKey)),
            "LogInstall",
            channel,
            () => state.Preferences.SetInt(Key(InstalledKey), 1));
    }

    /// <summary>Twice a day at most.</summary>
    private void LogVisit()
    {
        // A comparison with a null lastVisit is false, so the negation lets the first visit
        // through. With 12 hours between visits, one logged at 08:00 blocks another until 20:00.
        if (IsRecording && !(state.UtcNow - lastVisit < Settings.BetweenVisitLogTimeSpan))
        {
            var channel = authenticatedSnid.ToString();
            Follow(Track.LogVisit(isActive: hasPlayed, channel: channel), "LogVisit", channel);
            // Set without waiting for the result, so a failed visit is not repeated before the
            // interval is over.
            lastVisit = state.UtcNow;
        }
    }

    /// <summary>A failed call is made again at the next start.</summary>
    private void LogNowAndThen(string key, TimeSpan interval, string operation, Func<Task<Result>> log)
    {
        // Taken before the call, so the interval counts from the request and not from the answer.
        // A key with no stored time reads as null and passes the test below.
        var now = state.UtcNow;
        if (!(now - ReadTime(key) < interval))
        {
            Follow(log(), operation, key, () => WriteTime(key, now));
        }
    }

    private Task<Result> LogDemographic()
    {
        var player = Settings.Demographic;
        // Most arguments are strings passed by position, so two that are swapped would still
        // compile.
        return Track.LogDemographic(
            player.Age,
            player.FirstName,
            player.LastName,
            player.UserName,
            TrackEnums.StringToGender(player.Gender),
            player.Email,
            player.Locale,
            player.Timezone,
            player.AgeMax,
            player.AgeMin,
            player.Birthdate,
            player.City,
            player.State,
            player.Country,
            player.Zipcode,
            player.Ip,
            player.IpCountry,
            player.Phone,
            player.PictureURL,
            player.EmailStatus,
            player.Education);
    }

    private void LogDevice()
    {
        const string Identifier = "unique_device_identifier";
        // The answer is turned round: tracking that is not enabled gives "true", for limited.
        var isLimited = ToText(device.IsAdTrackingEnabled, "true", "false");
        foreach (var (kind, id) in ((string, string)[])[("Android_id", device.AndroidId), ("Google_aid", device.GoogleAdvertisingId)])
        {
            var taxonomy = new Taxonomy(isLimited, PackageInfo.PackageVersion, Settings.Environment.ToString(), kind, "Client");
            Follow(Track.LogAssociate(Identifier, id, taxonomy), "LogAssociate", Identifier);
        }

        // The invariant culture keeps the digits alike on every device, as in 1920*1080.
        var size = string.Create(CultureInfo.InvariantCulture, $"{device.ScreenWidth}*{device.ScreenHeight}");
        // The cast cuts off the fraction: 420.6 becomes 420.
        var density = ((int)device.ScreenDpi).ToString(CultureInfo.InvariantCulture);
        Follow(Track.LogAssociate("screen_details", "", new Taxonomy(null, null, size, density)), "LogAssociate", "screen_details");
        // Sends the model, despite the counter's name.
        Follow(Track.LogCount("device_name", 1, new Taxonomy(null, Genus: device.DeviceModel), SessionId), "LogCount", "device_name");
    }
}
