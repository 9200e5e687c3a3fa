using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Guilds;

// What all operations share: the road to the service, the parts of paths, and the answers that several have.
public partial class GuildsService
{
    private static Task<Result<T, GuildError>> Refuse<T>(string? message) =>
        Task.FromResult(Result<T, GuildError>.Error(GuildError.InvalidParameters, message));

    private static bool HasAny<T>(IEnumerable<T>? items, string label) =>
        Preconditions.NotNull(items, label) && Preconditions.False(items.IsEmpty(), label + " cannot be empty");

    /// <summary>Another segment with all the names; nothing for null.</summary>
    private static string Names(IEnumerable<string>? names) => names is null ? "" : "/" + string.Join(',', names.Select(Uri.EscapeDataString));

    private static string Locales(string[]? locales) => locales is { Length: > 0 } ? "?locales=" + Names(locales)[1..] : "";

    private static string Additions(bool presence, bool memberMeta = false) =>
        Query(("addition", presence ? "presence" : null), ("addition", memberMeta ? "memberMeta" : null));

    /// <summary>Leaves out what is null.</summary>
    private static string Query(params (string Name, object? Value)[] parameters)
    {
        var given = parameters.Where(static p => p.Value is not null).Select(static p => string.Create(CultureInfo.InvariantCulture, $"{p.Name}={p.Value}"));
        return string.Join('&', given) is { Length: > 0 } query ? "?" + query : "";
    }

    /// <summary>JSON as part of a query. What would end the parameter, or change it on the way, is escaped; the address escapes the rest itself.</summary>
    private static string? ToQuery(object? value) => value is null
        ? null
        : Json.Serialize(value).Replace("%", "%25").Replace("&", "%26").Replace("#", "%23").Replace("+", "%2B");

    private static string ToArray(IEnumerable<Pid> ids) => Json.Serialize(ids.Select(static id => id.ToString()).ToList());

    private static string ToArray(IEnumerable<GuildId> ids) => Json.Serialize(ids.Select(static id => id.ToString()).ToList());

    private static string ToArray(IEnumerable<GuildCurrencyTransaction> transactions) =>
        Json.Serialize(transactions.Select(static transaction => transaction.ToDictionary()).ToList());

    private static string ToAction(bool accept) => Json.Serialize(new Dictionary<string, object?> { ["action"] = accept ? "accept" : "decline" });

    /// <summary>The one member that counts. Without it the answer is unreadable.</summary>
    private static T ReadMember<T>(JsonReader reader, string name, Func<JsonReader, T> read)
    {
        var found = new List<T>();
        new GuildKeys<List<T>>((name, (x, r) => x.Add(read(r)), null)).Fill(found, reader);
        return found is [.., var last] ? last : throw new FormatException($"The answer lacks \"{name}\".");
    }

    private static List<T> ReadList<T>(JsonReader reader, string name, Func<JsonReader, T?> read)
        where T : class => ReadMember(reader, name, r => GuildValues.Need(GuildValues.List(r, one => GuildValues.Need(read(one)))));

    /// <summary>Of two with the same key, the later one counts.</summary>
    private static IReadOnlyDictionary<TKey, TValue> Index<T, TKey, TValue>(List<T> records, Func<T, TKey> key, Func<T, TValue> value)
        where TKey : notnull => records.GroupBy(key).ToDictionary(static same => same.Key, same => value(same.Last()));

    private static T? ReadCreated<T>(JsonReader reader, Func<JsonReader, T?> read)
        where T : class => GuildCreateSuccess<T?>.Parse(reader, read)?.Object;

    private static IReadOnlyDictionary<Pid, IReadOnlyList<GuildId>> ReadGuildIds(JsonReader reader)
    {
        var elements = (reader.ReadDictionary()?.GetObject("playerGuildIds") as IList<object?> ?? []).OfType<IDictionary<string, object?>>();
        return Index(
            elements.Where(static e => e.GetString("playerId") is not null && e.GetObject("guildIds") is IList<object?>).ToList(),
            static element => new Pid(element.GetString("playerId")),
            static element => (IReadOnlyList<GuildId>)((IList<object?>)element.GetObject("guildIds")!)
                .OfType<string>().Where(static id => long.TryParse(id, CultureInfo.InvariantCulture, out _)).Select(static id => new GuildId(id)).ToList());
    }

    private static IReadOnlyDictionary<GuildId, IReadOnlyDictionary<string, object?>> ReadMetas(JsonReader reader) => Index(
        ReadList(reader, "metaList", static r => r.ReadDictionary()).Where(static e => e.GetDictionary("meta") is not null).ToList(),
        static element => new GuildId(element.GetStringOrThrow("guildId")),
        static element => (IReadOnlyDictionary<string, object?>)element.GetDictionaryOrThrow("meta").AsReadOnly());

    /// <summary>The client takes headers for its next request only, so no other may come between.</summary>
    private void Introduce(string? initiatorPlayerId, string? contentType = null)
    {
        var headers = new Dictionary<string, string>();
        if (contentType is not null)
        {
            headers["Content-Type"] = contentType;
        }

        if (initiatorPlayerId is not null && serviceClient.HasInternalAuth)
        {
            headers["Player-Id"] = initiatorPlayerId;
        }

        if (headers.Count > 0)
        {
            serviceClient.SetAdditionnalHeaders(headers);
        }
    }

    private Task<ServiceClientResult<string>> Send(WebMethod method, string path, string? body) =>
        serviceClient.RequestString($"guilds/v3/app/{serviceClient.Settings.QuarnAppId}/{path}", method, body).CallbackDisposeRequestOnSuccess();

    /// <param name="initiatorPlayerId">For whom a server acts.</param>
    private Task<Result<T, GuildError>> Ask<T>(
        WebMethod method, string path, string? body, Func<JsonReader, T> read, string? initiatorPlayerId = null, string? contentType = null)
    {
        Introduce(initiatorPlayerId, contentType);
        return Send(method, path, body).ExtractResponse(
            GuildsUtil.GuildErrors,
            GuildError.Unknown,
            GuildError.Internal,
            answer => read(GuildsUtil.ParseSuccess(answer).Data ?? throw new FormatException("The answer has no data.")));
    }

    /// <summary>For what has no answer but a success.</summary>
    private Task<Result<GuildError>> Tell(WebMethod method, string path, string body, string? initiatorPlayerId)
    {
        Introduce(initiatorPlayerId);
        return Send(method, path, body).CheckIfResponseSuccessful(GuildsUtil.GuildErrors, GuildError.Unknown, GuildError.Internal);
    }
}
