using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;
using Spirefold.Engine;

namespace Spirefold;

using FriendRecord = Dictionary<string, string>;

// The player's friends, page by page, and which of them play the game.
public sealed partial class GameFacebookWrapper
{
    private const string SNUID_TO_PLAYER_ID_MAP_PREFERENCES_KEY = "snuidToPlayerIdMap";
    private const string kPlayerIdKey = "playerId";
    private const int MAX_FRIENDS_TO_CACHE = 500;
    private const int FRIENDS_TO_REQUEST = 50;
    private const int MostRetries = 5;
    private const float SecondsToRetry = 15;

    /// <summary>By id on the network: everybody who was on a page.</summary>
    private readonly OrderedDictionary<string, FriendRecord> friends = [];
    private Dictionary<Snuid, Pid>? snuidToPlayerIdMap;

    /// <summary>Told after each refresh of the lists.</summary>
    public Action? ProcessFriends { get; set; }

    /// <summary>All of them, under the key of their own list.</summary>
    public SODictionary<FriendRecord> Friends { get; } = [];

    /// <summary>Who plays the game, by player id.</summary>
    public SODictionary<FriendRecord> AppFriends { get; } = [];

    /// <summary>The others, by id on the network.</summary>
    public SODictionary<FriendRecord> NonAppFriends { get; } = [];

    /// <param name="maxRetries">How often an answer may fail.</param>
    /// <param name="url">Of a further page.</param>
    public void RequestFriends(int maxRetries, string? url)
    {
        if (IsInitialized)
        {
            graph.Request(
                string.IsNullOrEmpty(url) ? "me/friends" : url,
                WebMethod.Get,
                new Dictionary<string, string> { ["limit"] = FRIENDS_TO_REQUEST.ToString(), ["fields"] = "id,name,installed,first_name,picture" },
                answer => TakePage(answer, maxRetries, url).LogExceptions());
        }
    }

    /// <summary>Those who don't play, or whom the service didn't tell, are left out.</summary>
    public async Task<Dictionary<Snuid, Pid>> MapSnuidsToPlayerIds(IReadOnlyCollection<Snuid>? snuids)
    {
        LoadSnuidToPlayerIdMap();
        var known = snuidToPlayerIdMap!;
        var missing = (snuids ?? []).Where(id => !known.ContainsKey(id)).Select(static id => new LoginCredentials(AuthenticationMethod.Facebook, id.ToString(), null)).ToHashSet();
        if (missing.Count > 0 && await ClientPackages.Instance.Identity.Service.GameAccountsFromLoginCredentials(missing) is { IsSuccessful: true, SuccessValue: var accounts })
        {
            foreach (var (login, account) in accounts)
            {
                if (account is not null)
                {
                    known[new Snuid(login.Identifier)] = account.PlayerId;
                }
            }

            SaveSnuidToPlayerIdMap();
        }

        return (snuids ?? []).Distinct().Where(known.ContainsKey).ToDictionary(static id => id, id => known[id]);
    }

    private async Task TakePage(SocialAnswer? answer, int maxRetries, string? url)
    {
        if (answer is not { Result: { } page } || !string.IsNullOrEmpty(answer.Error) || page.GetOrDefault<object>("data") is null)
        {
            if (maxRetries > 0)
            {
                GameComponent.Instance.After(SecondsToRetry, () => RequestFriends(maxRetries - 1, url));
            }

            return;
        }

        var installed = new List<Snuid>();
        foreach (var entry in page.GetListOrDefault<IDictionary<string, object?>>("data"))
        {
            if (entry?.GetString("id") is { Length: > 0 } id)
            {
                friends[id] = ToRecord(id, entry);
                if (friends[id].ContainsKey("installed"))
                {
                    installed.Add(new Snuid(id));
                }
            }
        }

        foreach (var (id, player) in await MapSnuidsToPlayerIds(installed))
        {
            if (friends.TryGetValue(id.ToString(), out var record))
            {
                record[kPlayerIdKey] = player.ToString();
            }
        }

        if (installed.Count > 0 && friends.Count < MAX_FRIENDS_TO_CACHE && page.GetDictionaryOrDefault("paging").GetString("next") is { Length: > 0 } next)
        {
            RequestFriends(maxRetries, next);
        }
        else
        {
            RebuildFriendLists();
        }
    }

    private static FriendRecord ToRecord(string id, IDictionary<string, object?> entry)
    {
        var record = new FriendRecord { ["snUid"] = "1:" + id };
        Add("name", entry.GetString("name"));
        Add("first_name", entry.GetString("first_name"));
        Add("pic", entry.GetDictionaryOrDefault("picture").GetDictionaryOrDefault("data").GetString("url"));
        Add("installed", entry.ContainsKey("installed") ? id : null);
        return record;

        void Add(string key, string? value)
        {
            if (!string.IsNullOrEmpty(value))
            {
                record[key] = value;
            }
        }
    }

    private void RebuildFriendLists()
    {
        Friends.Clear();
        AppFriends.Clear();
        NonAppFriends.Clear();
        foreach (var (id, record) in friends)
        {
            var player = record.GetValueOrDefault(kPlayerIdKey);
            var list = player is null ? NonAppFriends : AppFriends;
            if (list.Count <= MAX_FRIENDS_TO_CACHE)
            {
                Friends[player ?? id] = list[player ?? id] = record;
            }
        }

        ProcessFriends?.Invoke();
    }

    private void LoadSnuidToPlayerIdMap()
    {
        if (snuidToPlayerIdMap is not null)
        {
            return;
        }

        snuidToPlayerIdMap = [];
        if (Json.Deserialize(Preferences.GetText(SNUID_TO_PLAYER_ID_MAP_PREFERENCES_KEY)) is IDictionary<string, object?> stored)
        {
            foreach (var (id, player) in stored)
            {
                snuidToPlayerIdMap[new Snuid(id)] = new Pid(player?.ToString());
            }
        }
    }

    private void SaveSnuidToPlayerIdMap()
    {
        Preferences.Set(
            SNUID_TO_PLAYER_ID_MAP_PREFERENCES_KEY,
            Json.Serialize(snuidToPlayerIdMap!.ToDictionary(static p => p.Key.ToString(), static p => (object?)p.Value.ToString())));
        PlayerPrefsUtils.Save(nameof(GameFacebookWrapper));
    }
}
