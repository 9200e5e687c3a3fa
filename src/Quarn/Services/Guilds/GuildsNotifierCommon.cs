using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Guilds;

/// <summary>Turns the service's notifications into events. What a subscriber throws is logged.</summary>
public abstract class GuildsNotifierCommon : GuildsNotifierBase
{
    // A value that the game doesn't know raises nothing.
    private static readonly Dictionary<string, Action<GuildsNotifierCommon, Notification>> Announcements = new()
    {
        ["joinGuild"] = static (n, x) => n.Raise(n.PlayerJoined, new(x.Time, x.AppId, x.GuildId, x.Player, x.Member)),
        ["leaveGuild"] = static (n, x) => n.Raise(n.PlayerLeft, new(x.Time, x.AppId, x.GuildId, x.Player)),
        ["ejectFromGuild"] = static (n, x) => n.Raise(n.PlayerEjected, new(x.Time, x.AppId, x.GuildId, x.Player)),
        ["inviteJoinGuild"] = static (n, x) => n.Raise(n.InvitationRecieved, new(x.Time, x.AppId, x.GuildId, x.Player)),
        ["requestJoinGuild"] = static (n, x) => n.Raise(n.RequestRecieved, new(x.Time, x.AppId, x.GuildId, x.Player)),
        ["addGuildRole"] = static (n, x) => n.Raise(
            n.RoleAdded, x.Find("role", GuildsUtil.GuildRoles) is { } role ? new(x.Time, x.AppId, x.GuildId, x.Player, role, x.Member) : null),
        ["removeGuildRole"] = static (n, x) => n.Raise(
            n.RoleRemoved, x.Find("role", GuildsUtil.GuildRoles) is { } role ? new(x.Time, x.AppId, x.GuildId, x.Player, role, x.Member) : null),
        ["presence"] = static (n, x) => n.Raise(
            n.PresenceChanged, x.Find("status", GuildsUtil.GuildPresenceStatuses) is { } status ? new(x.Time, x.AppId, x.GuildId, x.Player, status) : null),
        ["attributes"] = static (n, x) => n.Raise(n.AttributesChanged, new(x.Time, x.AppId, x.GuildId, x.Player, x.ReadAttributes())),
        ["guildMeta"] = static (n, x) => n.Raise(n.MetaAttributesChanged, new(x.Time, x.AppId, x.GuildId, x.Player, x.Json.GetDictionary("settings"))),
        ["metaPatch"] = static (n, x) => n.Raise(
            n.MetaPatchRequestReceived, x.ReadPatch() is { } patch ? new(x.Time, x.AppId, x.GuildId, x.Player, patch) : null),
        ["currency"] = static (n, x) => n.Raise(
            n.CurrencyTransactionReceived, new(x.Time, x.AppId, x.GuildId, x.Player, x.Json.GetDictionary("currencies"))),
    };

    public override event EventHandler<InvitationRecievedEventArgs>? InvitationRecieved;

    public override event EventHandler<RequestRecievedEventArgs>? RequestRecieved;

    public override event EventHandler<PlayerJoinedEventArgs>? PlayerJoined;

    public override event EventHandler<PlayerLeftEventArgs>? PlayerLeft;

    public override event EventHandler<PlayerEjectedEventArgs>? PlayerEjected;

    public override event EventHandler<RoleAddedEventArgs>? RoleAdded;

    public override event EventHandler<RoleRemovedEventArgs>? RoleRemoved;

    public override event EventHandler<PresenceChangedEventArgs>? PresenceChanged;

    public override event EventHandler<AttributesChangedEventArgs>? AttributesChanged;

    public override event EventHandler<MetaAttributesChangedEventArgs>? MetaAttributesChanged;

    public override event EventHandler<MetaPatchRequestReceivedEventArgs>? MetaPatchRequestReceived;

    public override event EventHandler<CurrencyTransactionReceivedEventArgs>? CurrencyTransactionReceived;

    public void ProcessGuildsCommand(IDictionary<string, object?> json)
    {
        var player = json.GetLong(json.ContainsKey("actor") ? "actor" : "playerId");
        var notification = new Notification(
            json,
            TimeUtil.TimestampToDateTime(json.GetLong("timestamp")),
            json.GetLong("appid"),
            new GuildId(json.GetLong("guildId")),
            player > 0 ? new Pid(player) : default,
            json.GetDictionary("memberData") is { } member ? GuildMemberView.Parse(Json.Serialize(member)) : null);
        var type = json.GetString("type");
        if (Announcements.TryGetValue(type ?? "", out var announce))
        {
            announce(this, notification);
        }
        else
        {
            Log<GuildsNotifierCommon>.Warn("unexpected guilds notification type: {0}", type);
        }
    }

    private void Raise<T>(EventHandler<T>? handlers, T? args)
        where T : GuildEventArgs
    {
        if (args is not null)
        {
            handlers.SafeInvoke(Log<GuildsNotifierCommon>.Instance, this, args);
        }
    }

    private sealed record Notification(
        IDictionary<string, object?> Json, DateTime Time, long AppId, GuildId GuildId, Pid Player, GuildMemberView? Member)
    {
        public T? Find<T>(string key, IReadOnlyDictionary<string, T> known)
            where T : struct => known.TryGetValue(Json.GetString(key) ?? "", out var value) ? value : null;

        public List<JsonPatchOperation?>? ReadPatch() =>
            Json.GetObject("patchRequest") is { } patch ? JsonPatchOperationUtil.Parse(Core.JsonUtil.Json.Serialize(patch)) : null;

        public GuildAttributesUpdateParameters ReadAttributes()
        {
            var attributes = Json.GetDictionaryOrThrow("settings").GetDictionaryOrThrow("attributes");
            return new GuildAttributesUpdateParameters
            {
                Name = attributes.GetString("name"),
                Description = attributes.GetString("description"),
                Alias = attributes.GetString("alias"),
                MemberCount = attributes.GetNullableInt("memberCount"),
                AdditionalMaxMembers = attributes.GetNullableInt("additionalMaxMembers"),
                Level = attributes.GetNullableInt("level"),
                InviteStatus = GuildsUtil.GuildInviteStatuses.TryGetValue(attributes.GetString("inviteStatus") ?? "", out var status) ? status : null,
            };
        }
    }
}

/// <summary>Without a realtime channel: nothing raises its events but <see cref="GuildsNotifierCommon.ProcessGuildsCommand"/>.</summary>
public sealed class GuildsNotifierNoOp : GuildsNotifierCommon
{
    protected override void Dispose(bool disposing)
    {
    }
}
