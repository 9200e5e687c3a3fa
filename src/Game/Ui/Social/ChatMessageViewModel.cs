using System.Collections;
using System.Globalization;
using Quarn.Content.QLocalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A row of the friends' panel: a message, or a player with his place in a contest or with a game to play.</summary>
public sealed class ChatMessageViewModel : ViewModelBase
{
    private const float CooldownStep = 0.33f;
    private const string Basketball = "BasketballVisit";

    /// <summary>Everybody who is no resident.</summary>
    private const string Mayor = "Mayor";

    private static readonly TextName StarsNeeded = new("Dialogs", "StarsNeeded");

    private readonly Subscriptions subscriptions = new();
    private Observable<string>? playerName;
    private Observable<bool>? minigame;
    private Routine? cooldown;

    public ChatMessage? ChatMessage { get; private set; }

    /// <summary>Set before <see cref="Initialize(ViewModelBase, ChatMessage)"/>, in rows of a contest.</summary>
    public Contest? contest { get; set; }

    public new string Name => playerName?.Value ?? "";

    public LocalizerToken NameToken => GameHelper.TN(Name);

    /// <summary>How long ago it was written, when the row was made.</summary>
    public string Time
    {
        get
        {
            var age = ModelRoot.Instance.TimeContext.UtcNow - (ChatMessage?.CreationTime ?? default);
            return age switch
            {
                { Days: >= 1 } => Ago(age.Days, 'd'),
                { Hours: >= 1 } => Ago(age.Hours, 'h'),
                { Minutes: < 1 } => Ago(age.Seconds, 's'),
                _ => Ago(age.Minutes, 'm'),
            };
        }
    }

    public string Message => ChatMessage?.Text ?? "";

    public bool IsSelf => Author > 0 && Author == LocalPlayerInfo.Instance.Pid.Value.Value;

    public bool HasMinigame => minigame?.Value == true && !IsSelf;

    public bool CanVisit => minigame?.Value == false && !IsSelf;

    public string GetMinigameId => Game.Id;

    /// <summary>The signs of what the game pays to this player beside points of the contest.</summary>
    public string[] PlayButtonIcons => [.. Prizes.Select(SignOf)];

    /// <summary>The same, with how many stars the player's projects still take.</summary>
    public string PrizeText => string.Join("  ", Prizes.Select(Describe));

    public string GetMinigameIcon => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoMinigame>(GetMinigameId)?.Icon ?? "";

    public string GetMinigameBuilding => GetMinigameId == Basketball ? "Basketball Arena" : "Soccer Stadium";

    public int GetTeamGameCooldown => (int)MinigameReady.GetCooldownSeconds(GetMinigameId);

    public bool IsTeamGameCooldown => GetTeamGameCooldown > 0;

    public string CooldownText => GameHelper.LocalizedDuration(TimeSpan.FromSeconds(GetTeamGameCooldown), 2);

    public bool CanPlay => HasMinigame && !IsTeamGameCooldown;

    /// <summary>There is a game, and the player has to wait for the next one.</summary>
    public bool MustWait => HasMinigame && IsTeamGameCooldown;

    public bool HasOnlyCity => !IsSelf && !CanPlay;

    public int GetRank => contest?.GetRank(Author) ?? 1;

    public int GetContestRank => GetRank;

    /// <summary>The player's own, when he looked last.</summary>
    public int FormerRank => IsSelf && Parent is ContestPanelViewModel list ? list.FormerRank : 0;

    public bool HasMoved => FormerRank > 0;

    /// <summary>0 for "st", 1 for "nd", 2 for "rd", and 3 for "th".</summary>
    public int GetRankOrdinal => GetRank % 100 is >= 11 and <= 13 || GetRank % 10 is 0 or > 3 ? 3 : (GetRank % 10) - 1;

    public string GetRankLocKey => GetRankOrdinal switch
    {
        0 => "ChatRankFirst",
        1 => "ChatRankSecond",
        2 => "ChatRankThird",
        _ => "ChatRankOther",
    };

    public int GetRep => contest?.GetScore(Author) ?? 0;

    /// <summary>The template of the player's figure.</summary>
    public string Face => FaceOf(Author);

    private long Author => ChatMessage?.Sender?.Value ?? 0;

    private GuestGame Game => GuestGame.Of(Author);

    /// <summary>What no project can use becomes coins.</summary>
    private IEnumerable<string> Prizes =>
        Game.Currencies.Select(static id => ProjectMonitoringSystem.Instance.CountUseless(id, 1) > 0 ? PlayerBlob.CurrencyCoinId : id).Distinct();

    public static string FaceOf(long player) => ProtoNpcCity.OfPlayer(ModelRoot.Instance.ProtoDB, player)?.Prefab ?? Mayor;

    /// <summary>In lists that name players by their ids.</summary>
    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (models is [long player, ..])
        {
            Initialize(parent, ChatMessage.Of(player));
        }
        else
        {
            base.Initialize(parent, models);
        }
    }

    /// <summary>May come again with somebody else.</summary>
    /// <param name="viewModel">The list that the row is in.</param>
    public void Initialize(ViewModelBase? viewModel, ChatMessage message)
    {
        ChatMessage = message;
        base.Initialize(viewModel, null);
        subscriptions.Dispose();
        playerName = PlayerNameCache.Instance.GetPlayerName(Author);
        minigame = PlayerNameCache.Instance.GetPlayerMinigame(Author, GameboardModel.Instance.CityId.Value ?? GameboardModel.HomeCityId);
        subscriptions.Follow(playerName, () => NotifyPropertyChanged(nameof(Name)));
        subscriptions.Follow(minigame, NotifyAllPropertiesChanged);
        NotifyAllPropertiesChanged();
        MinigameDataChanged();
    }

    /// <summary>Each day brings other games.</summary>
    public void MinigameDataChanged()
    {
        Notify(nameof(GetMinigameId), nameof(GetMinigameBuilding), nameof(GetMinigameIcon), nameof(PlayButtonIcons), nameof(PrizeText), nameof(GetTeamGameCooldown), nameof(IsTeamGameCooldown), nameof(CanPlay), nameof(MustWait), nameof(HasOnlyCity));
        cooldown?.Stop();
        cooldown = IsTeamGameCooldown ? GameComponent.Instance.StartRoutine(TeamGameCooldownLoop()) : null;
    }

    public void OnEditPressed() => (Parent as ChatPanelViewModel)?.OpenNameChangeDialog();

    public void PlayTeamGame() => Travel(toGame: true);

    public void VisitCity() => Travel(toGame: false);

    /// <summary>To the game, or only to the city while there is none.</summary>
    public void Open() => Travel(toGame: CanPlay);

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        (playerName, minigame) = (null, null);
        cooldown?.Stop();
        base.OnDestroy();
    }

    private static string SignOf(string currency) => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(currency)?.FontSprite ?? "";

    private static string Describe(string currency)
    {
        var sprite = $"<sprite name=\"{SignOf(currency)}\">";
        return ProjectMonitoringSystem.Instance.CountMissing(currency) is > 0 and var needed
            ? GameHelper.T2(StarsNeeded, "sprite", sprite, "num", GameHelper.FormatNumber(needed))
            : sprite;
    }

    private static string Ago(int amount, char unit) => string.Create(CultureInfo.InvariantCulture, $"({amount}{unit} ago)");

    private void Travel(bool toGame)
    {
        if (IsSelf)
        {
            return;
        }

        if (toGame)
        {
            VisitController.Show(Game);
        }
        else
        {
            VisitController.Show(Author, GameboardModel.HomeCityId);
        }

        for (var above = Parent; above is not null; above = above.Parent)
        {
            (above as SocialPanelViewModel)?.CloseDialog();
        }
    }

    private IEnumerator TeamGameCooldownLoop()
    {
        while (IsTeamGameCooldown)
        {
            Notify(nameof(GetTeamGameCooldown), nameof(CooldownText));
            yield return Engine.Wait.Seconds(CooldownStep);
        }

        Notify(nameof(IsTeamGameCooldown), nameof(CanPlay), nameof(MustWait), nameof(HasOnlyCity));
    }

    private void Notify(params ReadOnlySpan<string> members)
    {
        foreach (var member in members)
        {
            NotifyPropertyChanged(member);
        }
    }
}
