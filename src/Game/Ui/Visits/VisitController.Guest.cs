using System.Numerics;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;
using Spirefold.Engine;

namespace Spirefold;

// What a guest sees and plays.
public sealed partial class VisitController
{
    private static readonly RecordName<ProtoMinigame> FriendsMinigame = new("PachinkoVisit");
    private static readonly RecordName<ProtoMinigame> NpcMinigame = new("BasketballVisit");

    /// <summary>The game that the visit is about, if any.</summary>
    public string? MinigameId { get; }

    /// <summary>That game, when the guest can play it: it is ready and begun nowhere else, or he has begun it here.</summary>
    public string? PlayableMinigame =>
        HasBegunMinigame || (!string.IsNullOrEmpty(MinigameId) && MinigameHost == 0 && MinigameReady.GetCooldownSeconds(MinigameId) < 1) ? MinigameId : null;

    private bool HasBegunMinigame => MinigameHost == Host;

    // In whose city the player has begun it and not collected yet; 0 for nobody's.
    private long MinigameHost => FindHost(MinigameId ?? "");

    private string Whose => npcCity is null ? "friend" : "npc";

    /// <summary>Who began a game in somebody else's city, and hasn't finished it, is taken back there.</summary>
    public static void OfferReturn(CityData home)
    {
        if (ToDoList.HasController<VisitController>())
        {
            return;
        }

        string[] games = [FriendsMinigame, NpcMinigame];
        if (Array.Find(games, game => home.MinigameHosts.GetValueOrDefault(game) >= 1 && !MinigameController.IsOver(game)) is not { } begun)
        {
            return;
        }

        TravelTo(begun, home.MinigameHosts[begun]);
    }

    /// <summary>Takes the player to a game, or to where he has begun it: until it is over he can play it nowhere else.</summary>
    public static void Show(GuestGame game) => TravelTo(game.Id, FindHost(game.Id) is > 0 and var host ? host : game.Host);

    public void PlayMinigame()
    {
        if (PlayableMinigame is { } game)
        {
            MinigameController.Show(Host, game);
        }
    }

    private static long FindHost(string game) => Player.Cities.Values.Max(city => city.MinigameHosts.GetValueOrDefault(game));

    private static void TravelTo(string game, long host)
    {
        if (host != NpcHost)
        {
            Show(host, GameboardModel.HomeCityId, game);
        }
        else if (NpcCityAvailableViewModel.FindCity() is { } city)
        {
            Show(city, playsAtOnce: true);
        }
    }

    private static void Commit(Transaction transaction) => ModelRoot.Instance.TransactionProcessor.CommitAsync(transaction).LogExceptions();

    private static void Track(string what, string? whose) => StatManager.TrackCount("neighbor", "visit", what, whose, null, ModelRoot.Instance.CityScoreText, 1);

    private static void LookAtMinigame()
    {
        foreach (var index in Board.MinigameBuildings.Keys.Take(1))
        {
            var center = GameboardHelper.GetCenter(new TileCoordinates(index), GameboardHelper.GetFootprint(Board.Get(index)!));
            Camera.LookAtMe(new Vector2(center.X, center.Z), 1);
        }
    }

    private CloudCurtain CloseClouds(RecordName<ProtoPrefab> screen, Observable<string> name)
    {
        var go = GameHelper.AddChild(UIContext.Instance.DialogRoot1, KvAssetManager.Load<SceneObject>(UIHelper.GetDialogData(screen)!.prefabPath!))!;
        go.Get<LoadingScreenViewModel>()!.Initialize(name, loadingProgress, Failed);
        return go.Get<CloudCurtain>()!;
    }

    private void OpenClouds()
    {
        clouds?.Open();
        clouds = null;
    }

    private void ShowVisitBar()
    {
        if (UIContext.Instance is { VisitBar: { } bar, VisitPanel: { } panel })
        {
            bar.Active = panel.Active = true;
            var host = bar.Get<VisitBarViewModel>()!;
            host.Show(Neighbour, HostName, Board.GetAverageCurrencyPerHourObservable(PlayerBlob.CurrencyCoinId), Board.CityScore);
            host.OnVisitExit = TryExit;
            panel.Get<VisitPanelViewModel>()!.Initialize(this);
        }
    }

    /// <summary>Who came for the game plays at once.</summary>
    private void OfferMinigame()
    {
        if (HasBegunMinigame || PlaysAtOnce)
        {
            PlayMinigame();
        }
        else if (PlayableMinigame is not null)
        {
            LookAtMinigame();
        }
    }

    /// <summary>Those of this week and the last one lie over their roofs, for guests to see.</summary>
    private async Task ShowGivenHearts(CityData city)
    {
        var (now, hearts) = (ModelRoot.Instance.TimeContext.UtcNow, new Dictionary<int, List<TileVisit>>());
        foreach (var time in (DateTimeOffset[])[now.AddSeconds(-VisitCity.bucketDuration), now])
        {
            var log = await ClientPackages.Instance.Storage.Service.GetBlob(VisitCity.GetVisitBlobId(new Pid(Neighbour), CityId, time), BlobType.Append);
            VisitLog.Read(log.Blob?.Blob ?? "", city.Salt, hearts);
        }

        city.VisitData.ReplaceWith(hearts);
    }

    /// <summary>
    /// What was won in a town that is gone is collected at home, or the player would look for it at every start. A town that was only
    /// slow to answer is still there, with the balls that are left.
    /// </summary>
    private void PayForLostTown()
    {
        if (Failed && hasAnswer && VisitingCity is null && HasBegunMinigame)
        {
            CollectMinigameDialogControllerVisit.Show(Host, Board.CityId.Value!, MinigameId!);
        }
    }
}
