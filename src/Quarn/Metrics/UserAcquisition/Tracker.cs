/*
 * Puts a static front on a single UATracker, held in Current. Initialize builds the tracker and
 * starts its session, TearDown disposes it and empties Current, and only then can Initialize
 * succeed again. The calls in between go through Ask, which hands them to the tracker or, without
 * one, logs an error and returns false. Registration by name is first turned into an enum value by
 * Convert, which decides which event is sent.
 */
using System.Globalization;
using System.Runtime.CompilerServices;
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Spirefold.Engine;

namespace Quarn.Metrics.UserAcquisition;

using Parameters = IEnumerable<KeyValuePair<string, string>>;

/// <summary>What the static <see cref="Tracker"/> begins with.</summary>
public sealed record InitializationOptions(
    string QID, string GameID, TrackerEnvironment Environment, string GameBundleVersion, PreferencesBase Preferences, TrackingConsent Consent)
{
    public TrackerLogLevel LogLevel { get; init; } = TrackerLogLevel.Info;

    /// <summary>
    /// Read from the device whenever the constructor runs, even if the caller's initializer then
    /// replaces it.
    /// </summary>
    public string AndroidID { get; init; } = DeviceInformation.Get().AndroidId;
}

/// <summary>Where a player can register. The names that <see cref="Snid"/> has too mean that one.</summary>
public enum RegistrationMethod
{
    Facebook = 1,
    Twitter = 13,
    Quarn = 18,
    Email = 19,
    Google = 21,
    /// <summary>
    /// A second name for 21: once parsed, "GooglePlay" and "Google" are the same value, and the
    /// text made from it can't show which was given.
    /// </summary>
    GooglePlay = Google,
    Anonymous = 24,
    WindowsPhone = 33,
    AppleGameCenter = 36,
    GameCenter = AppleGameCenter,
    Steam = 37,
    AmazonGameCircle = 38,
    QuarnPartner = 104,
}

/// <summary>One tracker for the whole program, for programs without a container. Before <see cref="Initialize"/> each call is refused.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class Tracker
{
    /// <summary>
    /// Null means not initialized; Initialize and TearDown alone write it.
    /// </summary>
    private static readonly PerHost<UATrackerBase?> Current = new();

    public static string CurrentVersion => UATracker.CurrentVersion;

    public static bool IsInitialized => Current.Value is not null;

    /// <summary>False when there is one already.</summary>
    public static bool Initialize(InitializationOptions options, params TrackerStrategyBase[] strategies)
    {
        if (IsInitialized)
        {
            Log<UATracker>.Error("Tracker is already initialized. Please call Tracker.TearDown to initialize it again with new initialization parameters.");
            return false;
        }

        // The strategies belong to the tracker from here on: TearDown disposes them, so don't pass
        // the same ones to a later Initialize.
        var tracker = new UATracker(options.Preferences, options.Consent, strategies);
        // Set before the session starts, so that a strategy or handler that calls back into this
        // class during the start already finds the tracker.
        Current.Value = tracker;
        tracker.StartTrackingSession(new SessionStartSettings(options.QID, options.GameID, options.Environment, options.GameBundleVersion)
        {
            LogLevel = options.LogLevel,
        });
        return true;
    }

    /// <summary>
    /// Goes through Ask as well, so without a tracker it logs and returns false. Current is emptied
    /// after Dispose: calls made meanwhile still reach the old tracker, which refuses events once
    /// it is marked as disposed.
    /// </summary>
    public static bool TearDown() => Ask(static tracker =>
    {
        tracker.Dispose();
        Current.Value = null;
        return true;
    });

    public static bool OnApplicationPaused() => Ask(static tracker => tracker.OnApplicationPaused());

    public static bool OnApplicationResumed() => Ask(static tracker => tracker.OnApplicationResumed());

    public static bool OnFTUECompleted() => Ask(static tracker => tracker.OnFTUECompleted());

    public static bool OnGameUpdated() => Ask(static tracker => tracker.OnGameUpdated());

    public static bool OnLeveledUp(string level) => Ask(tracker => tracker.OnLeveledUp(level));

    public static bool OnLeveledUp(int level) => OnLeveledUp(level.ToString(CultureInfo.InvariantCulture));

    public static bool OnTutorialCompleted(string? tutorialIdentifier) => Ask(tracker => tracker.OnTutorialCompleted(tutorialIdentifier));

    public static bool OnRegistration(Snid snid) => Ask(tracker => tracker.OnRegistration(snid));

    /// <summary>With the name of a <see cref="Snid"/> or of a <see cref="RegistrationMethod"/>, letter by letter.</summary>
    public static bool OnRegistration(string? snid)
    {
        // Snid comes first, so a name that both enums have takes this path. Only a name that Snid
        // lacks goes on to RegistrationMethod.
        if (Convert<Snid>(snid) is { } network)
        {
            return OnRegistration(network);
        }

        if (Convert<RegistrationMethod>(snid) is { } method)
        {
            // Builds the same event as UATracker.OnRegistration, with the name "Registration" and
            // the method under "registrar", so strategies need not tell the two paths apart.
            return TrackCustomEvent(nameof(TrackerEvent.Registration), [KeyValuePair.Create(TrackerParameterKeys.RegistrationMethod, method.ToString())]);
        }

        Log<UATracker>.Error("{0} is not a valid social network ID. Registration will not be tracked.", snid);
        return false;
    }

    public static bool TrackPurchase(string? currencyCode, double revenue, TransactionInfo? transactionInfo = null) =>
        Ask(tracker => tracker.TrackPurchase(currencyCode, revenue, transactionInfo));

    /// <summary>
    /// The cast keeps about 15 to 17 significant digits of the decimal.
    /// </summary>
    public static bool TrackPurchase(string? currencyCode, decimal revenue, TransactionInfo? transactionInfo) =>
        TrackPurchase(currencyCode, (double)revenue, transactionInfo);

    public static bool TrackPurchase(string transactionId) => Ask(tracker => tracker.TrackPurchase(transactionId));

    public static bool TrackCustomEvent(string eventName, Parameters? parameters) => TrackCustomEvent(eventName, null, 0, null, parameters);

    public static bool TrackCustomEvent(string eventName, string? currencyCode, double revenue, TransactionInfo? transactionInfo, Parameters? parameters) =>
        Ask(tracker => tracker.TrackCustomEvent(eventName, currencyCode, revenue, transactionInfo, parameters));

    public static bool HasEventDefinition(string? eventName) => Ask(tracker => tracker.HasEventDefinition(eventName));

    /// <summary>
    /// False can mean either that there is no tracker or that the tracker itself said no; only the
    /// first is logged here. The compiler fills in operation with the name of the calling method,
    /// so the log names the public call, such as OnLeveledUp.
    /// </summary>
    private static bool Ask(Func<UATrackerBase, bool> ask, [CallerMemberName] string operation = "")
    {
        if (Current.Value is { } tracker)
        {
            return ask(tracker);
        }

        Log<UATracker>.Error("Tracker not initialized. Please call Tracker.Initialize method before {0}.", operation);
        return false;
    }

    private static T? Convert<T>(string? name)
        where T : struct, Enum
    {
        // IsDefined compares names exactly, so "Facebook" passes but "facebook" and "1" don't. It
        // has to come first: Parse alone would throw on an unknown name and would accept "1" as a
        // number.
        if (!string.IsNullOrEmpty(name) && Enum.IsDefined(typeof(T), name))
        {
            return Enum.Parse<T>(name);
        }

        Log<UATracker>.Error(
            "Conversion to {0} failed: {1}", typeof(T).Name, string.IsNullOrEmpty(name) ? "SnId is null or empty." : name + " is an invalid registration method.");
        return null;
    }
}
