using System.Numerics;
using Spirefold.Authoring.Screens;
using Spirefold.Engine;
using TransactionSystem.Hooks;
using static Spirefold.BuildModeModel;

namespace Spirefold.Scenes;

/// <summary>Moves, merges, swaps and stores buildings with the mouse, in the whole game.</summary>
public sealed class MergeTests : IDisposable
{
    private static readonly int Drops = LongRuns.Choose(seconds: 60, full: 5_000);

    private readonly HeadlessHost host = new();
    private readonly Random random = new(11);

    public MergeTests()
    {
        // Now and then somebody walks before the house that is to be touched.
        SharedRandom.Seed(11);
        PlayedCity.PutInto(DataFolder.Path, PlayedCity.Day4);
        PlayedGame.Begin(() => host.Step());
        PlayedGame.Close(() => host.StepSeconds(1));
        PlayedGame.TakeLand(() => host.StepSeconds(1));
    }

    private static ModelRoot Game => ModelRoot.Instance;

    private static GameboardModel Board => GameboardModel.Instance;

    private static MergeHandleViewModel? Handle => MergeHandleViewModel.activeHandle;

    private static IEnumerable<int> Standing =>
        Board.Data!.Where(static t => t.Value.Offset == TileReference.O && t.Value.ZoneType(Game.ProtoDB) is not (ZoneType.EMPTY or ZoneType.HOLE or ZoneType.ROAD)).Select(static t => t.Key);

    private static TileCoordinates[] Buildings =>
        [.. Standing.Where(static i => !Board.Get(i)!.IsUnderConstruction && Board.Land.IsUnlocked(i)).Select(static i => new TileCoordinates(i))];

    /// <summary>A small one that merges, and that stands nowhere in the city.</summary>
    private static string MissingHome =>
        Game.ProtoDB.EnumerateDataByType<ProtoBuilding>().First(static b => b is { Home: true, ConstructionData: { X: 1, Z: 1 } } && MergeTiles.CanMerge(Game.ProtoDB, b.id) && Board.GetExactZoneCount(b.id) == 0).id;

    public void Dispose() => host.Dispose();

    [Fact]
    public void OnFreeLandABuildingMoves()
    {
        var (house, land) = (Buildings.First(IsSmall), Board.Empty.First(t => Board.Land.IsUnlocked(t)));
        var (id, colors) = (Board.Get(house)!.Id, BuildingPaint.NameOf(house));
        Drop(house, land);
        Settle();
        Assert.Equal((id, colors, true), (Board.Get(land)!.Id, BuildingPaint.NameOf(land), Board.Get(house)!.IsEmpty));
        CheckCity();
    }

    [Fact]
    public void OnItsLikeItBecomesABetterOne()
    {
        var alike = Buildings.GroupBy(static t => Board.Get(t)!.Id).First(static g => g.Count() > 1 && MergeTiles.CanMerge(Game.ProtoDB, g.Key)).ToArray();
        var better = ProtoBuilding.Find(Game.ProtoDB, Board.Get(alike[0])!.Id)!.ConstructionData.UpgradeTo;
        Drop(alike[0], alike[1]);
        Settle();
        Assert.Equal(better, Board.Get(alike[1])!.Id);
        CheckCity();
    }

    /// <summary>What comes of it stays where the player pressed, or comes to the road if that has none. Where the other one stood, a site is to be seen.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OneTapMergesBeforeThePlayersEyesAndNeverLeavesTheRoad(bool hasRoad)
    {
        // The only two of their kind.
        var kind = MissingHome;
        var pressed = Buildings.First(static t => IsSmall(t) && HasRoad(t));
        var other = Buildings.Where(t => t != pressed && IsSmall(t) && HasRoad(t)).MinBy(t => (t - pressed).sqrMagnitude);
        host.Run(() => Gift.Put(pressed, new TileData(kind, pressed.index)));
        host.Run(() => Gift.Put(other, new TileData(kind, other.index)));
        if (!hasRoad)
        {
            var lonely = Board.Empty.Where(Board.Land.IsUnlocked).MaxBy(static t => Board.Roads.Min(r => (r - t).sqrMagnitude));
            var building = Board.Get(pressed)!;
            host.Run(() => Gift.Put(lonely, building.Clone()));
            host.Run(() => Gift.Put(pressed, new TileData("BuildingEmpty", pressed.index)));
            pressed = lonely;
            host.Step(5);
        }

        var better = ProtoBuilding.Find(Game.ProtoDB, Board.Get(pressed)!.Id)!.ConstructionData.UpgradeTo;
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(pressed.x, pressed.y));
        MergeController.MergeTile(pressed.index);
        host.StepUntil(static () => Handle is { IsMerging: true });
        Assert.All([pressed, other], static t => Assert.True(Eyes.IsInWindow(Eyes.At(t)), $"{t} is out of sight."));
        Settle();
        host.StepSeconds(1);
        Assert.Equal(better, Board.Get(hasRoad ? pressed : other)!.Id);
        var site = Engine.Scenes.FindComponents<ConstructionState>().Single(static s => s.SceneObject.ActiveInHierarchy);
        Assert.True(site.SceneObject.GetAllBelow<MeshRenderer>().Max(static r => r.Bounds.Max.Y) > 0.15f, "It looks like a yard.");
        CheckCity();
    }

    [Fact]
    public void ASignAtTheEdgeLeadsToAPartnerAndTheToolsComeAlong()
    {
        var home = Buildings.Where(static t => Board.Get(t)!.Id == "BuildingHomeBasic_1").MaxBy(static t => t.sqrMagnitude);
        MergeController.ShowPartners(home.index);
        host.StepSeconds(1.5);
        Game.GameboardCameraSystem.Zoom.Value = 1;
        host.StepSeconds(0.5);
        host.Player.Tap(UIContext.Instance.CompassRoot!.GetAllBelow<MergeCompassViewModel>().MaxBy(static c => c.GetCompassNum)!.SceneObject.Find("Pill")!);
        host.StepSeconds(1);
        var focus = Game.GameboardCameraSystem.FocusPoint.Value;
        Assert.Contains(Buildings, t => Board.Get(t)!.Id == Board.Get(home)!.Id && Vector2.Distance(new Vector2(t.x + 0.5f, t.y + 0.5f), focus) < 0.1f);
        Use("Cancel");
        Settle();
        CheckCity();
    }

    [Fact]
    public void AGiftInvitesNobodyToMerge()
    {
        var place = Board.Empty.First(Board.Land.IsUnlocked).index;
        MergeController.ShowTileData(place, new TileData("BuildingHomeBasic_1", place));
        host.StepSeconds(1);
        Assert.NotNull(Handle);
        Assert.DoesNotContain(GuitarPick.All, static p => p.SceneObject.Get<MergeTargetPickViewModel>() is not null);
        Settle();
        CheckCity();
    }

    [Fact]
    public void WhoReachesForTheNextHouseHasItAtOnce()
    {
        var (house, group) = FindFive();
        Drop(house, group);
        host.StepSeconds(0.6);
        Assert.True(Handle!.IsMerging);
        var next = Buildings.First(t => IsSmall(t) && Board.Get(t)!.Id != Board.Get(house)!.Id && Eyes.PointOn(t) is not null);
        host.Player.Press(Eyes.PointOn(next)!.Value);
        host.StepSeconds(0.3);
        Assert.Equal(next.index, Handle?.Origin);
        host.Player.Lift();
        Settle();
        CheckCity();
    }

    [Theory]
    [InlineData("door")]
    [InlineData("roof")]
    [InlineData("arrow")]
    public void AMarkedPartnerThatIsTappedTakesIt(string part)
    {
        var (house, group) = FindFive();
        var id = Board.Get(group)!.Id;
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(group.x, group.y));
        host.Step(2);
        var points = Buildings.Where(t => t != house && Board.Get(t)!.Id == id).OrderBy(t => (t - group).sqrMagnitude).Select(t => Eyes.PointOn(t, fromRoof: part == "roof")).OfType<Vector2>().ToArray();
        MergeController.ShowTileData(house.index);
        host.StepSeconds(0.5);

        // The nearest may stand behind the tools of the one in the hand.
        var point = points.First(static p => Eyes.FindTop(p)?.GetAbove<FrostingToolViewModel>() is null);

        // The tools can be reached past the marks.
        var tools = GuitarPick.All.Single(static p => p.SceneObject.Get<FrostingToolViewModel>() is not null);
        var marks = GuitarPick.All.Where(static p => p.SceneObject.Get<MergeTargetPickViewModel>() is not null).ToArray();
        Assert.NotEmpty(marks);
        Assert.All(marks, m => Assert.True(m.Control!.Transform.SiblingIndex < tools.Control!.Transform.SiblingIndex));
        var merged = Board.GetExactZoneCount(id!);
        if (part == "arrow")
        {
            host.Player.Tap(marks.MinBy(m => Vector2.Distance(HeadlessInput.Find(m.Content!), point))!.Content!);
        }
        else
        {
            host.Player.Tap(point);
        }

        Settle();
        Assert.True(Board.GetExactZoneCount(id!) < merged);
        CheckCity();
    }

    [Fact]
    public void OnAnotherItChangesPlacesWhenThePlayerSaysSo()
    {
        var house = Buildings.First(IsSmall);
        var other = Buildings.First(t => IsSmall(t) && Board.Get(t)!.Id != Board.Get(house)!.Id);
        var before = (Look(house), Look(other));
        Drop(house, other);
        host.StepSeconds(1);
        Assert.True(Handle!.IsResting);
        Use("Swap");
        Settle();
        Assert.Equal(before, (Look(other), Look(house)));
        CheckCity();

        static (string? Id, string? Colors) Look(TileCoordinates tile) => (Board.Get(tile)!.Id, BuildingPaint.NameOf(tile));
    }

    [Fact]
    public void WhoChangesWhatOthersEarnShowsItBeforeTheDrop()
    {
        var items = CityEconomy.Instance;
        var park = Buildings
            .Where(t => EffectOf(t) is { Modifier: ProtoEconomyModifierType.BONUS or ProtoEconomyModifierType.BASE } && items.GetAffects(t.index, EffectOf(t)!.Items![0])?.Any(Board.Buildings.Contains) == true)
            .First(IsInSight);
        Drop(park, park);
        host.StepSeconds(0.3);
        Assert.True(Handle!.hasAoeBonus.Value);
        Assert.Contains(GuitarPick.All, static p => p.Owner != Handle.SceneObject && p.SceneObject.Get<EconomyDeltaViewModel>() is not null);
        Settle();
        CheckCity();

        bool IsInSight(TileCoordinates tile)
        {
            Game.GameboardCameraSystem.SetCameraFocus(new Vector2(tile.x + 0.5f, tile.y + 0.5f));
            host.Step(2);
            return Eyes.PointOn(tile) is not null;
        }

        static ProtoAreaOfEffect? EffectOf(TileCoordinates tile) =>
            ProtoBuilding.Find(Game.ProtoDB, Board.Get(tile)!.Id)!.AreaOfEffect is { Items: { } items } effect && !items.Contains(CityEconomy.CarVisit) ? effect : null;
    }

    [Fact]
    public void WhatOthersWouldEarnHidesNothingInTheHand()
    {
        var place = Buildings.Where(IsSmall).MaxBy(static t => Buildings.Count(b => (b - t).sqrMagnitude < 9));
        MergeController.ShowTileData(place.index, new TileData("BuildingMuseum", place.index));
        host.StepSeconds(2);
        Assert.True(GuitarPick.All.Count(static p => p.Owner != Handle!.SceneObject && p.SceneObject.Get<EconomyDeltaViewModel>() is not null) > 8);
        var middle = Handle!.Transform.Position + new Vector3(0.5f, 0, 0.5f);
        Assert.All([0.1f, 0.3f, 0.5f, 0.7f], height => Assert.Null(Eyes.FindTop(Eyes.At(middle with { Y = height }))?.GetAbove<GuitarPick>()));
        Settle();
        CheckCity();
    }

    [Fact]
    public void TheCityStandsStillWhileThePlayerAims()
    {
        var camera = Game.GameboardCameraSystem;
        TakeUp(Buildings.First(IsSmall));
        foreach (var (x, y, isEdge) in new[] { (0.88f, 0.5f, false), (0.5f, 0.85f, false), (0.12f, 0.15f, false), (0.999f, 0.5f, true), (0.5f, 0.5f, false) })
        {
            host.Player.Move(new Vector2(x * Screen.Width, y * Screen.Height));
            var before = camera.FocusPoint.Value;
            host.StepSeconds(1);
            Assert.Equal(isEdge, before != camera.FocusPoint.Value);
        }

        host.Player.Lift();
        Settle();
        CheckCity();
    }

    /// <summary>Also where the partner lies right below them.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(800, 600)]
    [InlineData(720, 1280)]
    public void WhatIsSaidAboutAMergeHidesNoCounter(int width, int height)
    {
        host.Resize(width, height);
        var camera = Game.GameboardCameraSystem;
        camera.Zoom.Value = 1;
        host.StepSeconds(0.5);
        var alike = Buildings.OrderBy(static t => t.sqrMagnitude).GroupBy(static t => Board.Get(t)!.Id).First(static g => g.Count() > 1 && MergeTiles.CanMerge(Game.ProtoDB, g.Key)).ToArray();
        TakeUp(alike[0]);
        var cards = UIRootViewModel.Instance!.SceneObject.GetAllBelow<HudCard>().FindAll(static c => Eyes.IsInWindow(HeadlessInput.Find(c.SceneObject)));
        Assert.NotEmpty(cards);
        foreach (var card in cards)
        {
            host.Player.Move(HeadlessInput.Find(card.SceneObject));
            host.Step(2);
            camera.Drag(FindFocus(Handle!.Transform.Position));
            host.Step(10);
            Assert.True(GuitarPick.All.Single(static p => p.SceneObject.Get<MergingToolViewModel>() is not null).Content!.Active);
            CheckCounters();
        }

        host.Player.Move(Eyes.At(alike[0]));
        host.Player.Lift();
        Settle();

        MergeController.ShowPartners(alike[0].index);
        host.StepSeconds(2);
        foreach (var card in cards)
        {
            UIContext.Instance.CityCamera!.ScreenRay(HeadlessInput.Find(card.SceneObject)).MeetsPlane(0, out var ground);
            camera.SetCameraFocus(FindFocus(ground));
            host.Step(10);
            CheckCounters();
        }

        Settle();
        CheckCity();

        // From where the partner is seen where that point is now.
        Vector2 FindFocus(Vector3 point) => camera.FocusPoint.Value + new Vector2(alike[1].x + 0.5f - point.X, alike[1].y + 0.5f - point.Z);

        static bool Meet((Vector3 Low, Vector3 High) a, (Vector3 Low, Vector3 High) b) =>
            a.Low.X < b.High.X && b.Low.X < a.High.X && a.Low.Y < b.High.Y && b.Low.Y < a.High.Y;

        void CheckCounters()
        {
            var words = UIContext.Instance.CompassRoot!.GetAllBelow<MergeCompassViewModel>().Select(static c => c.SceneObject.Find("Pill"))
                .Append(GameHelper.FindObjectByName("Bar/Room/Words")).Where(static w => w is { ActiveInHierarchy: true }).Select(static w => (CanvasRect)w!.Transform).ToArray();
            foreach (var card in cards.Select(static c => (CanvasRect)c.Transform))
            {
                Assert.DoesNotContain(GuitarPick.All, p => p.LiesOver(card));
                Assert.DoesNotContain(words, w => Meet(ScreenCheck.CornersOf(w), ScreenCheck.CornersOf(card)));
            }
        }
    }

    [Fact]
    public void WhereItCantStandItRestsWithItsToolsAndEscapeTakesItHome()
    {
        var house = Buildings.First(IsSmall);
        var before = Board.Get(house);
        var forSale = Board.Empty.Where(static t => !Board.Land.IsUnlocked(t) && Board.Land.GetSubdivision(t)!.LandType == SubdivisionType.LockedCityScore).MinBy(Distance);
        foreach (var (place, reason) in new[] { (Board.Roads.MinBy(Distance), "NoRoomHere"), (house, null), (forSale, "NotYourLand") })
        {
            Drop(house, place);
            host.StepSeconds(1);
            Assert.True(Handle!.IsResting);
            Assert.True(reason is null || GameHelper.T(new TextName("Dialogs", reason)) == Handle.Words);
            host.Player.Strike(Key.Escape);
            Settle();
            Assert.Same(before, Board.Get(house));
            CheckCity();
        }

        // Far away it would be out of sight.
        float Distance(TileCoordinates tile) => (tile - house).sqrMagnitude;
    }

    [Fact]
    public void OutOfTheTrayABuildingComesInOneDragAndTheNextCopyFollows()
    {
        var homes = Buildings.Where(static t => Board.Get(t)!.Id == "BuildingHomeBasic_1").Take(2).ToArray();
        foreach (var home in homes)
        {
            BuildModeModel.Instance.StoreBuilding(home.index, null);
            host.Step(5);
        }

        var stored = Game.LocalPlayerInfo.Blob.BuildingStorage;
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(homes[0].x, homes[0].y));
        MergeController.ShowStorage();
        host.StepSeconds(1);
        var cell = UIContext.Instance.Storage!.GetBelow<BuildingStorageDraggableAssetViewModel>()!;
        Assert.Equal("BuildingHomeBasic_1", cell.BuildingId);
        var from = HeadlessInput.Find(cell.SceneObject);
        host.Player.Press(from);
        for (var i = 1; i <= 20; i++)
        {
            host.Player.Move(Vector2.Lerp(from, Eyes.At(new Vector3(homes[0].x + 0.5f, 0, homes[0].y + 0.5f)), Math.Min(1, i / 12f)));
        }

        host.Player.Lift();
        host.StepSeconds(0.5);
        var (count, place, look) = (stored.GetEntryCount(), Handle!.TargetCoord, LookOf(Handle.Model!));
        Use("Confirm");
        host.StepSeconds(1);
        Assert.Equal(count - 1, stored.GetEntryCount());
        Assert.Equal(look, LookOf(Board.GetBuilding!(place)!.SceneObject));
        Assert.Equal("BuildingHomeBasic_1", Handle!.Data!.Id);
        Assert.True(Eyes.IsInWindow(Eyes.At(Handle.TargetCoord)));

        // Back to the tray, and then out of it.
        host.Player.Strike(Key.Escape);
        host.StepSeconds(0.5);
        Assert.Null(Handle);
        Assert.IsType<MergeController>(ToDoList.Controller);
        Settle();
        Assert.Equal(count - 1, stored.GetEntryCount());
        CheckCity();
    }

    [Fact]
    public void ABuildingLooksTheSameInTheTrayInTheHandAndOnItsNewPlace()
    {
        foreach (var (id, people) in ((string, int)[])[("BuildingHomeBasic_10", 996), ("BuildingShop_10", 1510), ("BuildingOffice_10", 1606), ("BuildingShop_9", 640)])
        {
            var old = Buildings.First(static t => Board.Get(t)!.Id == "BuildingHomeBasic_1");
            host.Run(() => Gift.Put(old, new TileData(id, old.index) { Population = people }));
            host.StepSeconds(0.5);
            PlayedGame.CloseAll(() => host.StepSeconds(1));
            var look = LookOf(Board.GetBuilding!(old)!.SceneObject).Model;
            BuildModeModel.Instance.StoreBuilding(old.index, null);
            host.Step(5);

            TakeOutOfStorage();
            host.StepSeconds(1);
            var tray = UIContext.Instance.Storage!.GetBelow<BuildingStorageDraggableAssetViewModel>(includeInactive: true)!;
            Assert.Equal(id, tray.BuildingId);
            var place = Handle!.TargetCoord;
            Assert.Equal((look, look), (LookOf(tray.SceneObject).Model, LookOf(Handle.Model!).Model));
            Use("Confirm");
            host.StepSeconds(1);
            Assert.Equal((id, look), (Board.Get(place)!.Id, LookOf(Board.GetBuilding!(place)!.SceneObject).Model));
            Settle();
        }

        CheckCity();
    }

    /// <summary>Nobody has lived in it yet. Where it is put down says how it looks, and it keeps that when it moves.</summary>
    [Fact]
    public void WhatComesOutOfACrateDiffersFromPlaceToPlace()
    {
        const string Id = "BuildingShopFood_8";
        var looks = BuildingAsset.GetBuildingAsset(ProtoBuilding.Find(Game.ProtoDB, Id)!.ConstructionData.BuildingAssetPath);
        Assert.True(Buildings.Select(t => looks.Find(Board.GetRNG(new TileData(Id, t.index)))).Distinct().Count() > 1);

        var old = Buildings.First(static t => Board.Get(t)!.Id == "BuildingHomeBasic_1");
        host.Run(() => Gift.Put(old, new TileData(Id, old.index)));
        host.StepSeconds(0.5);
        PlayedGame.CloseAll(() => host.StepSeconds(1));
        BuildModeModel.Instance.StoreBuilding(old.index, null);
        host.Step(5);
        TakeOutOfStorage();
        host.StepSeconds(1);
        var (place, look) = (Handle!.TargetCoord, LookOf(Handle.Model!).Model);
        Use("Confirm");
        host.StepSeconds(1);
        Settle();
        Assert.Equal((Id, look), (Board.Get(place)!.Id, LookOf(Board.GetBuilding!(place)!.SceneObject).Model));

        foreach (var next in Board.Empty.Where(Board.Land.IsUnlocked).Take(4).ToArray())
        {
            Drop(place, next);
            Settle();
            Assert.Equal((Id, look), (Board.Get(next)!.Id, LookOf(Board.GetBuilding!(next)!.SceneObject).Model));
            place = next;
        }

        CheckCity();
    }

    /// <summary>Upwards, and from side to side where there is nothing to scroll.</summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public void ASingleBuildingLeavesTheTrayForGood(int x, int y)
    {
        var way = new Vector2(x, y);
        MergeController.ShowStorage();
        host.StepSeconds(1);
        var tray = UIContext.Instance.Storage!.GetBelow<BuildingStoragePanelViewModel>()!;
        var picture = CanvasRect.New("Single", tray.SceneObject.GetBelow<ScrollView>()!.Transform).Sized(200, 200);
        picture.SceneObject.Add<HitArea>();
        GameHelper.SetLayer(picture.SceneObject, tray.SceneObject.Layer);
        picture.SceneObject.Add<BuildingStorageHandleViewModel>().Initialize(tray, new TileData("BuildingHomeBasic_1", 5));
        host.Step(2);
        var from = HeadlessInput.Find(picture.SceneObject);
        host.Player.Press(from);
        host.Player.Move(from + (way * 60));
        Assert.Null(Handle);
        host.Player.Move(from + (way * 160));
        host.Player.Move(from + (way * 200));
        Assert.Equal("BuildingHomeBasic_1", Handle!.Data!.Id);
        host.Player.Lift();
        host.StepSeconds(0.5);
        Assert.True(picture.IsDestroyed);
        Settle();
        CheckCity();
    }

    [Fact]
    public void ALessonCanAllowASingleBuilding()
    {
        var (wanted, other) = (Buildings.First(IsSmall), Buildings.Last(IsSmall));
        QuestHints.MergeSource = wanted.index;
        GameboardInputSystem.Instance.Inspect(other);
        host.StepSeconds(0.5);
        Assert.Null(ToDoList.Controller);
        GameboardInputSystem.Instance.Inspect(wanted);
        host.StepSeconds(0.5);
        Assert.IsType<BuildingInspectController>(ToDoList.Controller);
    }

    [Fact]
    public void AHeldBuildingKeepsToTheTilesWhereTheRulesSaySo()
    {
        var house = Buildings.First(IsSmall);
        Drop(house, Board.Empty.First(t => Board.Land.IsUnlocked(t) && (t.x - house.x) % 2 != 0), () =>
        {
            Assert.True(FindDistance() > 0.3f);
            BuildModeModel.Instance.SetDragSnappingRules(true, true, true, true);
            host.StepSeconds(0.5);
            Assert.True(FindDistance() < 0.05f);
        });
        Settle();
        CheckCity();

        static float FindDistance() => Vector2.Distance(
            new Vector2(Handle!.Transform.Position.X, Handle.Transform.Position.Z), new Vector2(Handle.TargetCoord.x + 0.5f, Handle.TargetCoord.y + 0.5f));
    }

    [Fact]
    public void AnOfferedPlaceHasARoadEvenIfOnlyAtACorner()
    {
        const string Home = "BuildingHomeBasic_1";
        var corner = Buildings.First(IsAtCorner);
        host.Run(() => Gift.Put(corner, new TileData("BuildingEmpty", corner.index)));
        foreach (var tile in Board.Empty.Where(static t => Board.Land.IsUnlocked(t) && HasRoad(t)).ToArray())
        {
            host.Run(() => Gift.Put(tile, new TileData(Home, tile.index)));
        }

        var remote = Board.Empty.First(static t => Board.Land.IsUnlocked(t) && !TileCoordinates.AllNeighbors.Any(step => Board.Roads.Contains(t + step)));
        var place = Board.FindOpenPlacementForBuilding(ProtoBuilding.Find(Game.ProtoDB, Home), new Vector2(remote.x, remote.y));
        Assert.Contains(TileCoordinates.AllNeighbors, step => Board.Roads.Contains(place + step));

        // Where none is left, the offer says what to store.
        var stored = Buildings.First(static t => Board.Get(t)!.Id == Home);
        BuildModeModel.Instance.StoreBuilding(stored.index, null);
        host.Step(5);
        foreach (var tile in Board.Empty.Where(static t => Board.Land.IsUnlocked(t) && TileCoordinates.AllNeighbors.Any(step => Board.Roads.Contains(t + step))).ToArray())
        {
            host.Run(() => Gift.Put(tile, new TileData(Home, tile.index)));
        }

        MergeController.ShowStorage();
        host.StepSeconds(1);
        host.Player.Tap(UIContext.Instance.Storage!.GetBelow<BuildingStorageDraggableAssetViewModel>()!.SceneObject);
        host.StepSeconds(2);
        var tools = GuitarPick.All.Single(static p => p.SceneObject.Get<FrostingToolViewModel>() is not null);
        var obstacle = ProtoBuilding.Find(Game.ProtoDB, Board.Get(Handle!.TargetCoord)!.Id)!;
        Assert.NotEqual(Home, obstacle.id);
        Assert.Contains(TileCoordinates.AllNeighbors, step => Board.Roads.Contains(Handle.TargetCoord + step));
        Assert.Contains(GameHelper.NameOf(obstacle.Name), tools.SceneObject.Get<FrostingToolViewModel>()!.Words);
    }

    [Fact]
    public void OutOfTheTrayALessonsBuildingComesToItsPlace()
    {
        var place = Board.Empty.Last(static t => Board.Land.IsUnlocked(t));
        BuildModeModel.Instance.StoreBuilding(Buildings.First(static t => Board.Get(t)!.Id == "BuildingHomeBasic_1").index, null);
        host.Step(5);
        QuestHints.EnabledTiles = new HashSet<int> { place.index };
        MergeController.ShowStorage();
        host.StepSeconds(1);
        host.Player.Tap(UIContext.Instance.Storage!.GetBelow<BuildingStorageDraggableAssetViewModel>()!.SceneObject);
        host.StepSeconds(1);
        QuestHints.EnabledTiles = null;
        Assert.Equal(place, Handle!.TargetCoord);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(0.5);
        Settle();
        CheckCity();
    }

    /// <summary>
    /// The rules merge only what stands in the city. It comes there for that, and stays in the storage when they say no. In a full town a small building goes
    /// into the storage for it, and a new one comes there. The player aims at the roof, wins the score that he was told, and has the next copy in his hand.
    /// </summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void OutOfTheTrayOnItsLikeItBecomesABetterOne(bool isFull, bool isRefused)
    {
        var storage = Game.LocalPlayerInfo.Blob.BuildingStorage;
        if (isFull)
        {
            FillTown();
        }

        MergeController.ShowStorage();
        host.StepSeconds(1);
        var cell = UIContext.Instance.Storage!.GetAllBelow<BuildingStorageDraggableAssetViewModel>().First(c => MergeTiles.CanMerge(Game.ProtoDB, c.BuildingId) && Board.GetExactZoneCount(c.BuildingId!) > 0);
        var id = cell.BuildingId!;
        var partner = Buildings.First(t => Board.Get(t)!.Id == id);
        var better = ProtoBuilding.Find(Game.ProtoDB, id)!.ConstructionData.UpgradeTo!;
        var (count, stored, standing, betterOnes) = (CountBuildings(), storage.GetEntryCountForBuilding(id), Standing.Count(), Board.GetExactZoneCount(better));
        var score = CityScore.CalculateCityScoreFromBuildings(Game.ProtoDB, Game.LocalPlayerInfo.Blob);
        if (isRefused)
        {
            Game.TransactionProcessor.RegisterProcessHook(new NoMerges());
        }

        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(partner.x, partner.y));
        host.Step(2);
        var (from, roof) = (HeadlessInput.Find(cell.SceneObject), Eyes.PointOn(partner, fromRoof: true)!.Value);
        host.Player.Press(from);
        for (var i = 1; i <= 20; i++)
        {
            host.Player.Move(Vector2.Lerp(from, roof, Math.Min(1, i / 12f)));
        }

        Assert.True(Handle!.isHoveringAndCanMerge.Value);
        var gain = GuitarPick.All.Select(static p => p.SceneObject.Get<MergingToolViewModel>()).OfType<MergingToolViewModel>().Single().GetScoreGain;
        Assert.Equal(isFull, Handle.Words.EndsWith("a new one is built there", StringComparison.Ordinal));
        Assert.Contains(GuitarPick.All, static p => p.SceneObject.Get<MergeTargetPickViewModel>() is not null);
        host.Player.Lift();
        host.StepSeconds(3);
        Assert.Equal(isRefused ? (id, betterOnes) : (better, betterOnes + 1), (Board.Get(partner)!.Id, Board.GetExactZoneCount(better)));
        var placed = isRefused ? 0 : 1;

        // One of its own kind made way for it.
        var back = isFull && ProtoBuilding.Find(Game.ProtoDB, id)!.Level(Game.ProtoDB) == 0 ? placed : 0;
        Assert.Equal(
            (stored - placed + back, isFull ? standing : standing + placed, count, 0),
            (storage.GetEntryCountForBuilding(id), Standing.Count(), CountBuildings(), storage.GetCountSinceLastSeen()));
        Assert.Equal(isRefused ? 0 : gain, CityScore.CalculateCityScoreFromBuildings(Game.ProtoDB, Game.LocalPlayerInfo.Blob) - score);
        Assert.IsType<MergeController>(ToDoList.Controller);
        Assert.Equal(id, Handle!.Data!.Id);
        Assert.NotEmpty(Engine.Scenes.FindComponents<MergeModeViewModel>().Single().MergeTargetIndices);
        Settle();
        CheckCity();
        CheckServer();
    }

    /// <summary>
    /// In a full town a first office makes way, since a merge leaves a new one there: the street looks as before. Where there is none, the player is asked about
    /// something else. He merges one after the other, by a drop and by a tap, and nothing but that is asked meanwhile.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void NothingElseMakesWayForAMergeUnasked(bool hasFirst)
    {
        const string First = "BuildingOffice_1";
        const string Held = "BuildingOffice_2";
        FillTown();
        var corner = Buildings.First(static t => IsSmall(t) && HasRoad(t));
        var lots = Buildings.Where(static t => IsSmall(t) && HasRoad(t)).OrderBy(t => (t - corner).sqrMagnitude).Where(static (_, i) => i % 3 == 0).Take(5).ToArray();
        host.Run(() => Gift.Give(() =>
        {
            foreach (var office in Buildings.Where(static t => Board.Get(t)!.Id is First or Held))
            {
                Put(office, "BuildingShop_1");
            }

            Array.ForEach(lots[..3], static t => Put(t, Held));
            Array.ForEach(lots[3..], t => Put(t, hasFirst ? First : "BuildingShop_1"));
            Array.ForEach(lots, static _ => Game.LocalPlayerInfo.Blob.BuildingStorage.AddEntry(new BuildingStorageEntry(Held)));
        }));
        host.StepSeconds(0.5);
        PlayedGame.CloseAll(() => host.StepSeconds(1));
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(corner.x, corner.y));
        MergeController.ShowStorage();
        host.StepSeconds(1);
        host.Player.Tap(UIContext.Instance.Storage!.GetAllBelow<BuildingStorageDraggableAssetViewModel>().First(static c => c.BuildingId == Held).SceneObject);
        host.StepSeconds(1);
        Action<TileCoordinates>[] ways = [t => host.Player.Drag(Eyes.At(Handle!.TargetCoord), Eyes.At(t)), GameboardInputSystem.Instance.PointerClicked];
        foreach (var (partner, merge) in lots.Zip(ways))
        {
            var street = Standing.ToDictionary(static i => i, static i => Board.Get(i));
            merge(partner);
            host.StepSeconds(3);
            if (!hasFirst)
            {
                Assert.DoesNotContain(street, HasChanged);
                Assert.Matches("Store the .+ for it", Handle!.Words);
                Assert.False(Handle.canRotate.Value);
                Use(PlaceFromStorage.AcceptButton);
                host.StepSeconds(3);
            }

            Assert.Equal("BuildingOffice_3", Board.Get(partner)!.Id);
            Assert.Equal(hasFirst ? 1 : 2, street.Count(HasChanged));
            Assert.Equal(Held, Handle!.Data!.Id);
            Assert.Equal("Merge it with a marked one", Handle.Words);
        }

        // It is his own idea now.
        var other = lots.Last(static t => Board.Get(t)!.Id != Held && !Board.Get(t)!.IsUnderConstruction);
        host.Player.Drag(Eyes.At(Handle!.TargetCoord), Eyes.At(other));
        host.StepSeconds(1);
        Assert.Contains("to place the", Handle.Words, StringComparison.Ordinal);
        Settle();
        CheckCity();

        static void Put(TileCoordinates place, string id) => Board.City.Value!.TileDict[place.index] = new TileData(id, place.index);

        static bool HasChanged(KeyValuePair<int, TileData?> tile) => !AreTilesEqual(tile.Value, Board.Get(tile.Key));
    }

    /// <summary>A tap on one of them pays, so it says how much. Here the stored one lifts the city to the next step of prices.</summary>
    [Fact]
    public void WhoOnlyTapsAStoredBuildingSeesWithWhomItMergesAndForWhichPrice()
    {
        var (blob, paid) = (Game.LocalPlayerInfo.Blob, 0);
        var step = Game.ProtoDB.EnumerateDataByType<ProtoCityScoreThreshold>().Select(static t => (int)t.Score).Where(s => s > blob.CityScore.Value).Min();
        host.Run(() => Gift.Give(() => blob.ExtraCityScore.Value += step - 1 - blob.CityScore.Value));
        host.StepSeconds(0.5);
        PlayedGame.CloseAll(() => host.StepSeconds(1));
        blob.Wallet.Changed += change => paid += change.ChangeFields?.Action == CurrencyChangeFields.ActionMerge ? change.AmountBefore - change.AmountAfter : 0;
        MergeController.ShowStorage();
        host.StepSeconds(1);
        var cell = UIContext.Instance.Storage!.GetAllBelow<BuildingStorageDraggableAssetViewModel>().First(c => MergeTiles.CanMerge(Game.ProtoDB, c.BuildingId) && Board.GetExactZoneCount(c.BuildingId!) > 0);
        host.Player.Tap(cell.SceneObject);
        host.StepSeconds(1);
        var prices = GuitarPick.All.Select(static p => p.SceneObject.Get<MergeTargetPickViewModel>()).OfType<MergeTargetPickViewModel>().Select(static m => m.Price).ToArray();
        GameboardInputSystem.Instance.PointerClicked(Handle!.FindPartner()!.Value);
        host.StepSeconds(3);
        Settle();
        Assert.Contains(UIRootViewModel.ToText(paid), prices);
        CheckCity();
    }

    /// <summary>Also while the first one of its kind is built. The second mark is clicked twice. Where the coins run out, the next copy stays in the hand.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(3)]
    public void EachQuickClickOnAMarkMergesAnotherCopy(int payable)
    {
        // So dear that the streets don't bring what a merge costs meanwhile.
        const string Home = "BuildingHomeBasic_5";
        var (blob, lots, paid) = (Game.LocalPlayerInfo.Blob, FindApart(5, distance: 1.5f), new List<int>());
        Replace(Home, lots.Select(static l => l.index));
        host.Run(() => Gift.Give(() =>
        {
            lots.ForEach(_ => blob.BuildingStorage.AddEntry(new BuildingStorageEntry(Home)));
            blob.DiscoveredIds.Remove("BuildingHomeBasic_6");
        }));
        MergeController.ShowStored(Home);
        host.StepSeconds(1);
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(lots.Average(static l => l.x + 0.5f), lots.Average(static l => l.y + 0.5f)));
        host.StepSeconds(0.5);
        var (price, stored) = (Handle!.PriceOfTwo, Handle.StoredCopies);
        LeaveCoins(price * payable);
        blob.Wallet.Changed += change => paid.AddRange(change.ChangeFields?.Action == CurrencyChangeFields.ActionMerge ? [change.AmountBefore - change.AmountAfter] : []);
        var marks = lots.ConvertAll(static l => HeadlessInput.Find(GuitarPick.All.Single(p => p.SceneObject.Get<MergeTargetPickViewModel>() is not null && p.Follow!.Transform.ToTileCoordinates() == l).Content!));
        foreach (var mark in marks.Prepend(marks[1]))
        {
            host.Player.Tap(mark);
            host.StepSeconds(0.1);
        }

        host.StepSeconds(5);
        Assert.Equal(Enumerable.Repeat(price, payable), paid);
        Assert.Equal((payable, stored - payable), (lots.Count(static l => Board.Get(l)!.Id == "BuildingHomeBasic_6"), blob.BuildingStorage.GetEntryCountForBuilding(Home)));
        Assert.Equal(payable < stored, Handle is { IsResting: true });
        Settle();
        CheckCity();
    }

    /// <summary>The city says it at the building itself. The card comes when the player has seen that, and not after his next merge.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ANewBuildingIsAnnouncedBeforeTheNextMerge(bool goesOn)
    {
        var kind = Game.ProtoDB.EnumerateDataByType<ProtoBuilding>().First(static b => b is { Home: true, ConstructionData: { X: 1, Z: 1 } }
            && b.GetUpgradeTo(Game.ProtoDB) is { ConstructionData.Celebrate: true } better && !Game.LocalPlayerInfo.Blob.DiscoveredIds.Contains(better.id)).id;
        var (house, group) = FindFive();
        var five = new MergeGroup(Board);
        five.Find(house.index, group);
        Replace(kind, five.Targets);
        Drop(house, group);
        host.StepUntil(static () => Handle is null);
        Assert.Contains(Engine.Scenes.FindComponents<FlyoffTextLocToken>(), static f => f.GetLocKey.StartsWith("DiscoveryFlyoff", StringComparison.Ordinal));
        if (goesOn)
        {
            var alike = Buildings.GroupBy(static t => Board.Get(t)!.Id).First(static g => g.Count() > 1 && MergeTiles.CanMerge(Game.ProtoDB, g.Key)).ToArray();
            Drop(alike[0], alike[1]);
        }

        host.StepSeconds(8);
        Assert.Equal(!goesOn, ToDoList.Controller is ProjectCompleteDialogController);
        Settle();
        CheckCity();
    }

    /// <summary>While the mouse rests on the tick, that of the next building comes there. The city only moves where that one would be out of sight, or far from the tick.</summary>
    [Theory]
    [InlineData(0f, false)]
    [InlineData(1f, true)]
    public void QuickClicksPlaceOneStoredBuildingAfterTheOther(float zoom, bool moves)
    {
        // No click can merge it.
        var home = MissingHome;

        // One in front of the other, where the tools hide none.
        var lots = new List<TileCoordinates>();
        foreach (var place in Buildings.Where(static t => IsSmall(t) && HasRoad(t) && Math.Abs(t.x - t.y) < 4 && t.x + t.y > -12).OrderBy(static t => t.x + t.y))
        {
            if (lots.Count < 6 && lots.TrueForAll(lot => place.x + place.y > lot.x + lot.y + 3))
            {
                lots.Add(place);
            }
        }

        host.Run(() => Gift.Give(() => lots.ForEach(lot =>
        {
            Board.City.Value!.TileDict[lot.index] = new TileData(TileData.EmptyId, lot.index);
            Game.LocalPlayerInfo.Blob.BuildingStorage.AddEntry(new BuildingStorageEntry(home));
        })));
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(lots[0].x, lots[0].y));
        MergeController.ShowStorage();
        host.StepSeconds(1);
        Game.GameboardCameraSystem.Zoom.Value = zoom;
        host.Player.Tap(UIContext.Instance.Storage!.GetAllBelow<BuildingStorageDraggableAssetViewModel>().First(c => c.BuildingId == home).SceneObject);
        host.StepSeconds(1);
        var (tick, view, stored) = (FindTick(), Game.GameboardCameraSystem.FocusPoint.Value, Handle!.StoredCopies);
        for (var placed = 1; placed <= 4; placed++)
        {
            host.Player.Tap(tick);
            host.StepSeconds(0.1);
            Assert.Equal(stored - placed, Handle!.StoredCopies);
        }

        host.StepSeconds(1);
        Assert.Equal(moves, Game.GameboardCameraSystem.FocusPoint.Value != view);
        Assert.True(Eyes.IsInWindow(Eyes.At(Handle.TargetCoord)));

        // Elsewhere it leaves them to their building.
        host.Player.Tap(new Vector2(5, 5));
        host.StepSeconds(0.2);
        Assert.InRange(Vector2.Distance(FindTick(), Eyes.At(Handle.TargetCoord)), 0, 120);
    }

    [Fact]
    public void ClicksTooManyLeaveTheTrayOpen()
    {
        var storage = Game.LocalPlayerInfo.Blob.BuildingStorage;
        var only = Buildings.First(t => IsSmall(t) && ProtoBuilding.Find(Game.ProtoDB, Board.Get(t)!.Id)!.Storable && storage.GetEntryCountForBuilding(Board.Get(t)!.Id!) == 0);
        BuildModeModel.Instance.StoreBuilding(only.index, null);
        host.Step(5);
        MergeController.ShowStorage();
        host.StepSeconds(1);
        host.Player.Tap(UIContext.Instance.Storage!.GetBelow<BuildingStorageDraggableAssetViewModel>()!.SceneObject);
        host.StepSeconds(1);
        var tick = FindTick();
        for (var i = 0; i < 12; i++)
        {
            host.Player.Tap(tick);
            host.StepSeconds(0.2);
        }

        Assert.Null(Handle);
        Assert.IsType<MergeController>(ToDoList.Controller);
    }

    [Fact]
    public void TheTrayLeavesTheQuarterOnlyWhenItIsAsked()
    {
        var home = ProtoBuilding.Find(Game.ProtoDB, "BuildingHomeBasic_1")!;
        var corner = Buildings.First(IsAtCorner);
        var remote = Buildings.Where(static t => IsSmall(t) && HasRoad(t)).MaxBy(t => (t - corner).sqrMagnitude);
        host.Run(() => Gift.Give(() =>
        {
            Array.ForEach([corner, remote], static t => Board.City.Value!.TileDict[t.index] = new TileData("BuildingEmpty", t.index));
            for (var i = 0; i < 9; i++)
            {
                Game.LocalPlayerInfo.Blob.BuildingStorage.AddEntry(new BuildingStorageEntry(home.id));
            }
        }));
        host.StepSeconds(0.5);
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(corner.x, corner.y));
        TakeOutOfStorage();
        host.StepSeconds(1);
        TileCoordinates last;
        do
        {
            last = Handle!.TargetCoord;
            host.Player.Tap(FindTick());
            host.StepSeconds(1);
            Assert.InRange(((Handle?.TargetCoord ?? last) - last).sqrMagnitude, 0, 100);
        }
        while (Handle is not null);

        Assert.True(HUDTween.Showing("lotError"));

        // People come by a corner, too, so the lot beside a road far away is no better.
        Assert.Equal((false, true), (Board.Get(corner)!.IsEmpty, Board.Get(remote)!.IsEmpty));
    }

    [Fact]
    public void TheTickIsGreenOnlyWhereARoadIs()
    {
        TakeOutOfStorage();
        host.StepSeconds(1);
        var byRoad = Handle!.TargetCoord;
        var green = FindColor();
        var remote = Board.Empty.Where(static t => Board.Land.IsUnlocked(t) && !TileCoordinates.AllNeighbors.Any(step => Board.Roads.Contains(t + step))).MinBy(t => (t - byRoad).sqrMagnitude);
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(byRoad.x + remote.x + 1, byRoad.y + remote.y + 1) / 2);
        host.Step(2);
        host.Player.Drag(Eyes.At(byRoad), Eyes.At(remote));
        host.StepSeconds(1);
        Assert.Equal(remote, Handle.TargetCoord);
        Assert.NotEqual(green, FindColor());

        // It is a warning, not a refusal.
        host.Player.Tap(FindTick());
        host.StepSeconds(1);
        Assert.False(Board.Get(remote)!.IsEmpty);

        static Color FindColor() => GameHelper.FindObjectByName(PlaceFromStorage.AcceptButton)!.Get<Box>()!.Color;
    }

    [Fact]
    public void OfferedPlacesLeaveAGapForARoadToTheLandBehind()
    {
        var home = ProtoBuilding.Find(Game.ProtoDB, "BuildingHomeBasic_1")!;
        var nothing = Board.Get(Board.Empty.First())!.Id!;
        host.Run(() => Gift.Give(() =>
        {
            foreach (var index in Board.Data!.Keys.Where(i => Board.Land.IsUnlocked(i) && Board.Get(i)!.ZoneType(Game.ProtoDB) is not (ZoneType.HOLE or ZoneType.ROAD)).ToArray())
            {
                Board.City.Value!.TileDict[index] = new TileData(nothing, index);
            }
        }));
        var reached = FindLand().Where(static land => land.Exists(HasRoad)).SelectMany(static land => land).ToHashSet();
        for (var place = reached.First(HasRoad); HasRoad(place); place = Board.FindOpenPlacementForBuilding(home, new Vector2(place.x, place.y)))
        {
            host.Run(() => Gift.Put(place, new TileData(home.id, place.index)));
        }

        // Two tiles aren't worth a road.
        var left = FindLand().Where(land => land.Count > 2 && land.Exists(reached.Contains)).ToArray();
        Assert.NotEmpty(left);
        Assert.All(left, static land => Assert.Contains(land, HasRoad));

        static List<List<TileCoordinates>> FindLand()
        {
            var free = Board.Empty.Where(Board.Land.IsUnlocked).ToHashSet();
            var found = new List<List<TileCoordinates>>();
            while (free.Count > 0)
            {
                List<TileCoordinates> land = [free.First()];
                free.Remove(land[0]);
                for (var i = 0; i < land.Count; i++)
                {
                    land.AddRange(TileCoordinates.CardinalNeighbors.Select(n => land[i] + n).Where(free.Remove).ToArray());
                }

                found.Add(land);
            }

            return found;
        }
    }

    [Fact]
    public void InAFullCitySmallHousesMakeWayForTheCastle()
    {
        const string Castle = "BuildingCastle";
        var stored = Game.LocalPlayerInfo.Blob.BuildingStorage;
        FillTown();
        host.Run(() => Gift.Give(() => Array.ForEach(["BuildingHomeBasic_1", "BuildingShop_2", Castle], id => stored.AddEntry(new BuildingStorageEntry(id)))));
        Assert.False(Board.HasRoomFor(ProtoBuilding.Find(Game.ProtoDB, Castle)!));

        MergeController.ShowStorage();
        host.StepSeconds(1);
        host.Player.Tap(UIContext.Instance.Storage!.GetBelow<BuildingStorageDraggableAssetViewModel>()!.SceneObject);
        host.StepSeconds(2);
        var (place, count, before) = (Handle!.TargetCoord, CountBuildings(), Standing.ToArray());
        Use("Clear");
        host.StepSeconds(1);

        // Who thinks better of it finds all as it was.
        Use("Cancel");
        host.StepSeconds(1);
        Assert.Equal(before, Standing);
        host.Player.Tap(UIContext.Instance.Storage!.GetBelow<BuildingStorageDraggableAssetViewModel>()!.SceneObject);
        host.StepSeconds(2);
        Assert.Equal(place, Handle!.TargetCoord);
        Use("Clear");
        host.StepSeconds(1);
        Use("Confirm");
        host.StepSeconds(1);
        Assert.Equal((Castle, 0, count), (Board.Get(place)!.Id, stored.GetEntryCountForBuilding(Castle), CountBuildings()));

        // The player knows what he put there, and finds the other cards where they were.
        Assert.Equal(0, stored.GetCountSinceLastSeen());
        Assert.Equal("BuildingShop_2", UIContext.Instance.Storage!.GetBelow<BuildingStorageDraggableAssetViewModel>()!.BuildingId);
        Settle();
        CheckCity();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoCouldHaveFiveWithMoreCoinsIsAskedBeforeTwoMerge(bool joins)
    {
        var (house, group) = FindFive();
        var five = new MergeGroup(Board);
        five.Find(house.index, group);
        LeaveCoins(Replace("BuildingHomeBasic_5", five.Targets));
        var before = Board.Get(group);
        Drop(house, group);
        host.StepUntil(static () => PlayedGame.Top?.Priority == ToDoList.Priority.HIGH);
        host.StepSeconds(1);
        if (joins)
        {
            host.Player.Tap(PlayedGame.Top!.EnabledUI!.Single().SceneObject.GetAllBelow<BasicButton>()[^2].SceneObject);
        }
        else
        {
            host.Player.Strike(Key.Escape);
        }

        host.StepSeconds(3);
        Settle();
        Assert.Equal(joins, Board.Get(group) != before);
        CheckCity();
    }

    [Fact]
    public void AMergeThatCantBePaidSaysWhatIsMissingAndWaitsForIt()
    {
        var (house, other) = FindFive();
        var price = Replace("BuildingHomeBasic_7", [house.index, other.index]);
        LeaveCoins(0);
        Drop(house, other);
        host.StepSeconds(3);
        Assert.True(Handle!.IsResting);
        Assert.Equal($"{GameHelper.FormatNumber(price - Board.GetWalletCurrency(PlayerBlob.CurrencyCoinId).GetAmount())} coins short", Handle.Words);
        Assert.DoesNotContain(GuitarPick.All, static p => p.SceneObject.Get<MergingToolViewModel>() is not null && p.Content is { ActiveInHierarchy: true });

        host.Run(() => Gift.Give(() => Game.LocalPlayerInfo.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).IncrementAmount(isPaid: false, price, changeFields: null, ignoreMax: true)));
        host.StepSeconds(1);
        Settle();
        Assert.Equal("BuildingHomeBasic_8", Board.Get(other)!.Id);
        CheckCity();
    }

    /// <summary>Now and then the rules refuse, before or after they have changed the saved game.</summary>
    [Fact]
    public void WhateverHappensNothingIsLost()
    {
        var refusals = new Refusals(random);
        Game.TransactionProcessor.RegisterProcessHook(refusals);
        for (var i = 0; i < Drops; i++)
        {
            refusals.AreOn = random.Next(5) == 0;
            var (count, boxes) = (CountBuildings(), Board.MysteryBoxBuildings.ToArray());
            if (random.Next(4) == 0 && Game.LocalPlayerInfo.Blob.BuildingStorage.GetEntryCount() > 0)
            {
                TakeOutOfStorage();
                host.StepSeconds(0.8);
                if (Handle is { } held && Buildings.Where(t => Board.Get(t)!.Id == held.Data!.Id).ToArray() is { Length: > 0 } alike)
                {
                    host.Player.Drag(Eyes.At(held.TargetCoord), Eyes.At(alike.MinBy(t => (t - held.TargetCoord).sqrMagnitude)));
                }
            }
            else
            {
                var house = Pick(Buildings);
                Drop(house, PickPlace(house), Disturb);
            }

            host.StepSeconds(0.8);
            UseSomething();
            Settle();
            refusals.AreOn = false;

            // Where a click beside a building finds a box that is ready, it opens.
            count -= boxes.Except(Board.MysteryBoxBuildings).Count();
            Assert.True(CountBuildings() >= count, $"After {i} drops there are {CountBuildings()} buildings in place of {count}.");
            CheckCity();
            CheckServer();
        }
    }

    private static Vector2 FindTick() => HeadlessInput.Find(GameHelper.FindObjectByName(PlaceFromStorage.AcceptButton)!);

    private static bool IsSmall(TileCoordinates tile) => GameboardHelper.GetFootprint(Board.Get(tile)!).IsSingleTile;

    internal static bool HasRoad(TileCoordinates tile) => TileCoordinates.CardinalNeighbors.Any(step => Board.Roads.Contains(tile + step));

    /// <summary>No road is beside it, but one touches its corner.</summary>
    private static bool IsAtCorner(TileCoordinates tile) => IsSmall(tile) && !HasRoad(tile) && TileCoordinates.CornerNeighbors.Any(step => Board.Roads.Contains(tile + step));

    /// <summary>Its model and its colours, as they are shown there or below.</summary>
    private static (string Model, string? Colors) LookOf(SceneObject shown)
    {
        var painter = shown.GetBelow<MeshPainter>(includeInactive: true)!;
        return (painter.SceneObject.Find("Model")!.Get<MeshFilter>()!.Mesh!.Name, painter.Palette.Value?.ProtoDataId);
    }

    private static int CountBuildings() => Standing.Count() + Game.LocalPlayerInfo.Blob.BuildingStorage.GetEntryCount();

    /// <summary>Small buildings by a road, from the middle of the city on.</summary>
    /// <param name="count">How many.</param>
    /// <param name="distance">In tiles: farther than that from each other.</param>
    private static List<TileCoordinates> FindApart(int count, float distance)
    {
        var found = new List<TileCoordinates>();
        foreach (var place in Buildings.Where(static t => IsSmall(t) && HasRoad(t)).OrderBy(static t => t.sqrMagnitude))
        {
            if (found.Count < count && found.TrueForAll(other => (other - place).sqrMagnitude > distance * distance))
            {
                found.Add(place);
            }
        }

        return found;
    }

    /// <summary>A house, and one of four others that it would merge with.</summary>
    internal static (TileCoordinates House, TileCoordinates Group) FindFive()
    {
        var group = new MergeGroup(Board);
        return (from alike in Buildings.GroupBy(static t => Board.Get(t)!.Id)
                from house in alike
                from other in alike
                let distance = (house - other).sqrMagnitude
                // The hand must reach it past what stands before it.
                where distance > 4 && Board.Get(house + new TileCoordinates(-1, -1))?.ZoneType(Game.ProtoDB) is ZoneType.ROAD or ZoneType.EMPTY
                orderby distance
                select (house, other)).First(pair =>
                {
                    group.Find(pair.house.index, pair.other);
                    return group.Targets.Count == 5;
                });
    }

    /// <summary>A small house stands on each free lot.</summary>
    private void FillTown()
    {
        ModifyCityAction[] houses =
            [.. Board.Empty.Where(Board.Land.IsUnlocked).Select(static t => new ModifyCityAction { Coord = t, Data = new TileData("BuildingHomeBasic_1", t.index) })];
        host.Run(() => Game.TransactionProcessor.CommitAsync(new ModifyCity(Game.TimeContext.UtcNow, Board.CityId.Value, houses)));
        host.StepSeconds(0.5);
        PlayedGame.CloseAll(() => host.StepSeconds(1));
    }

    /// <summary>Puts others there, so dear that the streets don't bring what a merge costs meanwhile.</summary>
    /// <returns>The price of merging two.</returns>
    private int Replace(string building, IEnumerable<int> places)
    {
        foreach (var place in places)
        {
            host.Run(() => Gift.Put(new TileCoordinates(place), new TileData(building, place)));
        }

        host.StepSeconds(0.5);
        PlayedGame.CloseAll(() => host.StepSeconds(1));
        return MergeTiles.GetMergeCost(Game.ProtoDB, Game.LocalPlayerInfo.Blob, building, 2);
    }

    private static void LeaveCoins(int amount)
    {
        Board.PauseGoldAccumulation();
        var coins = Game.LocalPlayerInfo.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId);
        coins.DecrementAmount(coins.GetAmount() - amount, new CurrencyChangeFields { Action = CurrencyChangeFields.ActionMerge });
        Game.TransactionProcessor.InitializeLastProcessedChecksum();
    }

    /// <summary>What is seen is what is saved: each building once, in its place and at its size.</summary>
    private static void CheckCity()
    {
        Assert.Null(PlayedGame.Top);
        Assert.Null(Handle);
        Assert.False(InputDisablerSystem.IsDisabled);
        Assert.Equal(BuildModeType.NONE, BuildModeModel.Instance.BuildMode.Value);
        Assert.True(HUDTween.Showing("TopBar") && HUDTween.Showing("BuildButton"));
        Assert.Equal(1, GlobalShaderManager.Instance!.MergeFade.Value);
        Assert.Empty(UIContext.Instance.BuildingRoot!.Transform.Children);
        foreach (var index in Standing)
        {
            var (tile, place) = (Board.Get(index)!, new TileCoordinates(index));
            foreach (var (part, reference) in GameboardHelper.GetFootprint(tile).TilesFrom(index))
            {
                // A building that grows by experience has its new id at its origin alone.
                Assert.Equal((index, reference), (Board.GetOriginIndex(part), Board.Get(part)!.Offset));
            }

            if (Board.GetBuilding!(place) is { } view)
            {
                Assert.True(view.SceneObject.Active, $"{tile.Id} at {place} can't be seen.");
                Assert.Equal((GameboardHelper.GetCenter(place, GameboardHelper.GetFootprint(tile)), Vector3.One), (view.Transform.LocalPosition, view.Transform.LocalScale));
            }
        }
    }

    private T Pick<T>(T[] some) => some[random.Next(some.Length)];

    private void Disturb()
    {
        switch (random.Next(12))
        {
            case 0:
                host.Resize(random.Next(600, 2000), random.Next(600, 2000));
                break;
            case 1:
                host.Player.Strike(Key.Escape);
                break;
            case 2:
                host.Player.Scroll(Input.PointerPosition, random.Next(-3, 4));
                break;
            case 3:
                host.Player.Turn(Input.PointerPosition, Input.PointerPosition + new Vector2(random.Next(-300, 300), 20), frames: 3);
                break;
            case 4:
                host.Player.Move(new Vector2(-200, Screen.Height + 200));
                break;
            case 5:
                host.Player.Press(new Vector2(random.Next(Screen.Width), random.Next(Screen.Height)), finger: 1);
                host.Player.Lift(finger: 1);
                break;
        }
    }

    private TileCoordinates PickPlace(TileCoordinates house) => random.Next(4) switch
    {
        0 => Pick(Buildings),
        1 => Pick([.. Buildings.Where(t => Board.Get(t)!.Id == Board.Get(house)!.Id)]),
        2 => Pick([.. Board.Empty.Where(static t => Board.Land.IsUnlocked(t))]),
        _ => new TileCoordinates(Pick([.. Board.Data!.Keys])),
    };

    private void TakeOutOfStorage()
    {
        MergeController.ShowStorage();
        host.StepSeconds(0.6);
        host.Player.Tap(UIContext.Instance.Storage!.GetBelow<BuildingStorageDraggableAssetViewModel>()!.SceneObject);
    }

    private void TakeUp(TileCoordinates building)
    {
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(building.x, building.y));
        host.Step(2);
        host.Player.Press(Eyes.PointOn(building)!.Value);
        host.StepSeconds(0.5);
        Assert.Equal(building.index, Handle!.Origin);
    }

    /// <summary>Holds a building, carries it to a place, and lets go.</summary>
    private void Drop(TileCoordinates building, TileCoordinates place, Action? onTheWay = null)
    {
        var middle = GameboardHelper.GetCenter(building, GameboardHelper.GetFootprint(Board.Get(building)!));
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(building.x + place.x + 1, building.y + place.y + 1) / 2);
        host.Step(2);

        // Where nothing stands before it; in the hand it then hangs from there.
        var grip = (Eyes.PointOn(building) ?? Eyes.At(middle)) - Eyes.At(middle);
        host.Player.Press(Eyes.At(middle) + grip);
        host.StepSeconds(0.2);
        for (var i = 1; i <= 8; i++)
        {
            if (i == 4)
            {
                onTheWay?.Invoke();
            }

            host.Player.Move(Eyes.At(middle + (new Vector3(place.x - building.x, 0, place.y - building.y) * Math.Min(1, i / 6f))) + grip);
        }

        host.Player.Lift();
    }

    /// <summary>Presses a tool over the building.</summary>
    private void Use(string tool)
    {
        var button = GuitarPick.All.SelectMany(static p => p.SceneObject.GetAllBelow<BasicButton>()).First(b => b.SceneObject.Name == tool);
        host.Player.Tap(button.SceneObject);
    }

    private void UseSomething()
    {
        if (Handle is { IsResting: true })
        {
            var tools = GuitarPick.All.Where(static p => p.Owner == Handle.SceneObject).SelectMany(static p => p.SceneObject.GetAllBelow<BasicButton>()).ToArray();
            if (tools.Length == 0)
            {
                // A second finger may have opened something over it.
                Assert.False(PlayedGame.Top is MergeController && Eyes.IsInWindow(Eyes.At(Handle.Transform.Position)), $"{Handle.Data?.Id} can be seen, and has no tools.");
                return;
            }

            host.Player.Tap(Pick(tools).SceneObject);
            host.StepSeconds(0.5);
        }
    }

    private void Settle()
    {
        // A box that opens, a new building, or a house that hops since somebody moves in may still be on its way.
        for (var i = 0; i == 0 || PlayedGame.Top is not null || InputDisablerSystem.IsDisabled || Standing.Any(IsHopping); i++)
        {
            Assert.True(i < 500, "It never comes to rest.");
            CloseScreens();

            // Views change a few buildings a frame.
            do
            {
                host.Step(2);
            }
            while (Engine.Scenes.FindComponents<GameboardView>().Any(static v => v.IsBusy));
        }

        static bool IsHopping(int building) => Board.GetBuilding!(new TileCoordinates(building))?.Transform.LocalScale is { } size && size != Vector3.One;
    }

    private void CloseScreens()
    {
        // Escape with nothing in the hand asks whether to quit.
        for (var i = 0; PlayedGame.Top is { } screen; i++)
        {
            Assert.True(i < 20, $"{screen.Name} goes on and on.");
            host.StepSeconds(0.5);
            if (PlayedGame.Top is not null && Handle is not { IsCommitting: true })
            {
                host.Player.Strike(Key.Escape);
            }
        }
    }

    /// <summary>The server has run all of it again with the same result, and what is saved reads as the same game.</summary>
    private void CheckServer()
    {
        // Cars go on earning meanwhile, and what they have just brought isn't sent yet.
        string? settled = null;
        for (var i = 0; settled is null; i++)
        {
            Assert.True(i < 20, "There is always something left to send.");
            var pushed = host.Run(static () => Game.TransactionProcessor.PushAsync());
            Assert.True(pushed.ResultType is PushResultType.PushedAllChanges or PushResultType.NoLocalChanges, $"The server: {pushed.ResultType}");
            settled = Game.TransactionProcessor.GetSettledGame();
        }

        var saved = new PlayerBlob(Game.ProtoDB, null);
        saved.Deserialize(settled, throwIfBadJson: true);
        Assert.Equal(Game.LocalPlayerInfo.Blob.ComputeChecksum(), saved.ComputeChecksum());
    }

    private sealed class NoMerges : ITransactionProcessorHook
    {
        public Task PreProcessTransactionAsync(OperationContext context, Transaction transaction) => transaction is MergeTiles
            ? throw new TransactionResultException(TransactionResultType.InvalidCityModification, "Not now.")
            : Task.CompletedTask;

        public Task PostProcessTransactionAsync(OperationContext context, Transaction transaction, TransactionResult result) => Task.CompletedTask;

        public Task PostHandleServerResultAsync(OperationContext context, Transaction transaction, TransactionResult serverResult) => Task.CompletedTask;
    }

    private sealed class Refusals(Random random) : ITransactionProcessorHook
    {
        public bool AreOn { get; set; }

        public Task PreProcessTransactionAsync(OperationContext context, Transaction transaction) => RefuseSome();

        public Task PostProcessTransactionAsync(OperationContext context, Transaction transaction, TransactionResult result) => RefuseSome();

        public Task PostHandleServerResultAsync(OperationContext context, Transaction transaction, TransactionResult serverResult) => Task.CompletedTask;

        private Task RefuseSome() => AreOn && random.Next(2) == 0
            ? throw new TransactionResultException(TransactionResultType.InvalidCityModification, "It just says no.")
            : Task.CompletedTask;
    }
}
