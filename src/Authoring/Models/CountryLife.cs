using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What people made on the open land around the first village. It makes room for the city.</summary>
internal static class CountryLife
{
    /// <summary>A thing, and the tiles that it covers.</summary>
    /// <param name="Middle">In tiles.</param>
    public sealed record Scene(string Name, Vector2 Middle, int Wide, int Deep, Action<SceneObject, Material> Fill)
    {
        /// <summary>It grows on the player's own land, and only makes room for a building.</summary>
        public bool IsInVillage { get; init; }

        public IEnumerable<int> Tiles =>
            from x in Enumerable.Range((int)MathF.Floor(Middle.X - (Wide / 2f)), Wide)
            from z in Enumerable.Range((int)MathF.Floor(Middle.Y - (Deep / 2f)), Deep)
            select TileCoordinates.Index(x, z);

        public void Build(SceneObject root, Material material)
        {
            root.Transform.LocalPosition = new Vector3(Middle.X, Coast.Ground, Middle.Y);
            Fill(root, material);
        }
    }

    public static IReadOnlyList<Scene> All { get; } =
    [
        new("Paddock", new(-8, -2), 2, 2, Paddock),
        new("Windmill", new(-5.5f, 6.5f), 1, 1, Windmill),
        new("Kite", new(3.5f, -1.5f), 1, 1, Kite),
        new("Fields", new(-8.5f, 4.5f), 1, 1, Fields),
        Garden("Flowers", -8, 2),
        Garden("Grove", -6, 2),
        Garden("Flowers", -4, 0),
        Garden("Grove", -3, 0),
        Garden("Birches", -2, 0),
        Garden("Bushes", -8, 0),
        Garden("Bushes", -7, -3),
        Garden("Palms", 1, -3),
        Garden("Palms", 3, -3),
    ];

    private static Scene Garden(string plants, int x, int z) => new($"{plants} {x} {z}", new(x + 0.5f, z + 0.5f), 1, 1, (root, material) =>
    {
        Show(root, NatureModels.Plants[plants][(x + z) & 1], material);
        root.Transform.LocalEulerAngles = new Vector3(0, Noise.Hash(x, z) * 360, 0);
    })
    {
        IsInVillage = true,
    };

    /// <summary>A fenced meadow with hay, and horses that graze.</summary>
    private static void Paddock(SceneObject root, Material material)
    {
        const float Length = 1.8f;
        const int Posts = 5;
        var kit = new MeshKit();
        foreach (var yaw in (ReadOnlySpan<int>)[0, 90, 180, 270])
        {
            var fence = kit.Turned(yaw).At(z: -Length / 2);

            // The gate stands open, and has no post in its middle.
            foreach (var i in Enumerable.Range(0, Posts).Where(i => yaw != 180 || i != 1))
            {
                fence.At((i * Length / Posts) - (Length / 2)).Box(0.04f, 0.16f, 0.04f, Paints.PaleWood);
            }

            var gate = yaw == 180 ? 0.4f : 0;
            foreach (var y in (ReadOnlySpan<float>)[0.055f, 0.115f])
            {
                fence.At(gate / 2, y).Closed(Length - gate, 0.024f, 0.016f, Paints.PaleWood);
            }
        }

        foreach (var (x, z, turn) in ((float, float, float)[])[(0.62f, -0.6f, 20), (0.36f, -0.66f, 70), (0.66f, -0.34f, 130)])
        {
            kit.At(x, 0.1f, z).Turned(turn).Wheel(0.1f, 0.18f, 0xE3BE5A, 8);
        }

        Show(root, kit.ToMesh("Paddock"), material);
        foreach (var (x, z, yaw) in ((float, float, float)[])[(-0.45f, 0.3f, 200), (-0.2f, -0.45f, 100), (0.35f, 0.2f, 300)])
        {
            var horse = Animals.All["critter_horse"](material);
            horse.Transform.SetParent(root.Transform, keepWorldPose: false);
            (horse.Transform.LocalPosition, horse.Transform.LocalEulerAngles) = (new Vector3(x, 0, z), new Vector3(0, yaw, 0));
            horse.Transform.LocalScale = new Vector3(1.4f);
            horse.Add<Animator>().Controller = Animals.Movements;
        }
    }

    private static void Windmill(SceneObject root, Material material)
    {
        root.Transform.LocalScale = new Vector3(1.3f);
        var kit = new MeshKit();
        kit.Cylinder(0.42f, 0.03f, Paints.Stone, 8);
        kit.At(y: 0.03f).Cylinder(0.24f, 0.62f, Paints.White, 8, 0.17f);
        kit.At(y: 0.28f).Cylinder(0.225f, 0.03f, Paints.Wood, 8);
        kit.At(y: 0.65f).Cylinder(0.21f, 0.03f, Paints.DarkWood, 8);
        kit.At(y: 0.68f).Lathe(Paints.Red, 8, null, (0.2f, 0), (0.12f, 0.12f), (0, 0.2f));
        var front = kit.Turned(-45);
        front.At(0, 0.03f, -0.235f).Box(0.1f, 0.17f, 0.03f, Paints.DarkWood);
        front.At(0, 0.42f, -0.2f).Box(0.07f, 0.08f, 0.02f, 0x4C6F8C);
        Show(root, kit.ToMesh("Windmill"), material);

        var sails = new MeshKit();
        sails.Ball(0.035f, Paints.DarkWood);
        for (var i = 0; i < 4; i++)
        {
            Vector3 Out(float away, float aside) => Vector3.Transform(new(aside, away, 0), Quaternion.CreateFromAxisAngle(Vector3.UnitZ, i * MathF.PI / 2));
            sails.Beam(Out(0, 0), Out(0.52f, 0), 0.016f, Paints.DarkWood);
            Vector3[] cloth = [Out(0.12f, 0.01f), Out(0.5f, 0.01f), Out(0.5f, 0.13f), Out(0.12f, 0.13f)];
            sails.Face(i % 2 == 0 ? Paints.White : Paints.Red, cloth);
            Array.Reverse(cloth);
            sails.Face(i % 2 == 0 ? Paints.White : Paints.Red, cloth);
        }

        var hub = new SceneObject("Hub", root);
        (hub.Transform.LocalPosition, hub.Transform.LocalEulerAngles) = (new Vector3(-0.17f, 0.66f, -0.17f), new Vector3(0, 45, 0));
        var wheel = new SceneObject("Sails", hub);
        Show(wheel, sails.ToMesh("Sails", onGround: false), material);
        Move(wheel, new AnimationClip("Turn") { Loops = true }.Animate("", AnimatedValue.Roll, Curve.Line(0, 0, 14, 360)));
    }

    /// <summary>Over the meadow by the beach, where there is always some wind.</summary>
    private static void Kite(SceneObject root, Material material)
    {
        var ground = new MeshKit();
        ground.At(0.1f, 0, -0.12f).Turned(70).Standing(1);
        ground.At(0.3f, 0, 0.1f).Turned(60).Standing(5);
        Show(root, ground.ToMesh("KiteFlyers"), material);

        // Seen from its line's lower end, in the flyer's hand.
        var kit = new MeshKit();
        Vector3 middle = new(-0.5f, 1.25f, 0.5f);
        var (aside, up) = (Vector3.Normalize(new Vector3(1, 0, 1)), Vector3.Normalize(new Vector3(0.5f, 1, -0.5f)));
        kit.Beam(default, middle, 0.004f, Paints.White);
        Vector3 On(float x, float y) => middle + (aside * x) + (up * y);
        foreach (var (side, cloth) in ((float, uint)[])[(-1, 0xE2604A), (1, 0xF5C242)])
        {
            Vector3[] half = [On(0, 0.28f), On(side * 0.2f, 0.06f), On(0, -0.3f)];
            kit.Face(cloth, half);
            Array.Reverse(half);
            kit.Face(cloth, half);
        }

        for (var i = 0; i < 4; i++)
        {
            kit.Beam(On(i % 2 * 0.04f, -0.3f - (i * 0.1f)), On((i + 1) % 2 * 0.04f, -0.4f - (i * 0.1f)), 0.012f, i % 2 == 0 ? Paints.White : Paints.Red);
        }

        var kite = new SceneObject("Kite", root);
        kite.Transform.LocalPosition = new Vector3(0.06f, 0.2f, -0.1f);
        var flying = new SceneObject("Flying", kite);
        Show(flying, kit.ToMesh("Kite", onGround: false), material);
        Move(flying, new AnimationClip("Sway") { Loops = true }
            .Animate("", AnimatedValue.Roll, Curve.Through((0, -5), (1.6f, 4), (3.1f, -1), (5, -5))));
    }

    /// <summary>Rows of vegetables and corn, and who scares the birds away.</summary>
    private static void Fields(SceneObject root, Material material)
    {
        // Beds of half a tile.
        root.Transform.LocalScale = new Vector3(0.52f, 0.8f, 0.52f);
        var kit = new MeshKit();
        foreach (var (x, z, crop) in ((float, float, int)[])[(-0.5f, 0.5f, 0), (0.5f, 0.5f, 1), (-0.5f, -0.5f, 2), (0.5f, -0.5f, 0)])
        {
            var bed = kit.At(x, 0, z);
            bed.Box(0.86f, 0.02f, 0.86f, crop == 1 ? 0xC9A24Eu : 0x8A6A4Cu);
            for (var row = 0; row < 5; row++)
            {
                var line = bed.At(0, 0.02f, (row - 2) * 0.165f);
                if (crop == 1)
                {
                    line.Box(0.8f, 0.09f, 0.09f, Paint.Rgb(0xE6BE55).Swaying(0.1f), 0.012f);
                    continue;
                }

                // From afar a row is one green line.
                var leaves = crop == 0 ? Paints.PaleLeaves : Paints.DarkLeaves;
                line.Box(0.78f, 0.03f, 0.07f, leaves, 0.012f);
                for (var i = 0; i < 6; i++)
                {
                    line.Detail.At((i - 2.5f) * 0.135f, 0.012f).Bush(0.036f, i, leaves);
                }
            }
        }

        var scarecrow = kit.At(0, 0, 0);
        scarecrow.Box(0.02f, 0.2f, 0.02f, Paints.DarkWood);
        scarecrow.At(y: 0.14f).Closed(0.24f, 0.05f, 0.04f, Paints.Red);
        scarecrow.At(y: 0.1f).Closed(0.09f, 0.12f, 0.05f, Paints.Red);
        scarecrow.At(y: 0.22f).Box(0.065f, 0.06f, 0.06f, 0xE9D3A0);
        scarecrow.At(y: 0.27f).Cylinder(0.065f, 0.01f, Paints.Yellow, 8);
        scarecrow.At(y: 0.28f).Cylinder(0.035f, 0.04f, Paints.Yellow, 8, 0.025f);
        kit.At(0.02f, 0, -1.02f).Standing(3);
        Show(root, kit.ToMesh("Fields"), material);
    }

    private static void Move(SceneObject part, AnimationClip clip)
    {
        var player = part.Add<ClipPlayer>();
        (player.Clips, player.PlaysWhenEnabled) = ([clip], true);
    }

    private static void Show(SceneObject part, Mesh mesh, Material material)
    {
        part.Add<MeshFilter>().Mesh = mesh;
        part.Add<MeshRenderer>().SharedMaterial = material;
    }
}
