using Quarn.Qdk.Services.Common;
using Spirefold.Engine;

namespace Spirefold;

using FriendRecord = Dictionary<string, string>;

/// <summary>The player's friends on the social network, with their pictures, and whether an account of the player's own holds the city.</summary>
public sealed partial class SocialManager : IDisposable
{
    private const int kMaxFriendsToCache = 500;
    private const int kSummaryBlobBatchSize = 50;

    private static readonly PerHost<OrderedDictionary<string, Friend>> friends = new(static () => []);

    private readonly GameFacebookWrapper facebookWrapper;
    private bool isDisposed;

    public SocialManager(GameFacebookWrapper facebookWrapper)
    {
        this.facebookWrapper = facebookWrapper;
        facebookWrapper.PictureURLLoaded += BuildFriendSprites;
        facebookWrapper.ProcessFriends = TakeFriends;
    }

    /// <summary>Both lists of a refresh have come.</summary>
    public event Action? FriendsDataUpdatedHandler;

    /// <summary>The account is being changed.</summary>
    public bool IsAuthWorking { get; set; }

    public bool FriendsUpdated { get; private set; }

    public string? PictureURL => facebookWrapper.PictureURL;

    public string? PlayerName => facebookWrapper.PlayerName;

    public IReadOnlyDictionary<string, Friend> SocialFriends => Find(facebookWrapper.Friends);

    public IReadOnlyDictionary<string, Friend> AppUserFriends => Find(facebookWrapper.AppFriends);

    public IReadOnlyDictionary<string, Friend> NonAppUserFriends => Find(facebookWrapper.NonAppFriends);

    private string[] Names => PlayerName?.Split([' ', '\t', '\r', '\n'], StringSplitOptions.RemoveEmptyEntries) ?? [];

    /// <summary>Who plays is under the player id, the others under their id on the network.</summary>
    public IReadOnlyDictionary<string, Friend> GetFriends() => friends.Value;

    public Friend? GetFriendByPID(string pid) => friends.Value.GetValueOrDefault(pid);

    public Friend? GetFriendBySnIdAndUserId(string snid, string userid) => friends.Value.Values.FirstOrDefault(f => f.SnId == snid && f.UserId == userid);

    public string GetPlayerIdForAppFriend(string fbid) => AppUserFriends.FirstOrDefault(f => f.Value.UserId == fbid).Key ?? "";

    public string FirstName() => Names is [var first, ..] ? first : "";

    public string LastName() => Names is [_, .., var last] ? last : "";

    /// <summary>With an account of the player's own, not only that of this device.</summary>
    public bool IsLoggedIn() => ClientPackages.InstanceOrNull?.Authentication.Flow.Account is { GameAccount: not null, IsAnonymous: false };

    public bool HasLoggedIn() => IsLoggedIn();

    public void Dispose()
    {
        if (!isDisposed)
        {
            isDisposed = true;
            facebookWrapper.PictureURLLoaded -= BuildFriendSprites;
            foreach (var sprite in PictureSprites.Values)
            {
                sprite.Destroy();
            }
        }
    }

    private static Dictionary<string, Friend> Find(SODictionary<FriendRecord> list) =>
        list.Keys.Where(friends.Value.ContainsKey).ToDictionary(static key => key, static key => friends.Value[key]);

    private void TakeFriends()
    {
        FriendsUpdated = true;
        foreach (var list in new[] { facebookWrapper.AppFriends, facebookWrapper.NonAppFriends })
        {
            foreach (var (key, record) in list)
            {
                if (friends.Value.Count < kMaxFriendsToCache)
                {
                    friends.Value.TryAdd(key, new Friend(record as FriendRecord));
                }
            }
        }

        BuildFriendSprites();
        FriendsDataUpdatedHandler?.Invoke();
        FetchFriendSummaryBlobs().LogExceptions();
    }

    /// <summary>The languages of those who play.</summary>
    private static async Task FetchFriendSummaryBlobs()
    {
        foreach (var batch in friends.Value.Values.Select(static f => f.Pid).Where(static pid => pid != default).Chunk(kSummaryBlobBatchSize).ToList())
        {
            foreach (var (player, summary) in await ModelRoot.Instance.PlayerSummaries.GetPlayerSummaries(batch))
            {
                friends.Value.GetValueOrDefault(player.ToString())?.UpdateLocale(summary);
            }
        }
    }
}
