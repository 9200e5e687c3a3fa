using System.Globalization;
using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;

namespace Spirefold;

/// <summary>
/// Answers what the game asks of the conversation service, and tells everybody in a conversation what is new in it. A conversation is kept as
/// the JSON that the service shows. Everybody may join each of them, and write in it after that.
/// </summary>
internal sealed class LocalConversationEndpoint : ILocalEndpoint
{
    private const string Root = "conversation/";
    private const string BadInput = "conversation.error.badInput";
    private const int MaxIdLength = 64;
    private const int MaxTextLength = 500;
    private const int MaxMetaLength = 4000;
    private const int MaxMessages = 200;

    // A text that comes again at once is the same, whose answer was lost.
    private const double RepetitionSeconds = 2;

    private readonly LocalStorage storage;
    private readonly LocalChannel channel;
    private readonly Dictionary<string, Func<Pid, IDictionary<string, object?>, Task<LocalAnswer>>> operations;

    public LocalConversationEndpoint(LocalStorage storage, LocalChannel channel)
    {
        (this.storage, this.channel) = (storage, channel);
        operations = new()
        {
            ["join"] = Join,
            ["get"] = Get,
            ["message"] = Write,
            ["editMessage"] = Edit,
            ["markRead"] = MarkRead,
            ["reportMessage"] = Report,
            ["reportUsers"] = Report,
            ["ignoreUsers"] = (player, json) => Ignore(player, json, isIgnored: true),
            ["acknowledgeUsers"] = (player, json) => Ignore(player, json, isIgnored: false),
        };
    }

    private double Now => TimeUtil.DateTimeToTimestampDouble(storage.Clock().UtcDateTime);

    public bool Serves(string path) => path.StartsWith(Root, StringComparison.Ordinal);

    public Task<LocalAnswer> Answer(Pid player, LocalRequest request) =>
        operations.TryGetValue(request.Path[Root.Length..], out var operation) && Json.Deserialize(request.Body) is IDictionary<string, object?> json
            ? operation(player, json)
            : Task.FromResult(new LocalAnswer(404, "{}"));

    private static LocalAnswer Accept(object answer) => new(200, Json.Serialize(answer));

    private static LocalAnswer Refuse(string category, string message) => new(400, "{}", category, message);

    private static LocalAnswer Missing(string what) => Refuse("conversation.error.objectDoesNotExist", $"The {what} does not exist.");

    private static string ToKey(long number) => number.ToString(CultureInfo.InvariantCulture);

    private static IDictionary<string, object?> Part(IDictionary<string, object?> json, string key)
    {
        if (json.GetDictionary(key) is not { } part)
        {
            json[key] = part = new Dictionary<string, object?>();
        }

        return part;
    }

    private static bool IsFit(IDictionary<string, object?> json) =>
        json.GetString("text") is not { Length: > MaxTextLength } && Json.Serialize(json.GetObject("meta")).Length <= MaxMetaLength;

    private static BlobId IdOf(string conversationId) => new(LocalAccounts.Keeper, "conversation." + conversationId);

    private static BlobId IgnoredBy(string player) => new(new Pid(player), "ignored-players");

    private async Task<Dictionary<string, object?>?> Read(BlobId id) => await storage.GetBlob(id, BlobType.Private) is { IsSuccessful: true } found
        ? Json.Deserialize(found.Blob!.Blob) as Dictionary<string, object?>
        : null;

    private async Task Save(BlobId id, object json)
    {
        await storage.Replace(id, Json.Serialize(json));
        storage.Save();
    }

    private async Task<LocalAnswer> Join(Pid player, IDictionary<string, object?> json)
    {
        if (json.GetString("id") is not { Length: > 0 and <= MaxIdLength } id || !IsFit(json))
        {
            return Refuse(BadInput, "id");
        }

        var conversation = await Read(IdOf(id)) ?? new()
        {
            ["conversationID"] = id,
            ["gameID"] = QuarnConstants.AppId,
            ["creator"] = player.ToString(),
            ["creationTime"] = Now,
            ["modifiedTime"] = Now,
            ["meta"] = json.GetDictionaryOrDefault("meta"),
        };
        if (Part(conversation, "subscribers").TryAdd(player.ToString(), Now))
        {
            Part(conversation, "read")[player.ToString()] = conversation.GetLong("lastMessageID");
            await Save(IdOf(id), conversation);
        }

        return Accept(await Show(conversation, player, json));
    }

    private async Task<LocalAnswer> Get(Pid player, IDictionary<string, object?> json)
    {
        if (json.GetString("ids") is { } single && json.GetObject("ids") is string)
        {
            return await Read(IdOf(single)) is { } conversation ? Accept(await Show(conversation, player, json)) : Missing("Conversation");
        }

        var found = new Dictionary<string, object?>();
        foreach (var id in json.GetListOrDefault<string>("ids"))
        {
            found[id] = await Read(IdOf(id)) is { } conversation ? await Show(conversation, player, json) : null;
        }

        return Accept(found);
    }

    private async Task<LocalAnswer> Write(Pid player, IDictionary<string, object?> json)
    {
        if (!IsFit(json))
        {
            return Refuse(BadInput, "text");
        }

        if (await Read(IdOf(json.GetString("id") ?? "")) is not { } conversation)
        {
            return Missing("Conversation");
        }

        if (!Part(conversation, "subscribers").ContainsKey(player.ToString()))
        {
            return Refuse("conversation.error.accessDenied", "Access Denied. The actor qid does not have the 'write' permission.");
        }

        var messages = Part(conversation, "messages");
        var message = new Dictionary<string, object?>
        {
            ["qid"] = player.ToString(),
            ["text"] = json.GetString("text") is { } text ? LocalProfanityFilter.Filter(text) : null,
            ["meta"] = json.GetDictionaryOrDefault("meta"),
        };
        if (FindRepeated(messages, message) is { } same)
        {
            return Accept(ShowOne(conversation, same));
        }

        var id = conversation.GetLong("lastMessageID") + 1;
        message["creationTime"] = Now;
        (conversation["lastMessageID"], conversation["modifiedTime"], messages[ToKey(id)]) = (id, Now, message);
        if (messages.Count > MaxMessages)
        {
            messages.Remove(messages.Keys.First());
        }

        await Save(IdOf(json.GetString("id")!), conversation);
        await Tell(conversation, "message", player, id);
        return Accept(ShowOne(conversation, ToKey(id)));
    }

    private string? FindRepeated(IDictionary<string, object?> messages, Dictionary<string, object?> message)
    {
        var last = messages.LastOrDefault(m => m.Value is IDictionary<string, object?> json && json.GetString("qid") == message.GetString("qid"));
        return last.Value is IDictionary<string, object?> earlier
            && Now - earlier.GetDouble("creationTime") < RepetitionSeconds
            && earlier.GetString("text") == message.GetString("text")
            && Json.Serialize(earlier.GetObject("meta")) == Json.Serialize(message.GetObject("meta"))
                ? last.Key
                : null;
    }

    /// <summary>Only the author may.</summary>
    private async Task<LocalAnswer> Edit(Pid player, IDictionary<string, object?> json)
    {
        var id = json.GetLong("messageID");
        if (!IsFit(json) || await Read(IdOf(json.GetString("id") ?? "")) is not { } conversation)
        {
            return Missing("Conversation");
        }

        if (Part(conversation, "messages").GetDictionary(ToKey(id)) is not { } message)
        {
            return Missing("Message");
        }

        if (message.GetString("qid") != player.ToString())
        {
            return Refuse("conversation.error.accessDenied", "Access Denied. The actor qid does not have the 'write' permission.");
        }

        message["meta"] = json.GetDictionaryOrDefault("meta");
        await Save(IdOf(json.GetString("id")!), conversation);
        await Tell(conversation, "editMessage", player, id);
        return Accept(ShowOne(conversation, ToKey(id)));
    }

    private async Task<LocalAnswer> MarkRead(Pid player, IDictionary<string, object?> json)
    {
        if (await Read(IdOf(json.GetString("id") ?? "")) is not { } conversation)
        {
            return Missing("Conversation");
        }

        var read = Part(conversation, "read");
        read[player.ToString()] = Math.Clamp(json.GetLong("messageID"), read.GetLong(player.ToString()), conversation.GetLong("lastMessageID"));
        await Save(IdOf(json.GetString("id")!), conversation);
        return Accept(new Dictionary<string, object?>());
    }

    /// <summary>Nobody reads reports here.</summary>
    private async Task<LocalAnswer> Report(Pid player, IDictionary<string, object?> json) =>
        await Read(IdOf(json.GetString("id") ?? "")) is not { } conversation ? Missing("Conversation")
        : json.GetNullableLong("messageID") is not { } id ? Accept(await Show(conversation, player, json))
        : Part(conversation, "messages").ContainsKey(ToKey(id)) ? Accept(ShowOne(conversation, ToKey(id)))
        : Missing("Message");

    /// <summary>The answer holds whom the player ignores by now.</summary>
    private async Task<LocalAnswer> Ignore(Pid player, IDictionary<string, object?> json, bool isIgnored)
    {
        var id = IgnoredBy(player.ToString());
        var ignored = await Read(id) ?? [];
        var hasChanged = false;
        foreach (var other in json.GetListOrDefault<string>("offensiveQIDs").Where(other => long.TryParse(other, out _) && other != player.ToString()))
        {
            hasChanged |= isIgnored ? ignored.TryAdd(other, new Dictionary<string, object?> { ["beginTime"] = Now }) : ignored.Remove(other);
        }

        if (hasChanged)
        {
            await Save(id, ignored);
        }

        return Accept(new Dictionary<string, object?> { [player.ToString()] = ignored });
    }

    /// <summary>The author too: a game shows its own messages when they come back.</summary>
    private async Task Tell(Dictionary<string, object?> conversation, string type, Pid actor, long id)
    {
        var listeners = new HashSet<Pid>();
        foreach (var player in Part(conversation, "subscribers").Keys)
        {
            if ((await Read(IgnoredBy(player)))?.ContainsKey(actor.ToString()) != true)
            {
                listeners.Add(new Pid(player));
            }
        }

        var message = Part(conversation, "messages").GetDictionaryOrThrow(ToKey(id));
        channel.Publish(listeners, "conversation", new()
        {
            ["conversationID"] = conversation["conversationID"],
            ["type"] = type,
            ["actor"] = actor.ToString(),
            ["timestamp"] = message["creationTime"],
            ["messageID"] = id,
            ["text"] = message["text"],
            ["meta"] = message["meta"],
        });
    }

    private static Dictionary<string, object?> ShowOne(Dictionary<string, object?> conversation, string messageId) => new()
    {
        ["conversationID"] = conversation["conversationID"],
        ["messages"] = new Dictionary<string, object?> { [messageId] = Part(conversation, "messages")[messageId] },
    };

    /// <summary>Without the messages of those whom the player ignores, and those that weren't asked for.</summary>
    private async Task<Dictionary<string, object?>> Show(Dictionary<string, object?> conversation, Pid player, IDictionary<string, object?> request)
    {
        var ignored = await Read(IgnoredBy(player.ToString())) ?? [];
        var range = request.GetDictionaryOrDefault("filters").GetDictionaryOrDefault("range");
        var (begin, end) = (range.GetLong("begin", long.MinValue), range.GetLong("end", long.MaxValue));
        var visible = Part(conversation, "messages")
            .Where(m => !ignored.ContainsKey(((IDictionary<string, object?>)m.Value!).GetString("qid") ?? ""))
            .Select(static m => (Id: long.Parse(m.Key, CultureInfo.InvariantCulture), Message: m.Value))
            .Where(m => m.Id >= begin && m.Id <= end)
            .TakeLast(range.GetInt("limit", MaxMessages))
            .ToList();
        var read = Part(conversation, "read");
        return new Dictionary<string, object?>(conversation)
        {
            ["messages"] = visible.ToDictionary(static m => ToKey(m.Id), static m => m.Message),
            ["unread"] = read.Keys.ToDictionary(static reader => reader, reader => (object?)visible.Count(m => m.Id > read.GetLong(reader))),
        };
    }
}
