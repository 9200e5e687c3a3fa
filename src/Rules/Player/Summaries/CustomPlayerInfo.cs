/*
 * Turns the JSON text of another player's summary into properties, once, in the constructor, and
 * remembers when that was so that IsExpired can tell its age. Missing texts become empty and a
 * missing login time becomes default. The guild properties are not read from the summary.
 */
using Quarn.Core.JsonUtil;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Guilds;

namespace Spirefold;

/// <summary>What is shown of another player. Whoever sets the guild, or anything else later, says so.</summary>
public sealed class CustomPlayerInfo
{
    private readonly ITimeContext timeContext;
    private readonly DateTimeOffset fetchTime;

    public CustomPlayerInfo(Pid playerId, string summaryBlobString, ITimeContext timeContext)
    {
        this.timeContext = timeContext;
        // The age counts from this construction, not from when the summary was written.
        fetchTime = timeContext.UtcNow;
        PlayerId = playerId;
        // Valid JSON of another kind, such as a list, gives null in the cast and so ends in the
        // exception.
        var summary = Json.Deserialize(summaryBlobString) as Dictionary<string, object?> ?? throw new FormatException("A player's summary is no JSON object.");
        Name = PlayerBlob.ExtractString(summary, "PlayerName") ?? "";
        Avatar = PlayerBlob.ExtractString(summary, "AvatarCode") ?? "";
        Locale = PlayerBlob.ExtractString(summary, "Loc") ?? "";
        // Fills the dictionary that the property's initializer made before this body ran.
        PlayerBlob.PopulateDictionary(summary, PlayerStats, "ProfileStats", static k => k, static (_, v) => PlayerBlob.ToInt32(v));
        LastLogin = PlayerBlob.ExtractDateTimeOffset(summary, "SessionTimestamp") ?? default;
    }

    public event Action? DataUpdated;

    public Pid PlayerId { get; set; }

    public string Name { get; set; }

    public string Avatar { get; set; }

    public string Locale { get; set; }

    public ObservableDictionary<string, int> PlayerStats { get; set; } = [];

    public GuildId GuildId { get; set; }

    public string? GuildName { get; set; }

    public string? GuildIcon { get; set; }

    public DateTimeOffset LastLogin { get; set; }

    public void RaiseDataUpdated() => DataUpdated?.Invoke();

    /// <summary>
    /// Exactly expireSeconds old is still fresh.
    /// </summary>
    public bool IsExpired(int expireSeconds) => (timeContext.UtcNow - fetchTime).TotalSeconds > expireSeconds;
}
