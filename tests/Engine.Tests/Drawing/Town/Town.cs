using System.Numerics;

namespace Spirefold.Engine.Tests;

/// <summary>Streets in a grid with houses, shops, trees and cars, towers in the middle.</summary>
public sealed class Town
{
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
    private readonly SceneObject citizen;
    private readonly int size;
    private readonly int blockSize;
    private readonly double woods;

    /// <param name="blockSize">From one street to the next.</param>
    /// <param name="woods">How many of the tiles away from the streets have trees.</param>
    public Town(int size, int cars = 40, int people = 40, int blockSize = 5, double woods = 1)
    {
        (this.size, this.blockSize, this.woods) = (size, blockSize, woods);
        citizen = Template.Author(() => TownModels.Citizen(Lit));
        Put(TownModels.Island(size), Vector3.Zero);
        Put(TownModels.Water(size), new Vector3(0, -0.25f, 0), 0, new Material(Shader.Water));
        for (var z = 0; z < size; z++)
        {
            for (var x = 0; x < size; x++)
            {
                Fill(x, z);
            }
        }

        for (var i = 0; i < cars; i++)
        {
            Send(Put(this.cars[random.Next(this.cars.Length)], Vector3.Zero), 0.17f, 0.6f);
        }

        for (var i = 0; i < people; i++)
        {
            Send(citizen.Instantiate(), random.Next(2) == 0 ? 0.45f : -0.45f, 0.15f);
        }
    }

    public Material Lit { get; } = new(Shader.Lit, "Town");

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

    private bool IsStreet(int at) => at % blockSize == 2;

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
            if (random.NextDouble() < woods)
            {
                Plant(middle, random.Next(2, 5));
            }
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

    /// <summary>Has it go up or down a street for ever.</summary>
    private void Send(SceneObject thing, float fromMiddle, float speed)
    {
        var traveller = thing.Add<Traveller>();
        var street = (random.Next(size / blockSize) * blockSize) + 2.5f - (size / 2f);
        var direction = random.Next(4) * 90;
        traveller.Transform.EulerAngles = new Vector3(0, direction, 0);
        traveller.Transform.Position = (direction % 180 == 0 ? new Vector3(street, 0.004f, 0) : new Vector3(0, 0.004f, street))
            + (traveller.Transform.Right * fromMiddle)
            + (traveller.Transform.Forward * (random.NextSingle() - 0.5f) * size);
        (traveller.Speed, traveller.Reach) = (speed * (0.8f + (random.NextSingle() * 0.4f)), size / 2f);
    }
}
