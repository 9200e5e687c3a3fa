using Spirefold.Authoring;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Draws the city as a player sees it, in "pictures" beside the test program.</summary>
public sealed class CityPictures
{
    private static readonly string Folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;

    [Fact]
    public void TheVillage()
    {
        using var host = new WindowHost("The village", 1600, 900);
        var stage = new CityStage();
        host.Run(40);
        Take(host, stage, "village-near", -5, 0, 10);
        Take(host, stage, "village", -4.5f, -1, 21);
        Take(host, stage, "village-far", 0, 0, 58);
    }

    [Fact]
    public void ATownInEachMode()
    {
        using var host = new WindowHost("The town", 1600, 900);
        var stage = new CityStage(static blob => GrownTown.Build(blob, 11));
        host.Run(60);
        Take(host, stage, "town", 0, 0, 22);
        Take(host, stage, "town-far", 0, 0, 50);

        var plan = stage.Root.BuildModeModel;
        plan.IsBuildPanel.Value = true;
        plan.BuildMode.Value = BuildModeModel.BuildModeType.ROAD;
        for (var y = 5; y < 8; y++)
        {
            plan.Set(new TileCoordinates(2, y), new TileData(Buildings.Road, 0));
        }

        host.Run(60);
        Take(host, stage, "town-roads", 0, 2, 16);
        plan.ClearPlanning();

        plan.BuildMode.Value = BuildModeModel.BuildModeType.MERGE;
        GlobalShaderManager.Instance!.MergeFade.Value = 0;
        var homes = stage.Root.GameboardModel.All().Where(static t => t.Value.Id!.StartsWith("BuildingHomeBasic_", StringComparison.Ordinal)).Take(6).ToArray();
        foreach (var (index, _) in homes)
        {
            plan.SwapPlanningMaterials!(index, MaterialMapper.MaterialMapType.MERGE_TARGET);
            plan.SpawnMergeHighlight!(new TileCoordinates(index));
        }

        host.Run(60);
        Take(host, stage, "town-merge", 0, 0, 22);
        plan.BuildMode.Value = BuildModeModel.BuildModeType.NONE;
        plan.IsBuildPanel.Value = false;
        GlobalShaderManager.Instance!.MergeFade.Value = 1;
        host.Run(60);
        Take(host, stage, "town-after", 0, 0, 22);
    }

    private static void Take(WindowHost host, CityStage stage, string name, float x, float z, float tilesWide)
    {
        stage.Look(x, z, tilesWide);
        host.Run(5);
        Assert.True(host.Capture(Path.Combine(Folder, $"{name}.png")));
        Console.WriteLine($"{name}: {DrawStatistics.Calls} calls, {DrawStatistics.Triangles} triangles");
    }
}
