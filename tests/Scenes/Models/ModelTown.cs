using System.Numerics;
using Spirefold.Authoring;
using Spirefold.Authoring.Models;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>A town of all models: zones in quarters, higher buildings nearer to the middle, woods around.</summary>
internal sealed class ModelTown
{
    private const int BlockSize = 4;

    private readonly ModelStage stage;
    private readonly int size;
    private readonly Random chance = new(5);
    private readonly Dictionary<string, Mesh> meshes = [];
    private readonly Material ground = new(Shader.Ground, "Grass");
    private readonly Material paint = new(Shader.Lit, "Figures");

    public ModelTown(ModelStage stage, int size, int wood = 3)
    {
        this.stage = stage;
        this.size = size;
        for (var x = -wood; x < size + wood; x++)
        {
            for (var z = -wood; z < size + wood; z++)
            {
                Fill(x, z);
            }
        }

        for (var i = 0; i < size * 4; i++)
        {
            Drive();
            Stroll(i);
        }
    }

    public int BuildingCount { get; private set; }

    private bool IsRoad(int x, int z) => x >= 0 && z >= 0 && x < size && z < size && (x % BlockSize == 0 || z % BlockSize == 0);

    private void Fill(int x, int z)
    {
        var at = new Vector3(x - (size / 2f), 0, z - (size / 2f));
        var middle = at + new Vector3(0.5f, 0, 0.5f);
        if (IsRoad(x, z))
        {
            Pave(x, z, at);
            return;
        }

        var grass = stage.Put(Take("Ground", NatureModels.Ground), middle).Get<MeshRenderer>()!;
        grass.SharedMaterial = ground;
        var block = new PropertyBlock();
        block.SetColor("_Color", Color.Rgb((x + z) % 2 == 0 ? 0x8CC152u : 0x96CB5Bu));
        block.SetFloat("_OverrideStrength", 1);
        grass.SetBlock(block);

        var yaw = IsRoad(x - 1, z) ? -90 : IsRoad(x, z - 1) ? 180 : IsRoad(x + 1, z) ? 90 : IsRoad(x, z + 1) ? 0 : -1;
        if (yaw == -1 || chance.Next(12) == 0)
        {
            Grow(middle);
            return;
        }

        Build(middle, yaw);
    }

    private void Pave(int x, int z, Vector3 at)
    {
        var open = (IsRoad(x - 1, z) ? RoadShape.Left : 0) | (IsRoad(x, z + 1) ? RoadShape.Far : 0) | (IsRoad(x + 1, z) ? RoadShape.Right : 0) | (IsRoad(x, z - 1) ? RoadShape.Near : 0);
        foreach (var shape in (RoadShape[])[RoadShape.Alone, RoadShape.End, RoadShape.Straight, RoadShape.Corner, RoadShape.Junction, RoadShape.Crossing])
        {
            for (var turn = 0; turn < 4; turn++)
            {
                if ((((int)shape << turn) | ((int)shape >> (4 - turn))) % 16 == (int)open)
                {
                    Vector3[] offsets = [default, Vector3.UnitZ, new(1, 0, 1), Vector3.UnitX];
                    stage.Put(Take($"Road{shape}", () => RoadModels.Model(shape)), at + offsets[turn], turn * 90);
                    return;
                }
            }
        }
    }

    private void Grow(Vector3 middle)
    {
        var names = NatureModels.Plants.Keys.ToArray();
        stage.Put(NatureModels.Plants[names[chance.Next(names.Length - 3)]][chance.Next(NatureModels.Looks)], middle);
    }

    private void Build(Vector3 middle, int yaw)
    {
        var special = chance.Next(14) == 0;
        var zone = special ? ZoneType.FROSTING : (ZoneType)(3 + (middle.X < 0 ? 0 : 1) + (middle.Z < 0 ? 0 : 2));
        var families = Buildings.Families.Where(f => f.Zone == zone && f.TilesWide == 1 && f.SubType < 9).ToArray();
        var family = families[chance.Next(families.Length)];
        var share = 1 - (new Vector2(middle.X, middle.Z).Length() / size * 1.7f);
        var level = Math.Clamp((int)((share * family.Levels.Length * 0.9f) + (chance.NextSingle() * 3)), 1, family.Levels.Length);
        var variation = chance.Next(family.VariationsOf(level));
        var palettes = BuildingPalettes.For(family).ToArray();
        stage.Put(Take(family.IdOf(level) + variation, () => family.Model(level, variation)), middle, yaw, palettes.Length == 0 ? null : palettes[chance.Next(palettes.Length)]);
        BuildingCount++;
    }

    private void Drive()
    {
        var lane = (chance.Next((size - 1) / BlockSize) * BlockSize) + 0.5f - (size / 2f);
        var along = (chance.NextSingle() - 0.5f) * (size - 2);
        var forward = chance.Next(2) == 0;
        var side = forward ? 0.15f : -0.15f;
        var name = VehicleModels.All.Keys.ElementAt(chance.Next(VehicleModels.All.Count));
        var car = chance.Next(2) == 0
            ? stage.Put(Take(name, VehicleModels.All[name]), new Vector3(lane + side, 0.004f, along), forward ? 0 : 180)
            : stage.Put(Take(name, VehicleModels.All[name]), new Vector3(along, 0.004f, lane - side), forward ? 90 : -90);
        var block = new PropertyBlock();
        block.SetColor("_Color", Color.Rgb(((uint[])[0xE2604A, 0x3F8FC0, 0xF5B83D, 0xFFFFFF, 0x4FA36A, 0x6C7A89])[chance.Next(6)]));
        block.SetFloat("_OverrideStrength", 1);
        car.Get<MeshRenderer>()!.SetBlock(block);
    }

    private void Stroll(int number)
    {
        var figure = number % 5 == 0
            ? Animals.All.Values.ElementAt(chance.Next(Animals.All.Count))(paint)
            : People.Build(People.Heroes[chance.Next(People.Heroes.Count)], paint);
        var lane = (chance.Next((size - 1) / BlockSize) * BlockSize) - (size / 2f);
        figure.Transform.Position = new Vector3(lane + (number % 2 == 0 ? 0.06f : 0.94f), 0.02f, (chance.NextSingle() - 0.5f) * (size - 2));
        figure.Transform.EulerAngles = new Vector3(0, number % 3 == 0 ? 0 : 180, 0);
        var animator = figure.Add<Animator>();
        animator.Controller = number % 5 == 0 ? Animals.Movements : People.Movements;
        animator.SetTrigger(number % 5 == 0 ? "walk" : "WANDERING");
    }

    private Mesh Take(string name, Func<Mesh> make) => meshes.TryGetValue(name, out var mesh) ? mesh : meshes[name] = make();
}
