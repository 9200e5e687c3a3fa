/*
 * Makes the ids that mark a load of the app and reports them with facts about the device. The
 * first request for an id creates the cold one, which then stays for the life of the object; each
 * refresh adds a warm id that becomes the current one. Both paths store the id in the preferences,
 * pass the derived server id to the service client, log events and raise a hook. They run under
 * one lock, which the same thread may enter again. The stored warm id stands for a refresh not yet
 * confirmed, and SendRefresh removes it once its events went through.
 */
using System.Globalization;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.QTrack;
using Spirefold.Engine;

namespace Quarn.Qdk.Services.Track;

public sealed class TrackAppLoadIdProvider(
    PreferencesBase prefs, ServiceClientBase serviceClient, TrackHooks trackHooks, string? appVersion, bool initializeForServer)
    : TrackAppLoadIdProviderBase
{
    private const string Prefix = "Quarn_QDK_Services_Track_";
    private const string ColdIdKey = Prefix + "cold_app_load_id";
    private const string ColdCountKey = Prefix + "cold_app_load_id_counter";
    private const string WarmIdKey = Prefix + "warm_app_load_id";
    private const string AppVersionKey = Prefix + "app_version";
    /// <summary>
    /// Holds the time of the last report and the system's name, joined by a percent sign;
    /// IsOsReportDue reads and writes it.
    /// </summary>
    private const string OsVersionKey = "qtrack_client_os_version";

    private static readonly TimeSpan OsReportInterval = TimeSpan.FromDays(7);

    // A refresh may have to initialize first, and what is sent meanwhile asks for the id.
    private readonly Lock appLoadIdLock = new();
    /// <summary>
    /// Equals the cold id until the first refresh, then the latest warm id.
    /// </summary>
    private long? currentAppLoadId;
    /// <summary>
    /// Null means that initialization has not got as far as an id. Once set, it is not replaced.
    /// </summary>
    private long? coldAppLoadId;
    /// <summary>
    /// Counts the refreshes since the cold id was made.
    /// </summary>
    private long warmAppLoadIdCounter;

    /// <summary>Begins with the first id.</summary>
    public TrackAppTransparencyProvider AppTransparencyProvider { get; } = new(prefs);

    /// <summary>
    /// Once there is an id, this returns it without entering the lock. Only the first request goes
    /// on to initialize.
    /// </summary>
    public override long? CurrentAppLoadId(TrackServiceBase trackService) =>
        currentAppLoadId ?? InitializeAppLoadId(trackService, nameof(CurrentAppLoadId), analyticsTriggered: false);

    public override long? ColdAppLoadId(TrackServiceBase trackService) =>
        coldAppLoadId ?? InitializeAppLoadId(trackService, nameof(ColdAppLoadId), analyticsTriggered: false);

    public override long? InitializeAppLoadId(TrackServiceBase trackService, string? action, bool analyticsTriggered)
    {
        lock (appLoadIdLock)
        {
            // A caller that waited at the lock while another thread initialized ends here, so the
            // cold id is made and reported once.
            if (coldAppLoadId is not null)
            {
                return coldAppLoadId;
            }

            try
            {
                Log<TrackAppLoadIdProvider>.Trace("TrackAppLoadIdProvider: InternalInitializeAppLoadId called.");
                var id = TrackUtils.GenerateAppLoadId(initializeForServer);
                (coldAppLoadId, currentAppLoadId, warmAppLoadIdCounter) = (id, id, 0);
                // Read before the new id overwrites it. On the first run nothing is stored, so the
                // new id itself is reported as the last one and the count is 1.
                var lastCold = prefs.GetLong(ColdIdKey, id);
                var count = prefs.GetLong(ColdCountKey, 0) + 1;
                prefs.SetLong(ColdIdKey, id);
                prefs.SetLong(ColdCountKey, count);
                AppTransparencyProvider.InitializeAppTransparency();
                serviceClient.SetQxAppLoadId(TrackUtils.ComputeServerLoadId(id));
                // Describe runs lazily, one fact for each turn of the loop. The preferences that
                // it changes on the way are therefore written before the Save below.
                foreach (var fact in Describe(lastCold, id, count, action, analyticsTriggered))
                {
                    trackService.LogEvent(fact.ToTrackEvent()).DiscardErrors();
                }

                // A warm id left from an earlier run would make the next refresh take it for an
                // unconfirmed one of this run.
                prefs.DeleteKey(WarmIdKey);
                prefs.Save();
                trackHooks.RaiseAppLoadIdInitialized(id);
            }
            catch (Exception exception)
            {
                Log<TrackAppLoadIdProvider>.Error(exception, "InternalInitializeAppLoadId() failed");
            }

            // Null only if the failure came before the id was assigned. After a later failure the
            // id stands, and further calls return it without repeating the steps.
            return coldAppLoadId;
        }
    }

    public override long? RefreshAppLoadId(TrackServiceBase trackService, string? action, bool analyticsTriggered)
    {
        lock (appLoadIdLock)
        {
            try
            {
                Log<TrackAppLoadIdProvider>.Trace("TrackAppLoadIdProvider: RefreshAppLoadId called.");
                // Does nothing when the cold id exists. Otherwise a refresh makes two ids, the
                // cold one here and the warm one below.
                InitializeAppLoadId(trackService, "OnRefreshAppLoadId", analyticsTriggered);

                // The last refresh was never confirmed.
                if (prefs.HasKey(WarmIdKey))
                {
                    // The value is the cold id, as in the event that SendRefresh sends. The old
                    // key need not be deleted, since the new warm id overwrites it below.
                    trackService.LogCount("warm_app_load_id", coldAppLoadId).DiscardErrors();
                }

                var warm = TrackUtils.GenerateAppLoadId(initializeForServer);
                currentAppLoadId = warm;
                serviceClient.SetQxAppLoadId(TrackUtils.ComputeServerLoadId(warm));
                // Stored before the send, because SendRefresh compares the stored id with its own
                // when the answer arrives, which may be at once.
                prefs.SetLong(WarmIdKey, warm);
                // Raised before the send, which reads it for "warm_app_load_counter": the first
                // refresh reports 1.
                warmAppLoadIdCounter++;
                // Not awaited, so the refresh returns the new id without waiting for the service
                // to answer.
                _ = SendRefresh(trackService, warm, action, analyticsTriggered);
                prefs.Save();
                trackHooks.RaiseAppLoadIdRefreshed(warm);
                return warm;
            }
            catch (Exception exception)
            {
                Log<TrackAppLoadIdProvider>.Error(exception, "RefreshAppLoadId() failed");
                return null;
            }
        }
    }

    /// <summary>
    /// The value is another id that links the loads: the previous cold id for a cold start, the
    /// present cold id for a refresh. The action goes to Kingdom when analytics triggered the load
    /// and to Phylum when not.
    /// </summary>
    private static QTrackAppLoadMetaData Cause(string counter, long? value, string? action, bool analyticsTriggered) => new(counter)
    {
        Value = value,
        Kingdom = analyticsTriggered ? action : null,
        Phylum = analyticsTriggered ? null : action,
    };

    /// <summary>
    /// The value is fixed at 1, as the fact itself is carried by the taxonomy texts.
    /// </summary>
    private static QTrackAppLoadMetaData Fact(string counter, string? kingdom, string? phylum = null) =>
        new(counter) { Value = 1, Kingdom = kingdom, Phylum = phylum };

    private static string ToText(double megabytes) => megabytes.ToString(CultureInfo.InvariantCulture);

    private async Task SendRefresh(TrackServiceBase trackService, long warm, string? action, bool analyticsTriggered)
    {
        QTrackAppLoadMetaData[] facts =
        [
            Cause("warm_app_load_id", coldAppLoadId, action, analyticsTriggered),
            new("server_load_id") { Value = TrackUtils.ComputeServerLoadId(warm) },
            new("warm_app_load_counter") { Value = warmAppLoadIdCounter },
        ];
        // The three facts are built before this wait, still under the caller's lock, so a later
        // refresh cannot change them. If the send fails, the stored warm id stays and the next
        // refresh logs the count again.
        var result = await trackService.LogEvents([.. facts.Select(static fact => fact.ToTrackEvent()!)]);
        if (!result.IsSuccessful)
        {
            return;
        }

        lock (appLoadIdLock)
        {
            // A newer refresh may have stored its own id meanwhile. If A is sent, then B, and A's
            // answer comes first, the key holds B and must stay until B is confirmed.
            if (prefs.GetLong(WarmIdKey, 0) == warm)
            {
                prefs.DeleteKey(WarmIdKey);
                prefs.Save();
            }
        }
    }

    /// <summary>The device's model, never its name: that one is its owner's.</summary>
    private IEnumerable<QTrackEvent> Describe(long lastCold, long id, long count, string? action, bool analyticsTriggered)
    {
        var device = DeviceInformation.Get();
        yield return Cause("cold_app_load_id", lastCold, action, analyticsTriggered);
        yield return new QTrackAppLoadMetaData("server_load_id") { Value = TrackUtils.ComputeServerLoadId(id) };
        yield return Fact("qdk_version", "track", PackageInfo.PackageVersion);
        yield return Fact("qdk_language", "track", "csharp");
        yield return Fact("client_build_version", appVersion);
        if (IsOsReportDue(device.OperatingSystem))
        {
            yield return Fact("client_os_version", device.OperatingSystem);
        }

        yield return Fact("client_make", device.DeviceModel);
        yield return Fact("client_model_version", device.DeviceModel);
        yield return Fact("client_network_carrier", device.CarrierName);
        yield return Fact("client_network_connection", device.ConnectionType);
        yield return new QTrackAppLoadMetaData("cold_app_load_counter") { Value = count };
        // Reports the memory only when the app version differs from the stored one, so once for
        // each change of version.
        if (!string.IsNullOrEmpty(appVersion) && prefs.GetString(AppVersionKey, "") != appVersion)
        {
            prefs.SetString(AppVersionKey, appVersion);
            yield return Fact("device_memory_capacity_bytes", ToText(device.DeviceMemoryMB));
        }

        if (IsKnown(device.TimeZone))
        {
            yield return Fact("time_zone", device.TimeZone);
        }

        if (IsKnown(device.LocaleCode))
        {
            // The locale is sent with underscores, so "en-US" becomes "en_US".
            yield return new QTrackAppLoadMetaData("locale", "device_locale")
            {
                Kingdom = device.LocaleCode.Replace('-', '_'),
                Phylum = "device_platform_lang",
            };
        }

        yield return Fact("client_memory", ToText(device.RemainingMemoryMB));
        if (!string.IsNullOrEmpty(Device.Model))
        {
            yield return Fact("client_model", Device.Model);
        }

        yield return Fact("android_id", device.AndroidId);
        yield return Fact("google_aid", device.GoogleAdvertisingId);
        yield return new QTrackPlayerDemographicsData
        {
            SourceLocation = QTrackPlayerDemographicsData.SourceLocationInternal,
            SurfaceLocation = "appLoadId-metadata",
            SourceAppId = serviceClient.Settings.QuarnAppId,
        };

        // Leaves out facts that are empty or hold the placeholder that the device gives for what
        // it cannot tell.
        bool IsKnown(string fact) => fact.Length > 0 && fact != device.UnknownValue;
    }

    /// <summary>Once a week, and when it is another system.</summary>
    private bool IsOsReportDue(string system)
    {
        // Splits at the first percent sign only, so a system name that contains one stays whole.
        // An empty or malformed entry fails the test below and counts as due.
        var parts = prefs.GetString(OsVersionKey, "").Split('%', 2);
        var now = TimeUtil.CurrentTimestamp();
        // Days counts whole days: an age of 7 days and 23 hours gives 7 and is not due, while 8
        // days is. Another system name makes it due at any age.
        if (parts.Length == 2 && parts[1] == system && StringUtil.TryParseInvariant(parts[0], out long reported)
            && TimeSpan.FromSeconds(now - reported).Days <= OsReportInterval.Days)
        {
            return false;
        }

        // Written when the report is found due, not when it is sent, so asking twice in a row
        // gives true and then false.
        prefs.SetString(OsVersionKey, string.Create(CultureInfo.InvariantCulture, $"{now}%{system}"));
        return true;
    }
}
