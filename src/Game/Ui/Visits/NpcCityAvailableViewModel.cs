using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>The way to the city of the game's own people.</summary>
public sealed class NpcCityAvailableViewModel : ViewModelBase
{
    private static readonly RecordName<ProtoMinigame> VisitGame = new("BasketballVisit");

    private readonly Subscriptions subscriptions = new();

    public bool HasNpcCity => FindCity() is not null;

    /// <summary>Who lives there.</summary>
    public string GetHostName => FindCity() is { } city ? GameHelper.T(city.GetNpcCharacterLocPackage(), city.GetNpcCharacterNameLocKey()) : "";

    public bool HasMinigameAvailable => MinigameReady.GetCooldownSeconds(VisitGame) < 1;

    private static string? CityId => ModelRoot.Instance.ProtoDB.GetSetting(Settings.NpcCityVisit)?.stringValue;

    public void OnVisitNpcCity()
    {
        if (FindCityToVisit() is { } city)
        {
            StatManager.TrackCount("hud_click", "neighbor_visit", "click", null, null, ModelRoot.Instance.CityScoreText, 1);
            VisitController.Show(city);
        }
    }

    /// <summary>Null when the player can't go there now; the log says why.</summary>
    internal static ProtoNpcCity? FindCityToVisit()
    {
        if (GameboardModel.Instance.Visiting)
        {
            Log<NpcCityAvailableViewModel>.Error("Attempting to visit an NPC City when already in visit mode");
        }
        else if (string.IsNullOrEmpty(CityId))
        {
            Log<NpcCityAvailableViewModel>.Error("Could not find npcCityVisit setting");
        }
        else if (FindCity() is not { } city)
        {
            Log<NpcCityAvailableViewModel>.Error("Could not find ProtoNpcCity {0}", CityId);
        }
        else
        {
            return city;
        }

        return null;
    }

    protected override void OnStart()
    {
        Initialize(null, null);
        var (board, games) = (GameboardModel.Instance, ModelRoot.Instance.MinigameSystem);
        subscriptions.Add(() => board.OnGameboardInitialized += NotifyAllPropertiesChanged, () => board.OnGameboardInitialized -= NotifyAllPropertiesChanged);
        subscriptions.Add(() => games.OnMinigameReady += OnMinigameChanged, () => games.OnMinigameReady -= OnMinigameChanged);
        subscriptions.Add(() => games.OnMinigamePlayed += OnMinigameChanged, () => games.OnMinigamePlayed -= OnMinigameChanged);
        NotifyAllPropertiesChanged();
    }

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        base.OnDestroy();
    }

    internal static ProtoNpcCity? FindCity() => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoNpcCity>(CityId ?? "");

    private void OnMinigameChanged(string id) => NotifyAllPropertiesChanged();
}
