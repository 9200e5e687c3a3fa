using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Guilds;

// What the guild service answers. What wasn't in the answer is null, or the type's default.

public sealed class GuildAttributes : GuildRecord
{
    private static readonly GuildKeys<GuildAttributes> Keys = new(
        ("name", static (x, reader) => x.Name = GuildValues.Text(reader), static x => x.Name),
        ("description", static (x, reader) => x.Description = GuildValues.Text(reader), static x => x.Description),
        ("alias", static (x, reader) => x.Alias = GuildValues.Text(reader), static x => x.Alias),
        (
            "inviteStatus",
            static (x, reader) => x.InviteStatus = GuildsUtil.GuildInviteStatuses.GetValueOrDefault(GuildValues.Text(reader), x.InviteStatus),
            static x => GuildsUtil.ToGuildService(x.InviteStatus)),
        ("memberCount", static (x, reader) => x.MemberCount = GuildValues.Int(reader), static x => x.MemberCount),
        ("additionalMaxMembers", static (x, reader) => x.AdditionalMaxMembers = GuildValues.Int(reader), static x => x.AdditionalMaxMembers),
        ("level", static (x, reader) => x.Level = GuildValues.Int(reader), static x => x.Level),
        ("lastUpdated", static (x, reader) => x.LastUpdated = GuildValues.Milliseconds(reader), static x => GuildValues.Milliseconds(x.LastUpdated)),
        ("active", static (x, reader) => x.Active = GuildValues.Need(reader.ReadBool()), static x => x.Active));

    public string? Name { get; set; }

    public string? Description { get; set; }

    public string? Alias { get; set; }

    public GuildInviteStatus InviteStatus { get; set; }

    public int MemberCount { get; set; }

    public int AdditionalMaxMembers { get; set; }

    public int Level { get; set; }

    public DateTime LastUpdated { get; set; }

    public bool Active { get; set; }

    public static GuildAttributes? Parse(JsonReader reader) => Keys.Parse<GuildAttributes>(reader);

    public override Dictionary<string, object?> ToDictionary() => Keys.Write(this);
}

public class GuildBlob : GuildRecord
{
    // The attributes also stand on the top level, in an older form.
    private protected static readonly GuildKeys<GuildBlob> Keys = new(
        ("attributes", static (x, reader) => x.Attributes = GuildAttributes.Parse(reader), static x => x.Attributes?.ToDictionary()),
        ("currencies", static (x, reader) => x.Currencies = GuildsUtil.ParseIntReadOnlyDictionary(reader), static x => x.Currencies),
        ("meta", static (x, reader) => x.Meta = GuildValues.Need(GuildsUtil.ParseReadOnlyDictionary(reader)), static x => x.Meta),
        ("guildId", static (x, reader) => x.GuildId = new GuildId(GuildValues.Text(reader)), static x => x.GuildId.ToString()),
        ("version", null, null),
        ("active", null, null),
        ("inviteStatus", null, null),
        ("lastUpdated", null, null),
        ("additionalMaxMembers", null, null),
        ("alias", null, null),
        ("memberCount", null, null),
        ("level", null, null),
        ("description", null, null),
        ("name", null, null));

    public GuildId GuildId { get; set; }

    public GuildAttributes? Attributes { get; set; }

    public IReadOnlyDictionary<string, int>? Currencies { get; set; }

    public IReadOnlyDictionary<string, object?>? Meta { get; set; }

    public static GuildBlob? Parse(JsonReader reader) => Keys.Parse<GuildBlob>(reader);

    /// <summary>Null for anything that is no list.</summary>
    public static List<GuildBlob>? ParseList(JsonReader reader) => GuildValues.List(reader, static r => GuildValues.Need(Parse(r)));

    public override Dictionary<string, object?> ToDictionary() => Keys.Write(this);
}

public sealed class GuildBlobFull : GuildBlob
{
    private static readonly GuildKeys<GuildBlobFull> MemberKeys = new(
        (
            "members",
            static (x, reader) => x.Members = GuildValues.List(reader, static r => GuildValues.Need(GuildMemberView.Parse(r)))?.ToDictionary(static view => view.PlayerId),
            null),
        ("version", null, null),
        ("guildId", null, null),
        ("memberCount", null, null));

    private static readonly GuildKeys<GuildBlobFull> FullKeys = new(
        ("guild", static (x, reader) => Keys.Fill(x, reader), null),
        ("members", static (x, reader) => MemberKeys.Fill(x, reader), null),
        ("guildId", static (x, reader) => x.GuildId = new GuildId(GuildValues.Text(reader)), null),
        ("version", null, null));

    public IReadOnlyDictionary<Pid, GuildMemberView>? Members { get; set; }

    public static new GuildBlobFull? Parse(JsonReader reader) => FullKeys.Parse<GuildBlobFull>(reader);

    public override Dictionary<string, object?> ToDictionary()
    {
        var members = base.ToDictionary();
        if (Members is not null)
        {
            members["members"] = Members.ToDictionary(static view => view.Key.ToString(), static view => view.Value.ToDictionary());
        }

        return members;
    }
}

/// <summary>A member, as others see it.</summary>
public sealed class GuildMemberView : GuildRecord
{
    private static readonly GuildKeys<GuildMemberView> Keys = new(
        ("roles", static (x, reader) => (x.Roles, x.CustomRoles) = GuildsUtil.ParseRoles(reader), static x => GuildsUtil.WriteRoles(x.Roles)),
        ("joinDate", static (x, reader) => x.JoinDate = GuildValues.Seconds(reader), static x => GuildValues.Seconds(x.JoinDate)),
        ("playerId", static (x, reader) => x.PlayerId = new Pid(GuildValues.Text(reader)), static x => x.PlayerId.ToString()),
        ("presence", static (x, reader) => x.Presence = PresenceContainer.Parse(reader), static x => x.Presence?.ToDictionary()),
        ("memberMeta", static (x, reader) => x.Meta = GuildsUtil.ParseReadOnlyDictionary(reader), null),
        ("version", null, null));

    public Pid PlayerId { get; set; }

    /// <summary>Those that the game knows.</summary>
    public GuildRole Roles { get; set; }

    /// <summary>All, as the service names them.</summary>
    public IReadOnlyList<string>? CustomRoles { get; set; }

    public DateTime JoinDate { get; set; }

    public PresenceContainer? Presence { get; set; }

    public IReadOnlyDictionary<string, object?>? Meta { get; set; }

    public static GuildMemberView? Parse(JsonReader reader) => Keys.Parse<GuildMemberView>(reader);

    public static GuildMemberView? Parse(string text) => Parse(new JsonReader(text));

    public override Dictionary<string, object?> ToDictionary() => Keys.Write(this);
}

public sealed class GuildMembersView : GuildRecord
{
    private static readonly GuildKeys<GuildMembersView> Keys = new(
        (
            "members",
            static (x, reader) => x.Members = GuildValues.List(reader, static r => GuildValues.Need(GuildMemberView.Parse(r))),
            static x => x.Members?.Select(static view => view.ToDictionary()).ToList()),
        ("guildId", static (x, reader) => x.GuildId = new GuildId(GuildValues.Text(reader)), static x => x.GuildId.ToString()),
        ("version", null, null),
        ("memberCount", null, null));

    public GuildId GuildId { get; set; }

    public IReadOnlyList<GuildMemberView>? Members { get; set; }

    public static GuildMembersView? Parse(JsonReader reader) => Keys.Parse<GuildMembersView>(reader);

    public override Dictionary<string, object?> ToDictionary() => Keys.Write(this);
}

public sealed class GuildMembersBannedView : GuildRecord
{
    private static readonly GuildKeys<GuildMembersBannedView> Keys = new(
        (
            "bannedUsers",
            static (x, reader) => x.Banned = GuildsUtil.ParsePids(reader),
            static x => x.Banned?.Select(static player => player.ToString()).ToList()),
        ("guildId", static (x, reader) => x.GuildId = new GuildId(GuildValues.Text(reader)), static x => x.GuildId.ToString()),
        ("version", null, null),
        ("bannedUserCount", null, null));

    public GuildId GuildId { get; set; }

    public IReadOnlyList<Pid>? Banned { get; set; }

    public static GuildMembersBannedView? Parse(JsonReader reader) => Keys.Parse<GuildMembersBannedView>(reader);

    public override Dictionary<string, object?> ToDictionary() => Keys.Write(this);
}

/// <summary>What a guild keeps about one member.</summary>
public sealed class GuildMemberBlob : GuildRecord
{
    private static readonly GuildKeys<GuildMemberBlob> Keys = new(
        ("currencies", static (x, reader) => x.Currencies = GuildsUtil.ParseIntReadOnlyDictionary(reader), static x => x.Currencies),
        ("meta", static (x, reader) => x.Meta = GuildValues.Need(GuildsUtil.ParseReadOnlyDictionary(reader)), static x => x.Meta),
        ("lastActivity", static (x, reader) => x.LastActivity = GuildValues.Seconds(reader), static x => GuildValues.Seconds(x.LastActivity)),
        ("roles", static (x, reader) => (x.Roles, x.CustomRoles) = GuildsUtil.ParseRoles(reader), static x => GuildsUtil.WriteRoles(x.Roles)),
        ("guildId", static (x, reader) => x.GuildId = new GuildId(GuildValues.Text(reader)), static x => x.GuildId.ToString()),
        ("presence", static (x, reader) => x.Presence = PresenceContainer.Parse(reader), static x => x.Presence?.ToDictionary()),
        ("attributes", null, null));

    public GuildId GuildId { get; set; }

    public IReadOnlyDictionary<string, int>? Currencies { get; set; }

    public IReadOnlyDictionary<string, object?>? Meta { get; set; }

    public DateTime LastActivity { get; set; }

    /// <inheritdoc cref="GuildMemberView.Roles"/>
    public GuildRole Roles { get; set; }

    /// <inheritdoc cref="GuildMemberView.CustomRoles"/>
    public IReadOnlyList<string>? CustomRoles { get; set; }

    public PresenceContainer? Presence { get; set; }

    public static GuildMemberBlob? Parse(JsonReader reader) => Keys.Parse<GuildMemberBlob>(reader);

    public override Dictionary<string, object?> ToDictionary() => Keys.Write(this);
}

/// <summary>A player, with what each of the player's guilds keeps.</summary>
public sealed class GuildPlayerBlob : GuildRecord
{
    private static readonly GuildKeys<GuildPlayerBlob> Keys = new(
        ("currencies", static (x, reader) => x.Currencies = GuildsUtil.ParseIntReadOnlyDictionary(reader), static x => x.Currencies),
        ("meta", static (x, reader) => x.Meta = GuildValues.Need(GuildsUtil.ParseReadOnlyDictionary(reader)), static x => x.Meta),
        (
            "guilds",
            static (x, reader) => x.Guilds = GuildValues.List(reader, static r => GuildValues.Need(GuildMemberBlob.Parse(r))) ?? [],
            static x => x.Guilds?.Select(static guild => guild.ToDictionary()).ToList()),
        ("playerId", static (x, reader) => x.PlayerId = new Pid(GuildValues.Text(reader)), static x => x.PlayerId.ToString()),
        ("presence", static (x, reader) => x.Presence = PresenceContainer.Parse(reader), static x => x.Presence?.ToDictionary()),
        ("version", null, null),
        ("attributes", null, null));

    public Pid PlayerId { get; set; }

    public IReadOnlyDictionary<string, int>? Currencies { get; set; }

    public IReadOnlyDictionary<string, object?>? Meta { get; set; }

    public IReadOnlyList<GuildMemberBlob>? Guilds { get; set; }

    public PresenceContainer? Presence { get; set; }

    public static GuildPlayerBlob? Parse(JsonReader reader) => Keys.Parse<GuildPlayerBlob>(reader);

    public override Dictionary<string, object?> ToDictionary() => Keys.Write(this);
}

/// <summary>The player's guild at the beginning of a session.</summary>
public sealed class GuildSessionStart : GuildRecord
{
    private static readonly GuildKeys<GuildSessionStart> Keys = new(
        ("fullGuild", static (x, reader) => x.FullGuild = GuildBlobFull.Parse(reader), null),
        ("guild", null, static x => x.FullGuild?.ToDictionary()),
        (
            "lastActivities",
            static (x, reader) => x.LastActivities = JsonReaderUtils.ParseDictionary(reader, static r => GuildValues.Need(r.ReadDouble()))?
                .ToDictionary(static a => new Pid(a.Key), static a => TimeUtil.TimestampToDateTime(a.Value)),
            static x => x.LastActivities?.ToDictionary(static a => a.Key.ToString(), static a => GuildValues.Seconds(a.Value))),
        ("user", static (x, reader) => x.User = GuildPlayerBlob.Parse(reader), static x => x.User?.ToDictionary()),
        ("version", null, null));

    public GuildBlobFull? FullGuild { get; set; }

    public IReadOnlyDictionary<Pid, DateTime>? LastActivities { get; set; }

    public GuildPlayerBlob? User { get; set; }

    public static GuildSessionStart? Parse(JsonReader reader) => Keys.Parse<GuildSessionStart>(reader);

    public override Dictionary<string, object?> ToDictionary() => Keys.Write(this);
}

public sealed class GuildSearch
{
    private static readonly GuildKeys<GuildSearch> Keys = new(
        ("resultSet", static (x, reader) => x.Guilds = GuildBlob.ParseList(reader), null),
        ("limit", static (x, reader) => x.Limit = GuildValues.Int(reader), null),
        ("offset", static (x, reader) => x.Offset = GuildValues.Int(reader), null),
        ("version", null, null));

    public IReadOnlyList<GuildBlob>? Guilds { get; set; }

    public int Limit { get; set; }

    public int Offset { get; set; }

    public static GuildSearch? Parse(JsonReader reader) => Keys.Parse<GuildSearch>(reader);
}

public sealed class PresenceContainer : GuildRecord
{
    private static readonly GuildKeys<PresenceContainer> Keys = new(
        (
            "status",
            static (x, reader) => x.Status = GuildsUtil.GuildPresenceStatuses[GuildValues.Text(reader)],
            static x => GuildsUtil.ToGuildService(x.Status)),
        (
            "lastStatusUpdate",
            static (x, reader) => x.LastUpdate = GuildValues.Seconds(reader),
            static x => x.LastUpdate is { } time ? GuildValues.Seconds(time) : null),
        ("version", null, null));

    public GuildPresenceStatus Status { get; set; }

    public DateTime? LastUpdate { get; set; }

    public static PresenceContainer? Parse(JsonReader reader) => Keys.Parse<PresenceContainer>(reader);

    public override Dictionary<string, object?> ToDictionary() => Keys.Write(this);
}

public sealed class GuildCurrencyTransactionResult
{
    private static readonly GuildKeys<GuildCurrencyTransactionResult> Keys = new(
        ("transactionId", static (x, reader) => x.TransactionId = GuildsUtil.ParseNumber(reader), null),
        ("transactionDate", static (x, reader) => x.TransactionDate = GuildValues.Milliseconds(reader), null),
        ("applied", static (x, reader) => x.Applied = GuildValues.Need(reader.ReadBool()), null),
        ("name", static (x, reader) => x.Transaction.Name = GuildValues.Text(reader), null),
        ("amount", static (x, reader) => x.Transaction.Amount = GuildValues.Int(reader), null),
        ("comment", static (x, reader) => x.Transaction.Comment = reader.ReadString()?.ToString(), null),
        ("resultingBalance", static (x, reader) => x.ResultingBalance = GuildValues.Int(reader), null),
        ("version", null, null),
        ("targetScope", null, null),
        ("targetPlayerId", null, null),
        ("targetGuildId", null, null));

    public long TransactionId { get; set; }

    public DateTime TransactionDate { get; set; }

    public bool Applied { get; set; }

    public GuildCurrencyTransaction Transaction { get; set; } = new();

    public int ResultingBalance { get; set; }

    public static GuildCurrencyTransactionResult? Parse(JsonReader reader) => Keys.Parse<GuildCurrencyTransactionResult>(reader);
}

/// <summary>What an operation has made.</summary>
public sealed class GuildCreateSuccess<T>
{
    public long Id { get; set; }

    public string? Location { get; set; }

    public T? Object { get; set; }

    /// <summary>The first of the answer's objects; null without one.</summary>
    public static GuildCreateSuccess<T>? Parse(JsonReader reader, Func<JsonReader, T> parser)
    {
        var keys = new GuildKeys<GuildCreateSuccess<T>>(
            ("id", static (x, r) => x.Id = GuildsUtil.ParseNumber(r), null),
            ("location", static (x, r) => x.Location = GuildValues.Text(r), null),
            ("object", (x, r) => x.Object = parser(r), null));
        var created = new List<GuildCreateSuccess<T>?>();
        new GuildKeys<List<GuildCreateSuccess<T>?>>(
            ("objects", (x, r) => x.AddRange(GuildValues.List(r, keys.Parse<GuildCreateSuccess<T>>) ?? []), null)).Fill(created, reader);
        return created.Find(static one => one is not null);
    }
}
