using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Spirefold;

/// <summary>Somebody whom the player knows from the social network.</summary>
public sealed class Friend
{
    private const string UsualLocale = "en_US";

    /// <param name="record">As <see cref="GameFacebookWrapper"/> has them.</param>
    public Friend(IReadOnlyDictionary<string, string>? record)
    {
        if (record is null)
        {
            return;
        }

        Name = record.GetValueOrDefault("name");
        FirstName = record.GetValueOrDefault("first_name");
        PlayerID = record.GetValueOrDefault("playerId");
        isAppUser = PlayerID is not null;
        Picture = record.GetValueOrDefault("pic") ?? FindPicture(record.GetValueOrDefault("params"));
        SnId = record.GetValueOrDefault("snid");
        if (record.GetValueOrDefault("snUid")?.Split(':') is { } id)
        {
            (SnId, UserId) = id is [var network, var user] ? (network, user) : (SnId, id[0]);
        }

        SNQID = record.GetValueOrDefault("snQid") ?? record.GetValueOrDefault("qid");
        Pid = string.IsNullOrEmpty(PlayerID) ? default : new Pid(PlayerID);
    }

    public enum PictureType
    {
        Small = 0,
        Medium = 1,
        Big = 1,
        Card = 2,
    }

    /// <summary>Only who plays the game has one.</summary>
    public string? PlayerID { get; }

    public Pid Pid { get; }

    public string? Name { get; }

    public string? FirstName { get; }

    /// <summary>An address.</summary>
    public string? Picture { get; }

    /// <summary>The network's number.</summary>
    public string? SnId { get; }

    /// <summary>On the network.</summary>
    public string? UserId { get; }

    /// <summary>In the maker's account system.</summary>
    public string? SNQID { get; }

    public bool isAppUser { get; }

    public string? Locale { get; private set; }

    /// <summary>In pixels.</summary>
    public static int PictureSize(PictureType type) => type switch
    {
        PictureType.Card => 256,
        PictureType.Medium => 128,
        _ => 64,
    };

    public void UpdateLocale(CustomPlayerInfo? friendSummaryInfo) => Locale = friendSummaryInfo is { Locale: { Length: > 0 } locale } ? locale : UsualLocale;

    private static string? FindPicture(string? parameters) =>
        Json.Deserialize(parameters) is IDictionary<string, object?> found ? (found.GetString("picSquare") ?? found.GetString("pic"))?.Replace("\\/", "/", StringComparison.Ordinal) : null;
}
