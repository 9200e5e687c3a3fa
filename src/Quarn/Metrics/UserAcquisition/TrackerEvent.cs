/*
 * Holds the shared vocabulary of the trackers. UATracker turns TrackerEvent members into event
 * names by their text, so renaming one changes what strategies receive, while the numbers play no
 * part in that.
 */
namespace Quarn.Metrics.UserAcquisition;

/// <summary>The names by which a strategy knows its tokens. Those below 0 need none.</summary>
public enum TrackerEvent
{
    TutorialComplete = -1000,
    LeveledUp = -999,
    AppOpen = 1,
    Registration = 2,
    FTUEComplete = 3,
    GameUpdated = 4,
    Purchase = 5,
    PurchaseFailed = 6,
    PurchaseUnknown = 7,
    PurchaseNotVerified = 8,
    AdjustDeviceTracking = 9,
}

/// <summary>
/// Counts up from 1 to 6, so a member inserted in the middle shifts the later ones.
/// </summary>
public enum TrackerLogLevel
{
    Verbose = 1,
    Debug,
    Info,
    Warning,
    Error,
    Assert,
}

public enum TrackerEnvironment
{
    Sandbox,
    Production,
}

/// <summary>
/// Constants are compiled into the callers: another assembly sees a changed key only once it is
/// rebuilt.
/// </summary>
public static class TrackerParameterKeys
{
    public const string AdjustDeviceTrackingEventName = "adjust_device_tracking";
    public const string SDKVersion = "UASDKVersion";
    public const string RegistrationMethod = "registrar";
    public const string EventName = "event_name";
    public const string QID = "QID";
    public const string AppLoadId = "AppLoadID";
    public const string NewLevel = "newLevel";
    public const string TutorialIdentifier = "tutorialIdentifier";
    public const string ClientDeviceTs = "client_device_ts";
    public const string TransactionId = "transaction_id";
    public const string GameId = "game_id";
}
