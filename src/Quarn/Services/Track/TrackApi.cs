/*
 * Lists the kinds of tracking call and finds them by name. One array of type names is the source
 * of it all: the index gives the id, the name gives the operation, and the static properties pick
 * their entries by index. Static initializers run from top to bottom, so the array must stay above
 * the dictionary and the properties that read it. A new name belongs at the end, since one put in
 * the middle would shift the ids and properties after it.
 */
namespace Quarn.Qdk.Services.Track;

/// <summary>A kind of tracking call.</summary>
public sealed class TrackApi
{
    // The place is the id.
    private static readonly TrackApi[] All =
    [
        .. new[]
        {
            "unknown", "appFriend", "associate", "auth", "count", "countDetail", "demographic", "economy", "encryptAssociate", "goodsPurchase",
            "goodsUse", "install", "installSendKey", "language", "level", "message", "messageClick", "messageClickSendKey", "messageSendKey",
            "milestone", "numFriends", "payment", "perf", "preInstall", "preinstallSendkey", "session", "social", "socialNetworkTransition",
            "uninstall", "userAgent", "versionTracker", "visit", "visitSendKey",
        }.Select(static (type, id) => new TrackApi((short)id, type)),
    ];

    /// <summary>
    /// Compares with case, and a name listed twice would throw here and make the whole type
    /// unusable.
    /// </summary>
    private static readonly Dictionary<string, TrackApi> ByType = All.ToDictionary(static api => api.TrackType);

    /// <summary>
    /// Raises only the first letter and puts "Log" before it: "countDetail" at index 5 gets the id
    /// 5 and the operation "LogCountDetail". The name must not be empty, because its first
    /// character is read.
    /// </summary>
    private TrackApi(short id, string trackType) =>
        (Id, TrackType, Operation) = (id, trackType, $"Log{char.ToUpperInvariant(trackType[0])}{trackType[1..]}");

    public static TrackApi Unknown { get; } = All[0];

    public static TrackApi LogAppFriend { get; } = All[1];

    public static TrackApi LogAssociate { get; } = All[2];

    public static TrackApi LogAuth { get; } = All[3];

    public static TrackApi LogCount { get; } = All[4];

    public static TrackApi LogCountDetail { get; } = All[5];

    public static TrackApi LogDemographic { get; } = All[6];

    public static TrackApi LogEconomy { get; } = All[7];

    public static TrackApi LogEncryptAssociate { get; } = All[8];

    public static TrackApi LogGoodsPurchase { get; } = All[9];

    public static TrackApi LogGoodsUse { get; } = All[10];

    public static TrackApi LogInstall { get; } = All[11];

    public static TrackApi LogInstallSendKey { get; } = All[12];

    public static TrackApi LogLanguage { get; } = All[13];

    public static TrackApi LogLevel { get; } = All[14];

    public static TrackApi LogMessage { get; } = All[15];

    public static TrackApi LogMessageClick { get; } = All[16];

    public static TrackApi LogMessageClickSendKey { get; } = All[17];

    public static TrackApi LogMessageSendKey { get; } = All[18];

    public static TrackApi LogMilestone { get; } = All[19];

    public static TrackApi LogNumFriends { get; } = All[20];

    public static TrackApi LogPayment { get; } = All[21];

    public static TrackApi LogPerf { get; } = All[22];

    public static TrackApi LogPreInstall { get; } = All[23];

    /// <summary>
    /// The type is spelled "preinstallSendkey", with a small k unlike the other send key types, and
    /// lookups by name need exactly that.
    /// </summary>
    public static TrackApi LogPreinstallSendkey { get; } = All[24];

    public static TrackApi LogSession { get; } = All[25];

    public static TrackApi LogSocial { get; } = All[26];

    public static TrackApi LogSocialNetworkTransition { get; } = All[27];

    public static TrackApi LogUninstall { get; } = All[28];

    public static TrackApi LogUserAgent { get; } = All[29];

    public static TrackApi LogVersionTracker { get; } = All[30];

    public static TrackApi LogVisit { get; } = All[31];

    public static TrackApi LogVisitSendKey { get; } = All[32];

    /// <summary>In the order of their ids.</summary>
    public static IReadOnlyList<TrackApi> TrackApis => All;

    /// <summary>
    /// Taken from the index in the list, so it changes if the list is reordered.
    /// </summary>
    public short Id { get; }

    /// <summary>The name that the tracking service knows.</summary>
    public string TrackType { get; }

    /// <summary>The operation of <see cref="TrackServiceBase"/>.</summary>
    internal string Operation { get; }

    /// <summary>
    /// A null or unlisted name gives Unknown and does not throw.
    /// </summary>
    public static TrackApi TrackApiByType(string? trackType) => ByType.GetValueOrDefault(trackType ?? "", Unknown);
}
