/*
 * Turns the calls of UATrackerBase into UAEventParams and hands them to a fixed set of strategies.
 * StartTrackingSession comes first: it connects the strategies' events to this tracker's own,
 * starts them, reports the opening and compares the bundle version with the stored one. Event
 * calls then meet in Track, which checks disposal, name and consent in that order before it asks
 * the strategies. Dispose undoes the connections and disposes the strategies, after which calls
 * that test IsOpen are refused.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Metrics.UserAcquisition;

using Parameters = IEnumerable<KeyValuePair<string, string>>;

/// <summary>Passes each event to all strategies, but only after the player has accepted the terms: earlier ones are dropped.</summary>
public sealed class UATracker(PreferencesBase preferences, TrackingConsent consent, IEnumerable<TrackerStrategyBase> strategies) : UATrackerBase
{
    public const string CurrentVersion = "2.13.1";

    /// <summary>
    /// Changing this key loses sight of the stored version, so the next start would look like a
    /// first one.
    /// </summary>
    private const string BundleVersionKey = "UASDK_BundleVersion";

    /// <summary>
    /// A copy, so the caller's sequence is run through once and later changes to it have no effect.
    /// In the methods this field hides the parameter of the same name.
    /// </summary>
    private readonly TrackerStrategyBase[] strategies = [.. strategies];
    private bool disposed;

    public override event EventHandler<UATrackEventInfo>? UATrackEventStarted;

    public override event EventHandler<UATrackEventInfo>? UATrackEventEnded;

    /// <summary>
    /// The precondition is evaluated only after disposal, and then it fails.
    /// </summary>
    private bool IsOpen => !disposed || Preconditions.False(disposed, "disposed");

    /// <summary>
    /// Call it once: a second run would add the relays again, and subscribers would hear of each
    /// event twice.
    /// </summary>
    public override void StartTrackingSession(SessionStartSettings settings)
    {
        // The single | runs both checks even if the first fails. An empty version passes here and
        // is dealt with in CheckGameUpdated.
        if (!IsOpen | !Preconditions.NotNull(settings.GameBundleVersion, "settings and settings.GameBundleVersion cannot be null."))
        {
            return;
        }

        foreach (var strategy in strategies)
        {
            // Connected before the start, so that events raised while the strategy starts are
            // relayed too.
            strategy.OnTrackEventStarted += RelayStart;
            strategy.OnTrackEventEnded += RelayEnd;
            strategy.StartTrackingSession(settings);
        }

        TrackAppOpen();
        CheckGameUpdated(settings.GameBundleVersion!);
    }

    public override bool OnApplicationPaused()
    {
        if (!IsOpen)
        {
            return false;
        }

        Array.ForEach(strategies, static strategy => strategy.OnApplicationPaused());
        return true;
    }

    public override bool OnApplicationResumed()
    {
        if (!IsOpen)
        {
            return false;
        }

        Array.ForEach(strategies, static strategy => strategy.OnApplicationResumed());
        // A resume counts as an opening as well, reported after the strategies have been resumed.
        TrackAppOpen();
        return true;
    }

    public override bool OnFTUECompleted() => Track(TrackerEvent.FTUEComplete);

    public override bool OnRegistration(Snid snid) => Track(TrackerEvent.Registration, TrackerParameterKeys.RegistrationMethod, snid.ToString());

    public override bool OnLeveledUp(string level) => Track(TrackerEvent.LeveledUp, TrackerParameterKeys.NewLevel, level);

    public override bool OnGameUpdated() => Track(TrackerEvent.GameUpdated);

    public override bool OnTutorialCompleted(string? tutorialIdentifier) =>
        Track(TrackerEvent.TutorialComplete, TrackerParameterKeys.TutorialIdentifier, tutorialIdentifier ?? "");

    /// <summary>
    /// Both checks run because of &amp;, and the event is sent only if both hold. Only a revenue of
    /// exactly 0 is refused; a negative one passes.
    /// </summary>
    public override bool TrackPurchase(string? currencyCode, double revenue, TransactionInfo? transactionInfo) =>
        IsOpen & Preconditions.NotNullOrEmpty(currencyCode, "currencyCode") & Preconditions.True(revenue != 0, "revenue != 0.0")
        && Track(new UAEventParams(nameof(TrackerEvent.Purchase), currencyCode, revenue, transactionInfo));

    /// <summary>
    /// Leaves revenue at 0 and the currency null, and so doesn't go through the checks of the other
    /// overload.
    /// </summary>
    public override bool TrackPurchase(string transactionId) =>
        Track(new UAEventParams(nameof(TrackerEvent.Purchase), TransactionInfo: new TransactionInfo(transactionId, null, "")));

    public override bool TrackCustomEvent(string eventName, string? currencyCode, double revenue, TransactionInfo? transactionInfo, Parameters? parameters) =>
        Track(new UAEventParams(eventName, currencyCode, revenue, transactionInfo, parameters));

    /// <summary>
    /// True only if each strategy knows the name; the search stops at the first that doesn't. With
    /// no strategies it is true.
    /// </summary>
    public override bool HasEventDefinition(string? eventName) =>
        IsOpen & Preconditions.NotNullOrEmpty(eventName, "eventName") && Array.TrueForAll(strategies, strategy => strategy.HasCustomEventDefinition(eventName));

    /// <summary>
    /// Only the strategies are told. The tracker itself keeps no flag, so Track goes on calling
    /// them.
    /// </summary>
    public override void Disable() => Array.ForEach(strategies, static strategy => strategy.Disable());

    public override void Dispose()
    {
        if (disposed)
        {
            return;
        }

        // Set first, so that a strategy calling back while it is disposed is refused, and a second
        // Dispose does nothing.
        disposed = true;
        foreach (var strategy in strategies)
        {
            strategy.OnTrackEventStarted -= RelayStart;
            strategy.OnTrackEventEnded -= RelayEnd;
            strategy.Dispose();
        }
    }

    private bool Track(TrackerEvent happened, string? key = null, string value = "") =>
        Track(new UAEventParams(happened.ToString(), Parameters: key is null ? null : [KeyValuePair.Create(key, value)]));

    /// <summary>Each strategy hears of it, whatever the others say.</summary>
    private bool Track(UAEventParams happened)
    {
        if (!IsOpen)
        {
            return false;
        }

        if (string.IsNullOrEmpty(happened.EventName))
        {
            Log<UATracker>.Error("TrackCustomEvent call failed. Please provide a valid event name.");
            return false;
        }

        // Read anew for each event, so consent takes effect from the next one on. A dropped event
        // counts as success and is not kept for later.
        if (!consent.IsGiven)
        {
            return true;
        }

        // Needs & rather than a short-circuiting operator. If three strategies answer true, false
        // and true, all three are called and the result is false; with no strategies it is true.
        var isTracked = strategies.Aggregate(true, (all, strategy) => strategy.TrackEvent(happened) & all);
        Log<UATracker>.Trace("Tracking of {0}: {1}.", happened.EventName, isTracked);
        return isTracked;
    }

    private void TrackAppOpen() => Track(TrackerEvent.AppOpen, TrackerParameterKeys.SDKVersion, CurrentVersion);

    private void CheckGameUpdated(string version)
    {
        if (version.Length == 0)
        {
            Log<UATracker>.Warn(
                "GameBundleVersion is not specified in the sessionStartSettings. A manual game updated tracking implementation will be necessary.");
            return;
        }

        var former = preferences.GetString(BundleVersionKey);
        if (former == version)
        {
            return;
        }

        // An empty former version means a first start, which is no update. With "1.0" stored and
        // "1.1" running, GameUpdated is sent and "1.1" stored; a step back to an older version
        // counts in the same way.
        if (former.Length > 0)
        {
            OnGameUpdated();
        }

        preferences.SetString(BundleVersionKey, version);
        preferences.Save();
    }

    /// <summary>
    /// Passes on the strategy's sender, so subscribers don't get this tracker as the sender.
    /// </summary>
    private void RelayStart(object? sender, UATrackEventInfo info) => UATrackEventStarted?.Invoke(sender, info);

    private void RelayEnd(object? sender, UATrackEventInfo info) => UATrackEventEnded?.Invoke(sender, info);
}
