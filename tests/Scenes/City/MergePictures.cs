/*
 * Plays merging, swapping, storing, road building and a project with real mouse input in a real
 * window, and keeps pictures of the steps. A story calls Open to load a saved city, finds suitable
 * buildings, and calls Begin, which creates the picture book and shows the scene. Hold, Carry and
 * Use then work the mouse, with frames run in between so the game can react, and Take adds a
 * picture. Take needs a book, so Begin must come before it. One test takes no pictures: it
 * disturbs drags and checks that no building is lost.
 */
using System.Numerics;
using Spirefold.Engine;
using Spirefold.Engine.Tests;

namespace Spirefold.Scenes;

/// <summary>
/// Plays with the real mouse, and leaves the stories in "pictures" beside the test program: one folder each, in the order of what happens.
/// All of them are told with ./test --long Scenes MergePictures
/// </summary>
[Trait("Needs", "Window")]
public sealed class MergePictures : IDisposable
{
    /// <summary>
    /// The window and the hands get the same title, so change it in this one place.
    /// </summary>
    private const string Title = "Merging";

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("spirefold-merging-");
    private readonly WindowHost host;
    private readonly RealHands hands;
    private PictureBook pictures = null!;

    public MergePictures()
    {
        DataFolder.Use(folder.FullName);
        host = new WindowHost(Title, 1280, 720);
        hands = new RealHands(host, Title);
    }

    private static GameboardModel Board => GameboardModel.Instance;

    /// <summary>
    /// Evaluated anew at each use, so it follows the board. Offset O lists a building of several
    /// tiles once.
    /// </summary>
    private static IEnumerable<TileCoordinates> Buildings => Board.Buildings.Select(static i => new TileCoordinates(i)).Where(static t => Board.Get(t)!.Offset == TileReference.O);

    public void Dispose()
    {
        host.Dispose();
        folder.Delete(recursive: true);
    }

    [Fact]
    public void AMergeOfFive() => Merge("five", 5);

    [Story]
    public void AMergeOfTwo() => Merge("two", 2);

    [Story]
    public void ASwap()
    {
        Open(PlayedCity.Day4);
        // Different buildings of the same footprint: they don't merge as equals, but each fits in
        // the other's place.
        var (held, other) = FindPair(static (a, b) => Board.Get(a)!.Id != Board.Get(b)!.Id && GameboardHelper.GetFootprint(Board.Get(a)!) == GameboardHelper.GetFootprint(Board.Get(b)!));
        Begin("swap", held, other);
        Hold(held);
        Carry(held, other);
        Take("over");
        hands.Lift();
        host.Run(40);
        Take("rests");
        Use("Swap");
        host.Run(6);
        Take("swapped");
        host.Run(40);
        Take("after");
    }

    [Story]
    public void ABlockedPlace()
    {
        Open(PlayedCity.Day4);
        var held = Buildings.First(static t => Board.Get(t)!.Id == "BuildingHomeBasic_1");
        // The nearest road more than two tiles away (squared distance above 4), so the drag is
        // long enough to see.
        var road = Board.Roads.Where(t => (t - held).sqrMagnitude > 4).MinBy(t => (t - held).sqrMagnitude);
        Begin("blocked", held, road);
        Hold(held);
        Carry(held, road);
        Take("over");
        hands.Lift();
        host.Run(50);
        Take("rests");
        // The building rests on the road without being placed, and Escape sends it back.
        hands.Strike("Escape");
        host.Run(30);
        Take("home-again");
    }

    [Story]
    public void StoringAndTakingOut()
    {
        Open(PlayedCity.Day4);
        // Up to eight buildings, each of another kind. The array fixes the choice before storing
        // changes the board.
        foreach (var house in Buildings.DistinctBy(static t => Board.Get(t)!.Id).Take(8).ToArray())
        {
            BuildModeModel.Instance.StoreBuilding(house.index, null);
            host.Run(4);
        }

        // The loop above may have stored one of these, so the city needs a second.
        var held = Buildings.First(static t => Board.Get(t)!.Id == "BuildingHomeBasic_1");
        Begin("storage", held, held);
        Hold(held);
        hands.Lift();
        host.Run(30);
        Take("rests");
        Use("Store");
        host.Run(12);
        Take("stored");
        host.Run(40);
        MergeController.ShowStorage();
        host.Run(60);
        Take("tray");
        var cell = UIContext.Instance.Storage!.GetAllBelow<BuildingStorageDraggableAssetViewModel>()[0].SceneObject;
        var from = HeadlessInput.Find(cell);
        hands.MoveTo(from);
        hands.Press();
        // Moves out of the tray in stages, so that the picture catches the cell half drawn before
        // it goes over the city.
        hands.MoveTo(from + new Vector2(0, 70));
        Take("drawn");
        hands.MoveTo(from + new Vector2(20, 160));
        hands.MoveTo(Eyes.At(held));
        host.Run(20);
        Take("held");
        hands.Lift();
        host.Run(40);
        Take("rests");
        Use(PlaceFromStorage.AcceptButton);
        // Four pictures, six frames apart, follow the building as it settles.
        for (var i = 0; i < 4; i++)
        {
            host.Run(6);
            Take("placed");
        }
    }

    [Story]
    public void ARoadIsDrawn()
    {
        Open(PlayedCity.OldCapital);
        // Two free tiles beside a road; the last of them is where the new road ends.
        var (road, free) = RoadHands.FindRoom(2);
        Begin("road", road, free[^1]);
        hands.Click(Eyes.Find("RoadButton"));
        host.Run(40);
        Take("tool");
        hands.MoveTo(Eyes.At(road));
        hands.Press();
        // The pointer stops at each tile in turn, so the stroke passes over all of them.
        foreach (var tile in free)
        {
            hands.MoveTo(Eyes.At(tile));
        }

        Take("drawn");
        hands.Lift();
        host.Run(20);
        // Lifting the button leaves a plan; RoadAccept then builds it.
        Take("planned");
        hands.Click(Eyes.Find("RoadAccept"));
        host.Run(10);
        Take("built");
        host.Run(40);
        Take("after");
    }

    [Story]
    public void AProjectIsCompleted()
    {
        Open(PlayedCity.Hour1);
        var game = ModelRoot.Instance;
        var schedule = Authoring.Projects.Schedules.First();
        var state = game.ProjectMonitoringSystem.GetProgress(schedule.id)!;
        var house = Buildings.First();
        Begin("project", house, house);
        // Banks just what the project lacks: with 20 points needed and 5 there, 15. The next
        // transaction collects it from the same house, which completes the points.
        Commit(new BankTapToCollectCurrency(
            Board.CityId.Value,
            BankTapToCollectCurrency.CollectReason.NORMAL,
            [new ModifyTapToCollectBankAction { Coord = house, Payload = [new CurrencyPair { Id = schedule.Currency!, Amount = state.Project!.Points - state.Current }] }],
            game.TimeContext.UtcNow));
        Commit(new CollectTapToCollectCurrency(Board.CityId.Value, house, game.TimeContext.UtcNow));
        host.Run(60);
        Take("card");
        hands.Click(Eyes.Find($"Project{schedule.Currency}"));
        host.Run(50);
        Take("page");
        hands.Click(Eyes.Find("CompleteProject"));
        for (var i = 0; i < 6; i++)
        {
            host.Run(15);
            Take("feast");
        }
    }

    private void Open(string city)
    {
        // The save has to be in the folder before the game begins and reads it.
        PlayedCity.PutInto(DataFolder.Path, city);
        PlayedGame.Begin(() => host.Run(1));
        PlayedGame.CloseAll(() => host.Run(30));

        // Each picture takes a while. What moves in them waits for that.
        Clock.MaxDelta = 1 / 60f;
    }

    private void Merge(string story, int size)
    {
        Open(PlayedCity.Day4);
        var group = new MergeGroup(GameboardModel.Instance);
        // Find fills Targets anew for each pair, so the group describes the pair tested last. A
        // pair fits when dropping the first on the second would involve exactly size targets.
        var (house, other) = FindPair((a, b) =>
        {
            group.Find(a.index, b);
            return group.Targets.Count == size;
        });
        Begin(story, house, other);
        Hold(house);
        Take("lifted");
        // Stops halfway for a picture of the drag before reaching the target.
        hands.MoveTo(Vector2.Lerp(Eyes.At(house), Eyes.At(other), 0.5f));
        Take("dragged");
        hands.MoveTo(Eyes.At(other));
        host.Run(40);
        Take("over");
        hands.Lift();
        for (var i = 0; i < 16; i++)
        {
            // Twelve short steps catch the merge itself, four long ones its end: 152 frames in
            // all.
            host.Run(i < 12 ? 6 : 20);
            Take("merges");
        }
    }

    /// <summary>Whatever happens in the middle of a drag: Escape takes the house home, and it can be taken up again.</summary>
    [Story]
    public void AwkwardHandsLoseNothing()
    {
        Open(PlayedCity.Hour1);
        var house = Buildings.First(static t => GameboardHelper.GetFootprint(Board.Get(t)!).IsSingleTile);
        // Counted before the first disturbance; each round must end with the same number.
        var count = Buildings.Count();
        // The order matters: the first resize leaves the window at 900 by 1000 for those in
        // between, so 1500 lies outside it, and the last one restores it.
        Action[] surprises =
        [
            () => hands.Resize(900, 1000),
            () => hands.Strike("Escape"),
            () =>
            {
                hands.Press(3);
                hands.MoveTo(new Vector2(300, 300));
                hands.Lift(3);
            },
            () => hands.MoveTo(new Vector2(1500, 300)),
            () => hands.Resize(1280, 720),
        ];
        foreach (var surprise in surprises)
        {
            Look(house, house);
            Hold(house);
            hands.MoveTo(Eyes.At(house) + new Vector2(70, 40));
            surprise();

            // The city may have scrolled on at the edge of the window.
            if (MergeHandleViewModel.activeHandle is not null)
            {
                hands.Strike("Escape");
            }

            // The button is released even after Escape, or the next round would begin with it
            // still down.
            hands.Lift();
            host.Run(90);
            Assert.Null(PlayedGame.Top);
            Assert.Null(MergeHandleViewModel.activeHandle);
            Assert.Equal(count, Buildings.Count());
        }
    }

    private void Commit(Transaction transaction)
    {
        // Isn't awaited; the ten frames below let it take effect.
        ModelRoot.Instance.TransactionProcessor.CommitAsync(transaction).LogExceptions();
        host.Run(10);
    }

    private void Begin(string story, TileCoordinates from, TileCoordinates to)
    {
        pictures = new PictureBook(story);
        Look(from, to);
        Take("before");
    }

    /// <summary>Two buildings near each other, of which both can be seen.</summary>
    private (TileCoordinates From, TileCoordinates To) FindPair(Func<TileCoordinates, TileCoordinates, bool> fits)
    {
        var houses = Buildings.Where(static t => Board.Land.IsUnlocked(t) && !Board.Get(t)!.IsUnderConstruction).ToArray();
        // Pairs between 2 and 8 tiles apart, nearest first. The query is lazy, so fits runs until
        // a pair also passes the sight check, for at most 30 fitting pairs; after that First
        // throws. Looking moves the camera, which stays on the pair returned.
        return (from a in houses
                from b in houses
                let distance = (a - b).sqrMagnitude
                where distance is > 4 and < 64
                orderby distance
                where fits(a, b)
                select (a, b)).Take(30).First(pair =>
                {
                    Look(pair.a, pair.b);
                    return Eyes.PointOn(pair.a) is not null && Eyes.PointOn(pair.b) is not null;
                });
    }

    private void Hold(TileCoordinates building)
    {
        var id = Board.Get(building)!.Id;
        hands.MoveTo(Eyes.At(building));
        hands.Press();
        // Twelve frames with the button down turn the press into a hold. The check makes sure the
        // intended building was picked up and not one in front of it.
        host.Run(12);
        Assert.Equal(id, MergeHandleViewModel.activeHandle?.Data!.Id);
    }

    private void Carry(TileCoordinates from, TileCoordinates to)
    {
        hands.MoveTo(Vector2.Lerp(Eyes.At(from), Eyes.At(to), 0.5f));
        hands.MoveTo(Eyes.At(to));
        // Time for the game to respond to the new place before a picture or a release.
        host.Run(30);
    }

    /// <summary>Presses a tool over the building.</summary>
    private void Use(string tool) => hands.Click(GuitarPick.All.SelectMany(static p => p.SceneObject.GetAllBelow<BasicButton>()).First(b => b.SceneObject.Name == tool).SceneObject);

    private void Look(TileCoordinates from, TileCoordinates to)
    {
        // The middle between the two tile centres, each half a tile past its coordinate: 4 and 6
        // give 5.5.
        GameboardCameraSystem.Instance.SetCameraFocus(new Vector2(from.x + to.x + 1, from.y + to.y + 1) / 2);
        GameboardCameraSystem.Instance.Zoom.Value = 0.9f;
        host.Run(10);
    }

    private void Take(string name) => pictures.Take(host, name);
}
