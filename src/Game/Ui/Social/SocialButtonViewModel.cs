using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>What is new among friends, for the badge of their button and for the tabs of their panel, which it outlives.</summary>
public sealed class SocialButtonViewModel : ViewModelBase
{
    private const float CooldownStep = 0.33f;

    private static readonly PerHost<SocialButtonViewModel?> Current = new(static () => null);
    private static readonly string[] VisitGames = ["PachinkoVisit", "BasketballVisit"];

    private readonly Subscriptions subscriptions = new();
    private readonly Subscriptions contestSubscriptions = new();
    private readonly Subscriptions chatSubscriptions = new();

    /// <summary>Games that can be played, and that the player has seen in the list.</summary>
    private readonly HashSet<string> seenGames = [];
    private string? minigameId;
    private string? minigameCooldownId;
    private Routine? cooldown;

    public enum BadgeType
    {
        NUMBER = 0,
        NOTIF = 1,
    }

    public static SocialButtonViewModel? Instance => Current.Value is { IsDestroyed: false } alive ? alive : null;

    public Observable<int> UnreadMessageCount { get; } = new();

    /// <summary>A game can be played at a friend's now.</summary>
    public Observable<bool> HasMinigameToPlay { get; } = new();

    /// <summary>One became ready since the player last looked.</summary>
    public Observable<bool> NewMinigame { get; } = new();

    /// <summary>The player's place in the contest is another than when he last looked.</summary>
    public Observable<bool> NewRank { get; } = new();

    public int GetUnreadMessageCount => UnreadMessageCount.Value;

    public bool HasUnreadMessages => GetUnreadMessageCount > 0;

    public bool HasMinigameAvailable => minigameId is not null;

    /// <summary>Whole seconds until the next game, at least 1.</summary>
    public int GetMinigameCooldown => Math.Max(1, (int)MinigameReady.GetCooldownSeconds(minigameCooldownId));

    public bool HasNewMinigame => NewMinigame.Value;

    public bool HasRankChanged => NewRank.Value;

    public bool HasCompletedContest => ContestResultsDialogController.AnyCompletedContests();

    /// <summary>The player never looked at a contest.</summary>
    public bool IsContestUnknown => LocalPlayerInfo.Instance.Blob.LastSeenRank.Count == 0;

    public bool HasBadge => HasUnreadMessages || HasNews;

    /// <summary>The number on the badge; 0 for a dot.</summary>
    public int GetBadge => HasNews ? 0 : GetUnreadMessageCount;

    public BadgeType GetBadgeType => GetBadge < 1 ? BadgeType.NOTIF : BadgeType.NUMBER;

    public string BadgeText => GetBadgeType == BadgeType.NOTIF ? "!" : GetBadge.ToString(System.Globalization.CultureInfo.CurrentCulture);

    /// <summary>The tab that was looked at last; its news is none any more.</summary>
    public SocialPanelViewModel.PanelType LastPanel
    {
        get;
        set
        {
            field = value;
            if (value == SocialPanelViewModel.PanelType.GAMES)
            {
                seenGames.UnionWith(VisitGames.Where(IsOffered));
                NewMinigame.Value = false;
            }

            NewRank.Value &= value != SocialPanelViewModel.PanelType.CONTEST;
            NotifyBadge();
        }
    }

    private bool HasNews => HasNewMinigame || HasRankChanged || HasCompletedContest;

    /// <summary>The result of a contest was seen.</summary>
    public void ClearContestBadge() => NotifyBadge();

    public void Press() => UIRootViewModel.Instance?.OnTeamButtonPressed();

    /// <summary>Once, when the game's systems are there.</summary>
    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        subscriptions.Dispose();
        var game = ModelRoot.Instance;
        var (board, games, players) = (game.GameboardModel, game.MinigameSystem, game.PlayerNameCache);
        subscriptions.Add(() => board.OnGameboardInitialized += OnGameboardInitialized, () => board.OnGameboardInitialized -= OnGameboardInitialized);
        subscriptions.Add(() => board.CheckForNewContestRank += CheckForNewContestRank, () => board.CheckForNewContestRank -= CheckForNewContestRank);
        subscriptions.Add(() => games.OnMinigameReady += HandleMinigameReady, () => games.OnMinigameReady -= HandleMinigameReady);
        subscriptions.Add(() => games.OnMinigamePlayed += HandleMinigamePlayed, () => games.OnMinigamePlayed -= HandleMinigamePlayed);

        // With a day of games, now and then a contest ends too.
        subscriptions.Add(() => games.OnMinigameRollOver += OnContestNumChanged, () => games.OnMinigameRollOver -= OnContestNumChanged);
        subscriptions.Add(() => players.OnPlayersLoaded += CheckForNewContestRank, () => players.OnPlayersLoaded -= CheckForNewContestRank);
        subscriptions.Add(() => players.OnPlayersLoaded += CheckForNewGames, () => players.OnPlayersLoaded -= CheckForNewGames);
        subscriptions.Add(() => games.OnMinigameRollOver += CheckForNewGames, () => games.OnMinigameRollOver -= CheckForNewGames);
        subscriptions.Follow(players.CurrentContestNum, OnContestNumChanged);
        OnContestNumChanged();
        OnGameboardInitialized();
        NotifyAllPropertiesChanged();
    }

    protected override void OnAwake() => Current.Value = this;

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        contestSubscriptions.Dispose();
        chatSubscriptions.Dispose();
        cooldown?.Stop();
        base.OnDestroy();
    }

    private void OnGameboardInitialized()
    {
        chatSubscriptions.Dispose();
        if (ModelRoot.Instance.ChatManager.GetChat(ChatManager.kTempSpirefoldConversationId) is { } chat)
        {
            chatSubscriptions.Follow(chat.UnreadMessages, () => ShowUnread(chat.UnreadMessages.Value));
            ShowUnread(chat.UnreadMessages.Value);
        }

        CheckMinigames();
    }

    private void ShowUnread(int count)
    {
        UnreadMessageCount.Value = count;
        NotifyBadge();
    }

    private void CheckMinigames()
    {
        minigameId = Array.Find(VisitGames, static id => MinigameReady.GetCooldownSeconds(id) <= 0);
        minigameCooldownId = minigameId is null ? VisitGames.MinBy(MinigameReady.GetCooldownSeconds) : null;
        HasMinigameToPlay.Value = HasMinigameAvailable;
        NotifyPropertyChanged(nameof(HasMinigameAvailable));
        cooldown?.Stop();
        cooldown = HasMinigameAvailable ? null : GameComponent.Instance.StartRoutine(ShowCooldown());
    }

    private IEnumerator ShowCooldown()
    {
        while (!HasMinigameAvailable)
        {
            NotifyPropertyChanged(nameof(GetMinigameCooldown));
            yield return Engine.Wait.Seconds(CooldownStep);
        }

        NotifyBadge();
    }

    private void HandleMinigameReady(string id)
    {
        if (!VisitGames.Contains(id))
        {
            return;
        }

        if (!HasMinigameToPlay.Value)
        {
            minigameId = id;
            HasMinigameToPlay.Value = true;
            NotifyPropertyChanged(nameof(HasMinigameAvailable));
        }

        CheckForNewGames();
    }

    /// <summary>Each friend has one of the games, so that none of them may have the one that is ready.</summary>
    private static bool IsOffered(string id) => MinigameReady.GetCooldownSeconds(id) <= 0 && GamePanelViewModel.Games.Contains(id);

    private void CheckForNewGames()
    {
        NewMinigame.Value = VisitGames.Any(id => !seenGames.Contains(id) && IsOffered(id));
        NotifyBadge();
    }

    private void HandleMinigamePlayed(string id)
    {
        seenGames.Remove(id);
        CheckForNewGames();
        if (id == minigameId)
        {
            CheckMinigames();
        }
    }

    private void OnContestNumChanged()
    {
        contestSubscriptions.Dispose();
        var contest = PlayerNameCache.Instance.CurrentContest;
        contestSubscriptions.Add(() => contest.OnContestUpdated += CheckForNewContestRank, () => contest.OnContestUpdated -= CheckForNewContestRank);
        CheckForNewContestRank();
    }

    private void CheckForNewContestRank()
    {
        var players = PlayerNameCache.Instance;
        if (players.AreContestsReady())
        {
            var (contest, game) = (players.GetContest(players.CurrentContestNum.Value), LocalPlayerInfo.Instance);
            NewRank.Value = game.Blob.LastSeenRank.TryGetValue(contest.contestNum, out var seen) && seen != contest.GetRank(game.Pid.Value.Value);
            NotifyBadge();
        }
    }

    private void NotifyBadge()
    {
        foreach (var member in (ReadOnlySpan<string>)[nameof(HasBadge), nameof(GetBadge), nameof(GetBadgeType), nameof(BadgeText), nameof(IsContestUnknown)])
        {
            NotifyPropertyChanged(member);
        }
    }
}
