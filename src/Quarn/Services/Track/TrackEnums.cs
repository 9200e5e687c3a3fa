/*
 * Defines the fixed value sets that tracking calls use and turns them into the texts sent to the
 * tracking service. Each StringValue overload casts its enum value to an int and passes it to Find
 * with the matching name array, so the order of the enum members and the order of the names must
 * agree. StringToGender goes the other way, for gender alone.
 */
using Quarn.Core.ErrorHandling;

namespace Quarn.Qdk.Services.Track;

/// <summary>
/// The position of a member is its index in PerfMetrics: Transition is 4 and yields "transition". A
/// member put in the middle shifts those after it, so its name must go into the array at the same
/// place.
/// </summary>
public enum PerfMetric
{
    Api,
    Fps,
    Bandwidth,
    MemUsage,
    Transition,
    Request,
    Load,
    Error,
    Timing,
}

public enum NumFriendsMetric
{
    NumNeighbor,
    NumSnFriends,
    NumFriendsWithApp,
    NumNonFriendNeighbors,
}

public enum AppFriendAction
{
    Add,
    Remove,
}

public enum Gender
{
    Male,
    Female,
    Unknown,
}

public enum GoodsType
{
    Consumable,
    Durable,
}

public enum GoodsSubtype
{
    Perpetual,
    Null,
}

/// <summary>Who took a payment.</summary>
public enum Provider
{
    Android,
    Att,
    FbCredits,
    GameCard,
    GlobalCollect,
    Itunes,
    Offerpal,
    Paymentech,
    PaypalEco,
    Sprint,
    Tmobile,
}

/// <summary>The names by which the tracking service knows the values above.</summary>
public static class TrackEnums
{
    private static readonly string[] Genders = ["male", "female", "unknown"];
    private static readonly string[] FriendMetrics = ["num_neighbor", "num_sn_friends", "num_friends_with_app", "num_non_friend_neighbors"];
    private static readonly string[] FriendActions = ["add", "remove"];
    private static readonly string[] PerfMetrics =
        ["api", "fps", "bandwidth", "mem_usage", "transition", "request", "load", "error", "timing"];

    /// <summary>
    /// Parallel to Provider: FbCredits is 2 and so gives "fb_credits".
    /// </summary>
    private static readonly string[] Providers =
    [
        "android", "att", "fb_credits", "game_card", "global_collect", "itunes", "offerpal", "paymentech", "paypal_eco", "sprint", "tmobile",
    ];

    private static readonly string[] GoodsTypes = ["consumable", "durable"];
    private static readonly string[] GoodsSubtypes = ["perpetual", "null"];

    public static string StringValue(Gender gender) => Find(Genders, (int)gender, "gender not defined: {0}");

    public static string StringValue(NumFriendsMetric metric) => Find(FriendMetrics, (int)metric, "num friends metric not defined: {0}");

    public static string StringValue(AppFriendAction action) => Find(FriendActions, (int)action, "app friend action not defined: {0}");

    public static string StringValue(PerfMetric metric) => Find(PerfMetrics, (int)metric, "perf metric not defined: {0}");

    public static string StringValue(Provider provider) => Find(Providers, (int)provider, "provider not defined: {0}");

    public static string StringValue(GoodsType type) => Find(GoodsTypes, (int)type, "goods type not defined: {0}");

    public static string StringValue(GoodsSubtype subtype) => Find(GoodsSubtypes, (int)subtype, "goods subtype not defined: {0}");

    /// <summary>
    /// Letter case is ignored, so "MALE" gives Male. Null, empty and unrecognised texts end up as
    /// Unknown without any error being reported.
    /// </summary>
    public static Gender StringToGender(string? value) => value?.ToLowerInvariant() switch
    {
        "male" => Gender.Male,
        "female" => Gender.Female,
        _ => Gender.Unknown,
    };

    /// <summary>
    /// An enum can hold a number that has no member. (Gender)3 against three names fails the range
    /// check, which gets the number for its message, and the result is then an empty text instead
    /// of an index out of range.
    /// </summary>
    private static string Find(string[] names, int value, string problem) =>
        Preconditions.True(value >= 0 && value < names.Length, problem, value) ? names[value] : "";
}
