using System.Numerics;

namespace Spirefold.Engine.Tests;

/// <summary>Streets in a grid with houses, shops, trees and cars, towers in the middle.</summary>
public sealed class Town
{
    private const int BlockSize = 5;

    private readonly Random random = new(7);
    private readonly Material ground = new(Shader.Ground, "Lawn");
    private readonly Mesh[] houses = Make(12, TownModels.House);
    private readonly Mesh[] shops = Make(5, TownModels.Shop);
    private readonly Mesh[] towers = Make(8, TownModels.Tower);
    private readonly Mesh[] trees = Make(8, TownModels.Tree);
    private readonly Mesh[] cars = Make(5, TownModels.Car);
    private readonly Mesh street = TownModels.Street(false);
    private readonly Mesh crossing = TownModels.Street(true);
    private readonly Mesh lawn = TownModels.Lawn();
    private readonly int size;

    public Town(int size, int carCount = 40)
    {
        this.size = size;
        Put(TownModels.Island(size), Vector3.Zero);
        for (var z = 0; z < size; z++)
        {
            for (var x = 0; x < size; x++)
            {
                Fill(x, z);
            }
        }

        for (var i = 0; i < carCount; i++)
        {
            Park(cars[random.Next(cars.Length)]);
        }
    }

    public Material Lit { get; } = new(Shader.Lit, "Town");

    public List<Transform> Cars { get; } = [];

    public SceneObject Put(Mesh mesh, Vector3 at, float yaw = 0, Material? material = null)
    {
        var thing = new SceneObject(mesh.Name);
        thing.Add<MeshFilter>().Mesh = mesh;
        thing.Add<MeshRenderer>().SharedMaterial = material ?? Lit;
        thing.Transform.LocalPosition = at;
        thing.Transform.LocalEulerAngles = new Vector3(0, yaw, 0);
        return thing;
    }

    private static Mesh[] Make(int count, Func<int, Mesh> model) => [.. Enumerable.Range(0, count).Select(model)];

    private static bool IsStreet(int at) => at % BlockSize == 2;

    private void Fill(int x, int z)
    {
        var corner = new Vector3(x - (size / 2f), 0, z - (size / 2f));
        var middle = corner + new Vector3(0.5f, 0, 0.5f);
        if (IsStreet(x) || IsStreet(z))
        {
            var turned = !IsStreet(x);
            Put(IsStreet(x) && IsStreet(z) ? crossing : street, turned ? corner + Vector3.UnitZ : corner, turned ? 90 : 0);
            return;
        }

        var block = new PropertyBlock();
        block.SetColor("_Color", Color.Rgb((x + z) % 2 == 0 ? 0x8CC152u : 0x96CB5Bu));
        block.SetFloat("_OverrideStrength", 1);
        Put(lawn, corner, 0, ground).Get<MeshRenderer>()!.SetBlock(block);

        var towardsStreet = IsStreet(x - 1) ? 90 : IsStreet(x + 1) ? -90 : IsStreet(z - 1) ? 0 : IsStreet(z + 1) ? 180 : -1;
        var fromMiddle = new Vector2(middle.X, middle.Z).Length() / size;
        var kind = random.NextDouble();
        if (towardsStreet < -90 || towardsStreet == -1 || kind < 0.14)
        {
            Plant(middle, random.Next(2, 5));
        }
        else if (fromMiddle < 0.17 && kind < 0.8)
        {
            Put(towers[random.Next(towers.Length)], middle, towardsStreet);
        }
        else
        {
            Put(kind < 0.34 ? shops[random.Next(shops.Length)] : houses[random.Next(houses.Length)], middle, towardsStreet);
        }
    }

    private void Plant(Vector3 middle, int count)
    {
        for (var i = 0; i < count; i++)
        {
            var offset = new Vector3((random.NextSingle() - 0.5f) * 0.75f, 0, (random.NextSingle() - 0.5f) * 0.75f);
            var kind = random.Next(16) == 0 ? 3 : random.Next(trees.Length - 2);
            var tree = Put(trees[kind == 3 && random.Next(5) > 0 ? 2 : kind], middle + offset, random.Next(360));
            tree.Transform.LocalScale = new Vector3(0.8f + (random.NextSingle() * 0.6f));
        }
    }

    private void Park(Mesh car)
    {
        var lane = (random.Next(size / BlockSize) * BlockSize) + 2.5f - (size / 2f);
        var along = (random.NextSingle() - 0.5f) * size;
        var forward = random.Next(2) == 0;
        var side = forward ? 0.17f : -0.17f;
        var thing = random.Next(2) == 0
            ? Put(car, new Vector3(lane + side, 0.004f, along), forward ? 0 : 180)
            : Put(car, new Vector3(along, 0.004f, lane - side), forward ? 90 : -90);
        Cars.Add(thing.Transform);
    }
}
