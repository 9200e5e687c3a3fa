using System.Globalization;

namespace Spirefold;

/// <summary>
/// The players whom the game has met: how they are called, how they do in contests, and where they have a game to play. Asking about somebody is
/// enough to meet him; his saved game is fetched then.
/// </summary>
public sealed partial class PlayerNameCache : IDisposable
{
    private readonly Subscriptions subscriptions = new();
    private readonly Dictionary<long, Observable<string>> playerPrefNames = [];
    private readonly Dictionary<long, Dictionary<string, Observable<bool>>> playerMinigames = [];
    private readonly Dictionary<int, Contest> contests = [];
    private readonly ITimeContext timeContext;

    public PlayerNameCache(ITimeContext timeContext)
    {
        this.timeContext = timeContext;
        var game = ModelRoot.Instance;
        var (board, features, scores) = (game.GameboardModel, game.FeatureMonitoringSystem.Features, game.LocalPlayerInfo.Blob.Rep);
        subscriptions.Add(() => board.OnGameboardInitialized += OnGameboardInitialized, () => board.OnGameboardInitialized -= OnGameboardInitialized);
        subscriptions.Add(() => features.CollectionModified += OnFeaturesModified, () => features.CollectionModified -= OnFeaturesModified);
        subscriptions.Add(() => scores.CollectionModified += OnRepModified, () => scores.CollectionModified -= OnRepModified);
        subscriptions.Follow(game.LocalPlayerInfo.Pid, UpdateLocalPlayer);
        subscriptions.Follow(game.LocalPlayerInfo.Blob.PlayerName, UpdateLocalPlayerName);
        OnGameboardInitialized();
        UpdateLocalPlayerName();
    }

    /// <summary>A player was met for the first time.</summary>
    public event Action? OnPlayerAdded;

    /// <summary>Nobody is left to ask for, or nobody answers.</summary>
    public event Action? OnPlayersLoaded;

    public static PlayerNameCache Instance => ModelRoot.Instance.PlayerNameCache;

    /// <summary>Everybody whom the game has asked about, the player at this device included.</summary>
    public ObservableHashSet<long> DiscoveredPlayers { get; } = [];

    /// <summary>As of the last look at <see cref="CurrentContest"/>.</summary>
    public Observable<int> CurrentContestNum { get; } = new(-1);

    public Contest CurrentContest
    {
        get
        {
            CurrentContestNum.Value = AcknowledgeContest.GetContestNum(timeContext.UtcNow);
            return GetContest(CurrentContestNum.Value);
        }
    }

    private static long LocalPlayer => LocalPlayerInfo.Instance.Pid.Value.Value;

    /// <summary>The same for every request, so that it follows later changes.</summary>
    public Observable<string> GetPlayerName(long id)
    {
        if (!playerPrefNames.TryGetValue(id, out var name))
        {
            playerPrefNames[id] = name = new Observable<string>(GetDefaultName(id));
        }

        AddPlayer(id);
        return name;
    }

    /// <summary>Without a name the default one. It is shown in texts of all kinds, so no tag in it counts.</summary>
    public void SetPlayerName(long id, string? name) => GetPlayerName(id).Value = NameText.IsBlank(name) ? GetDefaultName(id) : NameText.WithoutTags(name);

    public static string GetDefaultName(long id) => string.Create(CultureInfo.InvariantCulture, $"Player{id}");

    /// <summary>Whether guests find a game in a player's city.</summary>
    public Observable<bool> GetPlayerMinigame(long id, string cityId)
    {
        if (!playerMinigames.TryGetValue(id, out var cities))
        {
            playerMinigames[id] = cities = [];
        }

        if (!cities.TryGetValue(cityId, out var hasGame))
        {
            cities[cityId] = hasGame = new Observable<bool>();
        }

        AddPlayer(id);
        return hasGame;
    }

    /// <summary>Before the first sign-in the device's player has no id: 0 is nobody.</summary>
    public void AddPlayer(long player)
    {
        if (player > 0 && DiscoveredPlayers.Add(player))
        {
            PullPlayer(player);
            OnPlayerAdded?.Invoke();
        }
    }

    public Contest GetContest() => GetContest(AcknowledgeContest.GetContestNum(timeContext.UtcNow));

    public Contest GetContest(int contestNum)
    {
        if (!contests.TryGetValue(contestNum, out var contest))
        {
            contests[contestNum] = contest = new Contest(timeContext) { contestNum = contestNum };
        }

        return contest;
    }

    public void Dispose()
    {
        subscriptions.Dispose();
        chatSubscriptions.Dispose();
    }

    private void OnFeaturesModified(object? sender, EventArgs change) => MeetResidents();

    private void OnRepModified(object? sender, EventArgs change) => UpdateLocalPlayer();

    private void OnGameboardInitialized()
    {
        UpdateLocalPlayer();
        MeetResidents();
        FollowChats();
    }

    private void UpdateLocalPlayerName() => SetPlayerName(LocalPlayer, LocalPlayerInfo.Instance.Blob.PlayerName.Value);

    /// <summary>His game is at hand: nothing is fetched.</summary>
    private void UpdateLocalPlayer()
    {
        if (LocalPlayer > 0)
        {
            queue.Know(LocalPlayer);
            AddPlayer(LocalPlayer);
            UpdateRep(LocalPlayer, LocalPlayerInfo.Instance.Blob);
            UpdateLocalPlayerName();
        }
    }

    /// <summary>The game's own people are there from the day on which the player hears of neighbours.</summary>
    private void MeetResidents()
    {
        var game = ModelRoot.Instance;
        if (game.FeatureMonitoringSystem.IsFeatureUnlocked(ProtoFeature.Social))
        {
            foreach (var resident in game.ProtoDB.EnumerateDataByType<ProtoNpcCity>())
            {
                AddPlayer(resident.PlayerId);
            }
        }
    }

    private void UpdateRep(long player, PlayerBlob blob)
    {
        var current = AcknowledgeContest.GetContestNum(timeContext.UtcNow);
        for (var contest = current - AcknowledgeContest.keepBuckets + 1; contest <= current; contest++)
        {
            if (blob.Rep.GetValueOrDefault(contest) is > 0 and var score)
            {
                GetContest(contest).UpdatePlayer(player, score);
            }
            else
            {
                GetContest(contest).ExcludePlayer(player);
            }
        }
    }
}
