using System.Numerics;
using Spirefold.Authoring;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Draws cities as players see them, in "pictures" beside the test program.</summary>
[Trait("Needs", "Window")]
public sealed class CityPictures
{
    private static readonly string Folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;

    [Fact]
    public void TheVillage()
    {
        using var host = new WindowHost("The village", 1600, 900);
        var stage = new CityStage();
        host.Run(60);
        Take(host, stage, "village-near", -5, 0, 10);
        Take(host, stage, "village", -4.85f, -1.15f, 13);
        Take(host, stage, "village-far", 0, 0, 58);
    }

    [Theory]
    [InlineData(PlayedCity.Minute10)]
    [InlineData(PlayedCity.Hour1)]
    [InlineData(PlayedCity.Day4)]
    [InlineData(PlayedCity.Week4)]
    public void WhatBecomesOfIt(string city)
    {
        using var host = new WindowHost(city, 1600, 900);
        var stage = new CityStage(blob => PlayedCity.LoadInto(blob, city));
        host.Run(90);
        Take(host, stage, city, -4, 2, 18);
        Take(host, stage, $"{city}-far", 0, 1, 50);
    }

    /// <summary>Scaled to 1600 x 900 it is src/Authoring/Screens/Island.jpg, behind the loading bar. To be taken anew when the game has changed its looks.</summary>
    [Fact]
    public void WhatIsSeenWhileItLoads()
    {
        using var host = new WindowHost("Island", 1920, 1080);
        var stage = new CityStage(static blob => PlayedCity.LoadInto(blob, PlayedCity.Week4));
        host.Run(90);
        Take(host, stage, "island", 1, 12, 46);
    }

    [Fact]
    public void EachModeOfBuilding()
    {
        using var host = new WindowHost("Modes", 1600, 900);
        var stage = new CityStage(static blob => PlayedCity.LoadInto(blob, PlayedCity.Day4));
        host.Run(90);
        var (plan, board, land) = (stage.Root.BuildModeModel, stage.Root.GameboardModel, LandSubdivisionSystem.Instance);
        plan.BuildMode.Value = BuildModeModel.BuildModeType.ROAD;
        foreach (var coord in board.Empty.Where(c => land.IsUnlocked(c) && Math.Abs(c.x + 4) < 5 && Math.Abs(c.y) < 6).Take(5))
        {
            plan.Set(coord, new TileData(Buildings.Road, 0));
        }

        host.Run(60);
        Take(host, stage, "mode-roads", -4, 0, 14);
        plan.ClearPlanning();

        plan.BuildMode.Value = BuildModeModel.BuildModeType.MERGE;
        GlobalShaderManager.Instance!.MergeFade.Value = 0;
        var alike = board.Buildings.GroupBy(i => board.Get(i)!.Id).MaxBy(static g => g.Count())!;
        foreach (var index in alike)
        {
            plan.SwapPlanningMaterials!(index, MaterialMapper.MaterialMapType.MERGE_TARGET);
        }

        // Marks go with the object that they were set below.
        host.Run(60);
        foreach (var index in alike)
        {
            plan.SpawnMergeHighlight!(new TileCoordinates(index));
        }

        Take(host, stage, "mode-merge", -4, 0, 14);
    }

    [Fact]
    public void AWayThatGlows()
    {
        TileCoordinates start = new(-7, -3), corner = new(-6, -3), end = new(-6, -2), house = new(-6, -1);
        using var host = new WindowHost("Glow", 1600, 900);
        var stage = new CityStage(blob =>
        {
            var tiles = blob.Cities.Values.Single().TileDict;
            Array.ForEach([start, corner, end], road => tiles[road.index] = new TileData(Buildings.Road, 0));
            tiles[house.index] = new TileData("BuildingHomeBasic_1", 0);
        });
        host.Run(60);
        var board = stage.Root.GameboardModel;
        board.SetRoadGlow!(start.index, 2);
        board.SpawnRoadGlowTerminator!(start.index, corner, true, 2);
        board.SpawnRoadGlowTerminator!(corner.index, end, false, 3);
        board.SpawnRoadGlowTerminator!(end.index, house, false, 5);
        Take(host, stage, "glow", corner.x, corner.y, 6);

        board.RestoreAllRoads!();
        host.Run(2);
        Assert.DoesNotContain(Spirefold.Engine.Scenes.FindComponents<MeshRenderer>(), static r => r.Name.StartsWith("Glow", StringComparison.Ordinal));
    }

    [Fact]
    public void WhatRisesOverIt()
    {
        using var folder = new CityFolder(PlayedCity.Hour1);
        DataFolder.Use(folder.Path);
        using var host = new WindowHost("Flyoffs", 1600, 900);
        PlayedGame.Begin(() => host.Run(1));
        PlayedGame.CloseAll(() => host.Run(30));
        var board = ModelRoot.Instance.GameboardModel;
        var focus = GameboardCameraSystem.Instance.FocusPoint.Value;
        var nearest = board.Buildings.Select(static i => new TileCoordinates(i)).OrderBy(t => Vector2.Distance(new Vector2(t.x, t.y), focus)).ToArray();
        var (first, second, third) = (nearest[0], nearest[5], nearest[12]);
        board.SpawnCityFlyoff!(board.GetBuilding!(first)!.SceneObject, "CityMergeBonusFlyoff", 1);
        board.SpawnCityDiscoveryFlyoff!(second, board.Get(second)!);
        board.SpawnCityProgressBarFlyoff!(board.GetBuilding!(third)!.SceneObject, "CityMergeBonusFlyoff", 2, 10, 5, 1, "");
        board.HeartBlipPlus!(nearest[3]);
        board.HeartBlipMinus!(nearest[4]);
        var shown = Clock.Time + 0.6f;
        while (Clock.Time < shown)
        {
            host.Run(1);
        }

        Assert.True(host.Capture(Path.Combine(Folder, "flyoffs.png")));
    }

    private static void Take(WindowHost host, CityStage stage, string name, float x, float z, float tilesWide)
    {
        stage.Look(x, z, tilesWide);
        host.Run(5);
        Assert.True(host.Capture(Path.Combine(Folder, $"{name}.png")));
    }
}
