/*
 * Starts the attribution service's session and sends it the program's events, each under the token
 * that the settings hold for its name. Until StartTrackingSession succeeds, TrackEvent puts events
 * into the waiting queue; a successful start sends them in order, then sends a device tracking
 * event and associates the install. Each sent event leaves a guid under its token in awaited, and
 * the service's success or failure callback takes the oldest one out to report the end. After
 * Dispose, starting and tracking are refused.
 */
using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Metrics.UserAcquisition.ExternalFacades;
using Quarn.Qdk.Services.Track;
using Spirefold.Engine;

namespace Quarn.Metrics.UserAcquisition.Adjust;

/// <summary>Tells the attribution service. What happens before its session has begun waits in memory.</summary>
public class AdjustTrackerStrategy(TrackService trackService, AdjustSettings settings, AdjustWrapperBase wrapper) : TrackerStrategyBase
{
    /// <summary>
    /// Static, so a handler can be added before a strategy exists, and it stays when one is
    /// disposed.
    /// </summary>
    private static readonly PerHost<Action<string>?> LinkHandlers = new();

    private static readonly TrackerEvent[] Required =
    [
        TrackerEvent.AppOpen, TrackerEvent.Registration, TrackerEvent.FTUEComplete, TrackerEvent.GameUpdated, TrackerEvent.Purchase, TrackerEvent.AdjustDeviceTracking,
    ];

    private static readonly TrackerEvent[] RequiredToVerify = [TrackerEvent.PurchaseFailed, TrackerEvent.PurchaseUnknown, TrackerEvent.PurchaseNotVerified];

    /// <summary>
    /// Keys that Mirror leaves out of its callback dictionary. Describe still passes them to the
    /// attribution service.
    /// </summary>
    private static readonly HashSet<string> NotMirrored =
    [
        TrackerParameterKeys.EventName, TrackerParameterKeys.GameId, TrackerParameterKeys.ClientDeviceTs, TrackerParameterKeys.AppLoadId, TrackerParameterKeys.SDKVersion,
    ];

    // The events of a token whose outcome is awaited, in order.
    private readonly Dictionary<string, Queue<string>> awaited = [];
    /// <summary>
    /// Filled by Keep while tracking is off, and emptied by StartTrackingSession.
    /// </summary>
    private readonly Queue<UAEventParams> waiting = [];
    private SceneObject? adjustObject;
    private bool disposed;

    /// <summary>A link that was clicked before the install.</summary>
    public static event Action<string> OpenDeepLinkUrl
    {
        add => LinkHandlers.Value += value;
        remove => LinkHandlers.Value -= value;
    }

    public event Action<AdjustEventSuccess?>? OnEventSuccess;

    public event Action<AdjustEventFailure?>? OnEventFailure;

    public event Action<AdjustAttribution>? OnAttributionChange;

    /// <summary>In Unix seconds, where the device knows it.</summary>
    public long? AppInstallTime { get; set; }

    private bool IsOpen => !disposed || Preconditions.False(disposed, "disposed");

    public override bool StartTrackingSession(SessionStartSettings session)
    {
        if (!IsOpen)
        {
            return false;
        }

        // Stored ahead of the checks, so a repeated call changes the QID reported with later
        // events without initializing the service again.
        TrackingSessionSettings = session;
        if (IsTrackingEnabled)
        {
            Log<AdjustTrackerStrategy>.Info("Adjust is already enabled.");
            return true;
        }

        if (string.IsNullOrEmpty(settings.AppToken))
        {
            Log<AdjustTrackerStrategy>.Error("Adjust failed to initialize: Invalid app token.");
            return false;
        }

        // Six tokens are needed, or nine with purchase verification. The missing ones are all
        // logged before the start fails.
        var missing = Required.Concat(settings.UsingPurchaseVerification ? RequiredToVerify : []).Where(e => !settings.HasEventDefinition(e.ToString())).ToList();
        if (missing.Count > 0)
        {
            missing.ForEach(static e => Log<AdjustTrackerStrategy>.Error(
                "Required event \"{0}\" has not been given a specified token in the Adjust Settings instance.", e));
            Log<AdjustTrackerStrategy>.Error("Adjust failed to initialize: Not all of the required events have had their tokens defined.");
            return false;
        }

        // Has to come before the loop, because it turns IsTrackingEnabled on. Otherwise TrackEvent
        // would put each event back into the queue that the loop is emptying.
        Initialize(session);
        while (waiting.TryDequeue(out var happened))
        {
            TrackEvent(happened);
        }

        AssociateInstall(session);
        return true;
    }

    public override bool TrackEvent(UAEventParams happened)
    {
        if (!IsOpen)
        {
            return false;
        }

        if (settings.EnableQTrackAdjustEvents)
        {
            Mirror(happened);
        }

        if (!IsTrackingEnabled)
        {
            return Keep(happened);
        }

        if (FindToken(happened.EventName) is not { } token)
        {
            Log<AdjustTrackerStrategy>.Error("TrackCustomEvent call failed, no token defined for event \"{0}\".", happened.EventName);
            return false;
        }

        // The service's answers are matched by token alone, so the guid is made here to pair this
        // start with its end.
        var info = new UATrackEventInfo(happened.EventName, TrackingSessionSettings?.QID, Guid.NewGuid().ToString());
        OnTrackEventStarted?.Invoke(this, info);
        // Two events sent under token "t" queue guids g1 and g2; the first outcome for "t" ends
        // g1, the second g2.
        if (!awaited.TryGetValue(token, out var guids))
        {
            awaited[token] = guids = [];
        }

        // Queued before the wrapper is called, so an outcome that arrives during the call finds
        // its guid.
        guids.Enqueue(info.Guid);
        wrapper.TrackEvent(Describe(token, happened));
        return true;
    }

    /// <summary>
    /// The single &amp; runs both checks, so each can report its own failure; the settings are
    /// asked just when both hold.
    /// </summary>
    public override bool HasCustomEventDefinition(string? eventName) =>
        IsOpen & Preconditions.NotNull(eventName, "eventName") && settings.HasEventDefinition(eventName!);

    /// <summary>
    /// Initialize calls this for the id that is current at the start; later changes have to be
    /// passed in. After Dispose it returns quietly, without the precondition report of IsOpen.
    /// </summary>
    public void UpdateAppLoadId(long appLoadId)
    {
        if (!disposed)
        {
            wrapper.AddSessionCallbackParameter(TrackerParameterKeys.AppLoadId, ToText(appLoadId));
        }
    }

    /// <summary>
    /// Events still waiting are dropped, since a later start is refused. The scene object is null
    /// if no session was initialized, and may already be destroyed, so both are checked. A second
    /// call does nothing.
    /// </summary>
    public override void Dispose()
    {
        if (!disposed)
        {
            disposed = true;
            IsTrackingEnabled = false;
            if (adjustObject is { IsDestroyed: false })
            {
                adjustObject.Destroy();
            }
        }
    }

    private static string ToText(long number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// An event with transaction "T1" and parameter a=1 gives three pairs, in this order: event
    /// name, transaction id, a. A transaction without an id still adds its pair, with empty text;
    /// no transaction adds none.
    /// </summary>
    private static AdjustEvent Describe(string token, UAEventParams happened)
    {
        List<KeyValuePair<string, string>> parameters = [KeyValuePair.Create(TrackerParameterKeys.EventName, happened.EventName)];
        if (happened.TransactionInfo is { } transaction)
        {
            parameters.Add(KeyValuePair.Create(TrackerParameterKeys.TransactionId, transaction.TransactionId ?? ""));
        }

        parameters.AddRange(happened.Parameters ?? []);
        return HasRevenue(happened) ? new AdjustEvent(token, parameters, happened.Revenue, happened.CurrencyCode) : new AdjustEvent(token, parameters);
    }

    /// <summary>
    /// A negative amount counts too, but no amount counts without a currency: 4.99 with no code is
    /// sent as a plain event.
    /// </summary>
    private static bool HasRevenue(UAEventParams happened) => happened.Revenue != 0 && !string.IsNullOrEmpty(happened.CurrencyCode);

    private static void OpenLink(string? url)
    {
        if (!string.IsNullOrEmpty(url))
        {
            LinkHandlers.Value?.Invoke(url);
        }
    }

    /// <summary>
    /// The device tracking event travels under a name of its own, while its token is stored under
    /// the enum member's name, so the name is translated before the lookup.
    /// </summary>
    private string? FindToken(string eventName) =>
        settings.GetEventToken(eventName == TrackerParameterKeys.AdjustDeviceTrackingEventName ? nameof(TrackerEvent.AdjustDeviceTracking) : eventName);

    private bool Keep(UAEventParams happened)
    {
        // Tested before the event is added: with a limit of 500, a count of 500 still passes and
        // the queue grows to 501. After that the newest event is refused and the older ones stay.
        if (waiting.Count > settings.MaxEventQueueSize)
        {
            Log<AdjustTrackerStrategy>.Error(
                "Failed to queue up event {0} because we hit the max number of events to keep in memory. Please change your AdjustSettings to store more.",
                happened.EventName);
            return false;
        }

        waiting.Enqueue(happened);
        return true;
    }

    private void Initialize(SessionStartSettings session)
    {
        adjustObject = wrapper.CreateAdjustSceneObject();
        var config = new AdjustConfig(settings.AppToken!, session.Environment)
        {
            LogLevel = session.LogLevel,
            EventBufferingEnabled = settings.EventBufferingEnabled,
            SendInBackground = settings.SendInBackground,
            AllowAdServicesInfoReading = settings.AllowAdServicesInfoReading,
            IsSkAdNetworkHandlingOff = settings.DisableAdjustSkAdNetwork,
            EventSuccess = OnSuccess,
            EventFailure = OnFailure,
            AttributionChanged = OnAttribution,
            DeferredDeeplink = OpenLink,
        };
        // The parts 1, 2, 3, 4, 0 fail this test, as does a list of any other length. The secret
        // is then left unset and a warning logged, but the start goes on.
        if (settings.AppSecret is { Count: 5 } secret && secret.All(static part => part > 0))
        {
            config.AppSecret = secret;
        }
        else
        {
            Log<AdjustTrackerStrategy>.Warn(
                "Setting up Adjust in the UA SDK without an app secret is deprecated. "
                + "Not having this means your game may not securely transmit correct install data.");
        }

        // Both parameters are added before wrapper.Initialize, so they are in place when the
        // session begins.
        wrapper.AddSessionCallbackParameter(TrackerParameterKeys.QID, session.QID ?? "");
        UpdateAppLoadId(trackService.CurrentAppLoadId);
        wrapper.Initialize(config);
        wrapper.SetEnabled(true);
        // Set last, when the wrapper has been initialized, because from here on TrackEvent sends
        // instead of queueing.
        IsTrackingEnabled = true;
    }

    private void OnAttribution(AdjustAttribution attribution)
    {
        OnAttributionChange?.Invoke(attribution);
        AdjustTracker.Tell(attribution);
    }

    private void OnSuccess(AdjustEventSuccess? success)
    {
        // This strategy's subscribers hear first, then those of OnTrackEventEnded, and the static
        // ones of AdjustTracker last. OnFailure keeps the same order.
        OnEventSuccess?.Invoke(success);
        End(success?.EventToken ?? "", success?.Message ?? "", isSuccess: true);
        AdjustTracker.Tell(success);
    }

    private void OnFailure(AdjustEventFailure? failure)
    {
        var (token, message) = (failure?.EventToken ?? "", failure?.Message ?? "");
        // Decides just the level of the log line, by a case-sensitive search. A refused repeat is
        // still raised as a failure and ended with isSuccess false.
        if (message.Contains("unique", StringComparison.Ordinal))
        {
            Log<AdjustTrackerStrategy>.Info("Tracking for event \"{0}\" failed because it is unique and has already been tracked.", token);
        }
        else
        {
            Log<AdjustTrackerStrategy>.Warn("Tracking for event with token \"{0}\" failed: {1}", token, message);
        }

        OnEventFailure?.Invoke(failure);
        End(token, message, isSuccess: false);
        AdjustTracker.Tell(failure);
    }

    /// <summary>Outcomes come in the order of the events that share a token.</summary>
    private void End(string token, string message, bool isSuccess)
    {
        if (!awaited.TryGetValue(token, out var guids))
        {
            Log<AdjustTrackerStrategy>.Info("No event could be found for the eventToken {0} in the eventToken dictionary.", token);
            return;
        }

        // The queue holds at least one guid here: TrackEvent adds one as soon as it creates a
        // queue, and the queue is removed below when its last guid leaves.
        var guid = guids.Dequeue();
        if (guids.Count == 0)
        {
            awaited.Remove(token);
        }

        // The name is null, as the callback brings just the token; a listener pairs this with the
        // start by the guid.
        OnTrackEventEnded?.Invoke(this, new UATrackEventInfo(null, TrackingSessionSettings?.QID, guid, isSuccess, message));
    }

    /// <summary>Tells the tracking service by which id the attribution service knows this device, as soon as it has answered.</summary>
    private void AssociateInstall(SessionStartSettings session)
    {
        var device = DeviceInformation.Get();
        // Takes the first id that the device knows. With an unknown advertising id and Android id
        // "x", the result is "x" with kind "aid"; the device's unique identifier is the last
        // resort and isn't checked.
        var (id, kind) = device.GoogleAdvertisingId != device.UnknownValue ? (device.GoogleAdvertisingId, "gpsadid")
            : device.AndroidId != device.UnknownValue ? (device.AndroidId, "aid")
            : (device.DeviceUniqueIdentifier, "duid");
        // Subscribed before the event is sent, so an answer that comes during the call isn't
        // missed.
        OnEventSuccess += Associate;
        TrackEvent(new UAEventParams(
            TrackerParameterKeys.AdjustDeviceTrackingEventName, Parameters: [KeyValuePair.Create(TrackerParameterKeys.ClientDeviceTs, ToText(TimeUtil.CurrentTimestamp()))]));

        void Associate(AdjustEventSuccess? success)
        {
            // Removes itself first, so the association is logged once, on the first success to
            // arrive, whichever event it belongs to.
            OnEventSuccess -= Associate;
            var taxonomy = new Taxonomy(device.OperatingSystem, device.Platform.ToString(), device.DeviceModel, kind, session.GameBundleVersion);
            trackService.LogAssociate(TrackerParameterKeys.AdjustDeviceTrackingEventName, id, taxonomy, success?.Adid);
        }
    }

    /// <summary>
    /// Splits an event into as many as three records: its token, its revenue if it has any, and its
    /// transaction id and parameters if there are any.
    /// </summary>
    private void Mirror(UAEventParams happened)
    {
        if (FindToken(happened.EventName) is not { } token)
        {
            Log<AdjustTrackerStrategy>.Error("QTrackAdjustEvents call failed, no token defined for event \"{0}\".", happened.EventName);
            return;
        }

        // The install time is read once, so the records of this event agree on it.
        var (name, installed) = (happened.EventName, AppInstallTime);
        trackService.LogEvent(new QTrackAdjustEventToken { AdjustEventName = name, AdjustEventToken = token, AppInstallTs = installed });
        if (HasRevenue(happened))
        {
            trackService.LogEvent(new QTrackAdjustEventRevenue
            {
                AdjustEventName = name, CurrencyCode = happened.CurrencyCode, RevenueAmount = happened.Revenue, AppInstallTs = installed,
            });
        }

        var transaction = happened.TransactionInfo?.TransactionId;
        // DistinctBy keeps the first value of a repeated key, so a=1 followed by a=2 gives a=1.
        // Without it ToDictionary would throw on the second.
        var own = (happened.Parameters ?? []).Where(static p => !NotMirrored.Contains(p.Key)).DistinctBy(static p => p.Key).ToDictionary(static p => p.Key, static p => (object?)p.Value);
        // Either half is enough for a record, and the absent half is sent as null.
        if (transaction is not null || own.Count > 0)
        {
            trackService.LogEvent(new QTrackAdjustEventCallbackParameter
            {
                AdjustEventName = name,
                CallbackKey = transaction is null ? null : TrackerParameterKeys.TransactionId,
                CallbackValue = transaction,
                CallbackDictionary = own.Count > 0 ? Json.Serialize(own) : null,
                AppInstallTs = installed,
            });
        }
    }
}
