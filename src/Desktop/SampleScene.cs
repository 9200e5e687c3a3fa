using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Desktop;

/// <summary>A town of what the content package holds, under a slow flight: what the window shows as long as there is no game to start.</summary>
internal sealed class SampleScene
{
    private const int Reach = 8;
    private const int BlockSize = 3;
    private const int TopLevel = 8;

    // A road piece turns about its corner.
    private static readonly Vector3[] RoadCorners = [new(-0.5f, 0, -0.5f), new(-0.5f, 0, 0.5f)];

    private readonly Random chance = new(3);
    private readonly Bundle[] bundles = [.. Files("*.bundle").Select(Bundle.Open)];
    private readonly ILookup<int, ProtoBuilding> buildings;
    private readonly ProtoColorPalette[] palettes;

    private SampleScene()
    {
        var database = new ProtoDatabase();
        database.LoadFiles(Files("*.protodb"));
        buildings = database.EnumerateDataByType<ProtoBuilding>()
            .Where(static b => b.HasLevels && b.ConstructionData is { X: 1, Z: 1 } && ProtoBuilding.CakeZones.Contains(b.ZoneData?.Type ?? default))
            .ToLookup(b => b.Level(database));
        palettes = [.. database.EnumerateDataByType<ProtoColorPalette>()];
    }

    public static void Build()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.FieldOfView = 20;
        camera.BackgroundColor = Color.Rgb(0x96CB5B);
        camera.SceneObject.Add<Flight>();
        var scene = new SampleScene();
        for (var x = -Reach; x <= Reach; x++)
        {
            for (var z = -Reach; z <= Reach; z++)
            {
                scene.Fill(x, z);
            }
        }
    }

    private static IEnumerable<string> Files(string pattern) => Directory.GetFiles(PackageFolder.Path, pattern).Order(StringComparer.Ordinal);

    private static SceneObject Put(SceneObject template, Vector3 at, float yaw)
    {
        var thing = template.Instantiate();
        thing.Transform.LocalPosition = at;
        thing.Transform.LocalEulerAngles = new Vector3(0, yaw, 0);
        return thing;
    }

    private T Load<T>(string name)
        where T : EngineObject => Array.Find(bundles, b => b.Contains(name))!.Load<T>(name)!;

    private void Fill(int x, int z)
    {
        var at = new Vector3(x, 0, z);
        var (alongX, alongZ) = (z % BlockSize == 0, x % BlockSize == 0);
        if (alongX || alongZ)
        {
            var turn = alongX ? 0 : 1;
            Put(Load<SceneObject>(alongX && alongZ ? "RoadX" : "RoadI"), at + RoadCorners[turn], turn * 90);
            return;
        }

        var level = Math.Clamp(TopLevel - (int)(at.Length() * 0.9f) + chance.Next(3), 1, TopLevel);
        var building = buildings[level].ElementAt(chance.Next(buildings[level].Count()));
        var looks = Load<BuildingAsset>(building.id).Variations;
        var house = Put(looks[chance.Next(looks.Length)].Template!, at, (x + (BlockSize * Reach)) % BlockSize == 1 ? -90 : 90);
        Paint(house, building.ZoneData!);
    }

    private void Paint(SceneObject house, ProtoBuildingZone zone)
    {
        var target = (int)Enum.Parse<ColorTarget>(zone.Type.ToString());
        var fitting = Array.FindAll(palettes, p => p.SubType == zone.SubType && (p.ValidTargets & target) != 0);
        if (fitting.Length == 0)
        {
            return;
        }

        var colors = Load<BuildingColorPalette>(fitting[chance.Next(fitting.Length)].PaletteAssetPath!).Colors;
        var block = new PropertyBlock();
        block.SetMatrix("_ColorSetA", Rows(colors, 0));
        block.SetMatrix("_ColorSetB", Rows(colors, 4));
        house.Find("Model")!.Get<MeshRenderer>()!.SetBlock(block);
    }

    private static Matrix4x4 Rows(Color32[] colors, int first)
    {
        var rows = default(Matrix4x4);
        for (var i = 0; i < 4 && first + i < colors.Length; i++)
        {
            rows[i] = (Vector4)(Color)colors[first + i];
        }

        return rows;
    }

    private sealed class Flight : Component
    {
        protected override void OnUpdate()
        {
            var angle = 3.9f + (Clock.Time * 0.05f);
            Transform.Position = new Vector3(22 * MathF.Sin(angle), 19, 22 * MathF.Cos(angle));
            Transform.LookAt(new Vector3(0, 0.6f, 0));
        }
    }
}
