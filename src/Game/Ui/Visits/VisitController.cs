using System.Collections;
using System.Numerics;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// A visit to somebody else's city. Clouds close over the own one and open over that of the host, and the same on the way home. Wherever it
/// breaks off, the player is home afterwards.
/// </summary>
public sealed partial class VisitController : GameController
{
    private static readonly RecordName<ProtoPrefab> LoadingScreen = new("LoadingScreen");
    private static readonly RecordName<ProtoPrefab> LoadingScreenReturnVisit = new("LoadingScreenReturnVisit");

    private readonly CoroutineHandle journey = new();
    private readonly List<VisitCityAction> likeActions = [];
    private CloudCurtain? clouds;
    private Transform[]? enabledUI = [];
    private bool isAway;
    private bool isLeaving;

    private VisitController(long host, string? cityId, string? minigameId, Observable<string> hostName, ProtoNpcCity? npcCity)
    {
        (Host, CityId, MinigameId, HostName, this.npcCity) = (host, cityId ?? "", minigameId, hostName, npcCity);
        FindTown().LogExceptions();
    }

    /// <summary>Whose city it is; 1 for all of the game's own people.</summary>
    public long Host { get; }

    /// <summary>As whom the host is known among the neighbours, and gets hearts, whichever way has led here.</summary>
    public long Neighbour => npcCity is { PlayerId: > 0 } known ? known.PlayerId : Host;

    public Observable<string> HostName { get; }

    public string CityId { get; }

    /// <summary>Says at the end which building the visitor likes.</summary>
    public EmojiHandleViewModel? EmojiHandle { get; set; }

    public override string Name => "Visit";

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    /// <summary>Nothing, until the clouds have opened over the host's city.</summary>
    public override IEnumerable<Transform>? EnabledUI => enabledUI;

    private static GameboardModel Board => GameboardModel.Instance;

    private static GameboardCameraSystem Camera => GameboardCameraSystem.Instance;

    private static PlayerBlob Player => LocalPlayerInfo.Instance.Blob;

    private bool IsThere => enabledUI is null;

    /// <summary>The guest comes for the game, and not only to where there is one.</summary>
    private bool PlaysAtOnce { get; init; } = true;

    /// <summary>Travels to another player's city.</summary>
    /// <param name="minigameId">The game that the journey is about, if any.</param>
    public static void Show(long host, string cityId, string? minigameId = null) =>
        ToDoList.Add(new VisitController(host, cityId, minigameId, PlayerNameCache.Instance.GetPlayerName(host), null));

    /// <summary>Travels to a city of the game's own people.</summary>
    public static void Show(ProtoNpcCity city) => Show(city, playsAtOnce: false);

    public override void Enter()
    {
        isAway = true;
        viewAtHome = (Camera.FocusTarget, Camera.Zoom.Value);
        WholeHud.Hide();
        Board.RemoveAllEconomyDeltas?.Invoke(true);
        clouds = CloseClouds(LoadingScreen, HostName);
        journey.Start(Travel(Arrive()), GameComponent.Instance);
    }

    /// <summary>Whatever was on top may have brought back parts of the HUD that stay at home.</summary>
    public override void Resume()
    {
        if (IsThere)
        {
            WholeHud.Show();
        }
    }

    /// <summary>For the button: before the guest has arrived, and once he is leaving, it does nothing.</summary>
    public void TryExit()
    {
        if (IsThere)
        {
            Exit();
        }
    }

    /// <summary>Begins the way home, at the end of which the visit leaves the list.</summary>
    public override void Exit()
    {
        if (isLeaving)
        {
            return;
        }

        (isLeaving, enabledUI) = (true, []);
        Track("return_home", Whose);
        WholeHud.Hide();
        SendLikes();
        var wasClosed = clouds;
        clouds = CloseClouds(LoadingScreenReturnVisit, Failed ? HostName : PlayerNameCache.Instance.GetPlayerName(LocalPlayerInfo.Instance.Pid.Value.Value));
        if (wasClosed is not null)
        {
            clouds.TakeOver(wasClosed);
        }

        journey.Start(Travel(GoHome()), GameComponent.Instance);
    }

    public override void Cleanup()
    {
        base.Cleanup();
        journey.Stop();
        ComeHome();
    }

    /// <summary>Notes that the visitor likes a building. The host hears of it when the visit ends.</summary>
    public void SendLike(TileCoordinates coord, string payload) => likeActions.Add(new VisitCityAction { X = coord.x, Z = coord.y, Data = payload });

    private static void Show(ProtoNpcCity city, bool playsAtOnce)
    {
        var name = GameHelper.T(city.GetNpcCharacterLocPackage(), city.GetNpcCharacterNameLocKey());
        ToDoList.Add(new VisitController(NpcHost, city.CityId, city.MinigameId, new Observable<string>(name), city) { PlaysAtOnce = playsAtOnce });
    }

    private IEnumerator Arrive()
    {
        while (!clouds!.IsClosed || IsWaitingForTown())
        {
            yield return null;
        }

        if (!TryLoadCity())
        {
            Exit();
            yield break;
        }

        while (IsBuilding())
        {
            yield return null;
        }

        Commit(new VisitCity(Neighbour, CityId, ModelRoot.Instance.TimeContext.UtcNow));
        Track("view", Whose);
        ShowVisitBar();
        Board.SendLike = SendLike;
        enabledUI = null;
        WholeHud.Show();
        ShowGivenHearts(VisitingCity!).LogExceptions();
        OpenClouds();
        OfferMinigame();
    }

    private IEnumerator GoHome()
    {
        while (!clouds!.IsClosed)
        {
            yield return null;
        }

        LoadHome();
        while (IsBuilding())
        {
            yield return null;
        }

        ComeHome();
        Track("arrive_home", null);
        base.Exit();
    }

    private IEnumerator Travel(IEnumerator steps)
    {
        while (TryStep(steps))
        {
            yield return null;
        }
    }

    private bool TryStep(IEnumerator steps)
    {
        try
        {
            return steps.MoveNext();
        }
        catch (Exception exception)
        {
            Log<VisitController>.Error(exception, "The visit to {0} broke off.", HostName.Value);
            base.Exit();
            return false;
        }
    }

    /// <summary>Gives back all that the visit took, once.</summary>
    private void ComeHome()
    {
        if (!isAway)
        {
            return;
        }

        isAway = false;
        LoadHome();
        VisitingBlob?.Dispose();
        OpenClouds();
        WholeHud.Show();
        UIRootViewModel.Instance?.ShowCityPanel();
        PayForLostTown();
    }
}
