using System.Numerics;
using Spirefold.Authoring;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>What stands on the board, and how it comes there.</summary>
public sealed class BoardTests : IDisposable
{
    private static readonly TileCoordinates FirstHome = Land.TileOf("village_first_home");
    private static readonly TileCoordinates SecondHome = Land.TileOf("village_second_home");
    private static readonly TileCoordinates FreeLot = Land.TileOf("village_free_lot");

    private readonly HeadlessHost host = new();
    private CityStage stage = new();

    public BoardTests() => host.Step(60);

    private ModelRoot Root => stage.Root;

    private BuildModeModel Plan => stage.Root.BuildModeModel;

    public void Dispose() => host.Dispose();

    [Fact]
    public void ACityLooksTheSameEachTimeAndNeighboursDiffer()
    {
        var looks = Look();
        Assert.True(looks.Count > 800);
        Assert.NotEqual(looks[FirstHome], looks[SecondHome]);

        stage.Root.GameboardModel.ResetGameboard();
        host.Step(60);
        Assert.Equal(looks, Look());

        Dictionary<TileCoordinates, string> Look() => Bodies().ToDictionary(
            static b => b.Transform.ToTileCoordinates(),
            static b => $"{b.Name} {b.Transform.LocalEulerAngles} {b.Get<MeshPainter>()?.Palette.Value?.Name}");
    }

    [Fact]
    public void ABuildingStandsThereOnceWhateverIsPlanned()
    {
        AssertOneBody();

        Plan.BuildMode.Value = BuildModeModel.BuildModeType.ROAD;
        host.Step(30);
        AssertOneBody();

        Plan.BuildMode.Value = BuildModeModel.BuildModeType.MERGE;
        Plan.SwapPlanningMaterials!(FirstHome.index, MaterialMapper.MaterialMapType.MERGE_TARGET);
        host.Step(5);
        AssertOneBody();
        Assert.NotSame(Root.GameboardModel.GetBuilding!(FirstHome), Plan.GetMergeBuilding!(FirstHome.index));

        // It is picked up and put down elsewhere.
        var home = Root.GameboardModel.Get(FirstHome)!.Clone();
        Plan.Erase(FirstHome, doVfx: false);
        Plan.Set(FreeLot, home);
        host.Step(5);
        Assert.DoesNotContain(Bodies(FirstHome), static b => b.Get<MeshPainter>() is not null);
        Assert.Single(Bodies(FreeLot), static b => b.Get<MeshPainter>() is not null);

        Plan.ClearPlanning();
        Plan.BuildMode.Value = BuildModeModel.BuildModeType.NONE;
        host.Step(30);
        AssertOneBody();
        Assert.True(Root.GameboardModel.GetBuilding!(FirstHome)!.SceneObject.ActiveInHierarchy);

        void AssertOneBody() => Assert.Single(Bodies(FirstHome));
    }

    /// <summary>What a merge leaves takes longer than its own record says.</summary>
    [Fact]
    public void ASiteGrowsAllItsTimeWhateverStoodThereBefore()
    {
        var city = stage.LocalBlob.Cities[Land.HomeCity];
        foreach (var seconds in (int[])[3, 60])
        {
            city.TileDict[FreeLot.index] = new TileData("BuildingHomeBasic_1", seconds) { ConstructionTime = stage.Time.UtcNow + TimeSpan.FromSeconds(seconds) };
            host.Step(5);
        }

        host.StepSeconds(30);
        var site = Bodies(FreeLot).Single(static b => b.Get<ConstructionState>() is not null);
        Assert.Equal([false, true], site.GetAllBelow<AccentPiece>(includeInactive: true).Select(static p => p.SceneObject.Active).Distinct().Order());
    }

    [Fact]
    public void ASiteGrowsAndOpensIntoABuilding()
    {
        var city = stage.LocalBlob.Cities[Land.HomeCity];
        city.TileDict[FreeLot.index] = new TileData("BuildingHomeBasic_1", 7) { ConstructionTime = stage.Time.UtcNow + TimeSpan.FromSeconds(3) };
        host.Step(5);
        var site = Bodies(FreeLot).Single(static b => b.Get<ConstructionState>() is not null);
        Assert.Contains(site.GetAllBelow<AccentPiece>(includeInactive: true), static p => !p.SceneObject.Active);

        for (var i = 0; i < 60 * 5 && city.TileDict[FreeLot.index].IsUnderConstruction; i++)
        {
            host.Step();
        }

        host.Step(2);
        Assert.Single(Bodies(FreeLot), static b => b.Get<MeshPainter>() is not null);
        Assert.All(Engine.Scenes.FindComponents<ParticleSystem>().FindAll(static p => p.Name == "Confetti"), static p => Assert.Equal(1, p.Transform.Forward.Y, 3));
    }

    [Fact]
    public void BareLandStandsInForABuildingUntilItsTileChanges()
    {
        Root.GameboardModel.ForceSpawnEmpty!(FirstHome);
        Assert.Single(Bodies(FirstHome), static b => b.IsCalled("Grass"));
        stage.LocalBlob.Cities[Land.HomeCity].TileDict[FirstHome.index] = Root.GameboardModel.Get(FirstHome)!.Clone();
        host.Step(2);
        Assert.Single(Bodies(FirstHome), static b => b.Get<MeshPainter>() is not null);
    }

    [Fact]
    public void OnlyPlannedRoadsLookPlanned()
    {
        Plan.BuildMode.Value = BuildModeModel.BuildModeType.ROAD;
        var (road, free) = RoadHands.FindRoom(2);
        Array.ForEach(free, t => Plan.Set(t, new TileData(RoadHands.Road, 0)));
        host.Step(2);
        Assert.Equal([false, true, true], free.Prepend(road).Select(LooksPlanned));

        static bool LooksPlanned(TileCoordinates tile) =>
            Engine.Scenes.FindComponents<RoadViewModel>()
                .Single(r => r.SceneObject.ActiveInHierarchy && r.SceneObject.Get<MeshRenderer>()!.Bounds.Center.ToTileCoordinates() == tile)
                .SceneObject.Get<MeshRenderer>()!.SharedMaterial!.Name == "Ghost";
    }

    [Fact]
    public void WhatIsHiddenForAWhileComesBackAsItShouldBe()
    {
        stage.LocalBlob.Cities[Land.HomeCity].TileDict[FreeLot.index] =
            new TileData("BuildingHomeBasic_3", 7) { ConstructionTime = stage.Time.UtcNow + TimeSpan.FromSeconds(16) };
        host.Step(60 * 8);
        var site = Bodies(FreeLot).Single(static b => b.Get<ConstructionState>() is not null);
        var grown = CountPieces();
        Assert.True(grown > 1);
        var home = Root.GameboardModel.GetBuilding!(FirstHome)!;
        home.React();
        host.Step(2);
        Assert.NotEqual(Vector3.One, home.Transform.LocalScale);

        Plan.BuildMode.Value = BuildModeModel.BuildModeType.ROAD;
        host.Step(30);
        Assert.False(site.ActiveInHierarchy || home.SceneObject.ActiveInHierarchy);
        Plan.BuildMode.Value = BuildModeModel.BuildModeType.NONE;
        host.Step(30);
        Assert.True(site.ActiveInHierarchy && home.SceneObject.ActiveInHierarchy);
        Assert.True(CountPieces() >= grown);
        Assert.Equal(Vector3.One, home.Transform.LocalScale);

        int CountPieces() => site.GetAllBelow<AccentPiece>().Count;
    }

    [Fact]
    public void NewLandIsTurnedOverTileByTile()
    {
        var parcel = Root.ProtoDB.GetDataByTypeAndId<ProtoSubdivision>(Land.FirstParcelId)!;
        var before = Lawns().Count;

        // Words need the whole interface.
        Root.GameboardModel.SpawnCityFlyoff = null;
        stage.LocalBlob.Cities[Land.HomeCity].UnlockedSubdivisions.Add(parcel.id);
        host.Step(75);
        Assert.InRange(Lawns().Count, before + 1, before + parcel.Tiles!.Length - 1);
        host.Step(60 * 4);
        Assert.Equal(before + parcel.Tiles.Length, Lawns().Count);

        // Whatever their objects have been before, and however they were lit.
        var look = new PropertyBlock();
        Assert.All(Lawns(), b =>
        {
            b.Get<Ground>()!.GroundRenderer!.GetBlock(look, 0);
            Assert.False(look.Has("_GridFade") || look.Has("_Rows") || look.Has("_FlashProperties"));
        });

        static List<SceneObject> Lawns() => Bodies().FindAll(static b => b.IsCalled("Grass") && LandSubdivisionSystem.Instance.IsUnlocked(b.Transform.ToTileCoordinates()));
    }

    /// <summary>What a player sees beside the roads: one object for each tile, from whichever view.</summary>
    private static List<SceneObject> Bodies() =>
    [
        .. from view in Engine.Scenes.FindComponents<GameboardView>()
           from child in view.Transform.Children.Concat((view as GameboardViewBuild)?.ZoneAnchor?.Transform.Children ?? [])
           where child.SceneObject.ActiveInHierarchy && child.SceneObject.GetBelow<MeshRenderer>() is not null && child.SceneObject.Get<RoadViewModel>() is null
               // Their pins need the whole interface.
               && child.SceneObject.Get<SubdivisionSign>() is null
           select child.SceneObject,
    ];

    private static List<SceneObject> Bodies(TileCoordinates coord) => Bodies().FindAll(b => b.Transform.ToTileCoordinates() == coord);
}
