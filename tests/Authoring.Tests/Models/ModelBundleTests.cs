using System.Numerics;
using Spirefold.Authoring.Models;
using Spirefold.Engine;

namespace Spirefold.Authoring;

public sealed class ModelBundleTests
{
    [Fact]
    public void HoldEveryLookThatGameDataNames()
    {
        using var host = new HeadlessHost();
        var records = GameData.Build().Data.Values.ToArray();
        var bundles = ModelBundles.All.Select(Reopen).ToArray();
        T? Load<T>(string? name)
            where T : EngineObject => bundles.Select(b => b.Load<T>(name!)).FirstOrDefault(static found => found != null);

        foreach (var building in records.OfType<ProtoBuilding>().Where(static b => b.id != Buildings.Road))
        {
            var asset = Load<BuildingAsset>(building.ConstructionData.BuildingAssetPath);
            Assert.True(asset?.Variations is [{ Template: not null }, ..], $"{building.id} has no look.");
            Assert.All(asset.Variations, v => Assert.NotEmpty(Load<ConstructionAsset>(v.ConstructionAssetPath)!.Variations));
        }

        Assert.Equal(4, Load<BuildingAsset>("BuildingHomeBasic_1")!.Variations.Length);
        Assert.All(records.OfType<ProtoColorPalette>(), p => Assert.NotEmpty(Load<BuildingColorPalette>(p.PaletteAssetPath)!.Colors));
        string?[] inhabitants =
        [
            .. records.OfType<ProtoCar>().Select(static c => c.Prefab),
            .. records.OfType<ProtoCitizen>().Select(static c => c.Prefab),
            .. records.OfType<ProtoCritter>().Select(static c => c.Prefab),
        ];
        Assert.All(inhabitants, name => Assert.NotNull(Load<SceneObject>(name)));

        // Cars keep a tenth of a tile beside the middle of the road, people four tenths; behind it they go back on the other side.
        foreach (var (name, side) in ((string, float)[])[(Turns.OfCars, 0.1f), (Turns.OfWalkers, 0.4f)])
        {
            var shapes = Load<RouteShapesAsset>(name)!;
            Assert.True(shapes.OnRoadUTurn.Sample(0.1f) is { X: > -0.01f, Z: > 0.08f });
            Assert.Equal(0, Vector3.Distance(new(-2 * side, 0, 0), shapes.OnRoadUTurn.Sample(shapes.OnRoadUTurn.Length)), 0.03f);
            Assert.Equal(0, shapes.OffRoadUTurn.Sample(shapes.OffRoadUTurn.Length).Length(), 0.03f);
        }

        var places = Load<ParkOffset>("Park_3b_places")!;
        Assert.All(places.FlyToPoints, perch => Assert.InRange(perch.Y, 0.05f, 0.7f));

        var horses = Load<BuildingAsset>("BuildingCarousel")!.Variations[0].Template!.Instantiate().GetBelow<ClipPlayer>()!.Transform;
        var start = horses.Forward;
        host.StepSeconds(1);
        Assert.True(Vector3.Dot(start, horses.Forward) < 0.95f, "The carousel stands still.");

        var foxes = Enumerable.Range(0, 3).Select(_ => Load<SceneObject>("critter_fox")!.Instantiate().GetBelow<Animator>()!).ToArray();
        Array.ForEach(foxes, static f => f.SetTrigger("walk"));
        host.StepSeconds(0.3);
        Assert.All(foxes, static f => Assert.Equal("walk", f.State.Name));

        // Many of a kind don't move in step.
        Assert.Equal(foxes.Length, foxes.Select(static f => f.State.NormalizedTime).Distinct().Count());
    }

    private static Bundle Reopen(ModelBundle content)
    {
        var writer = new BundleWriter(content.Name);
        content.Fill(writer);
        var path = Path.GetTempFileName();
        writer.Save(path);
        var bundle = Bundle.Open(path);
        File.Delete(path);
        return bundle;
    }
}
