using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Road pieces. Each covers one tile, from its corner at the origin towards +x and +z.</summary>
internal static class RoadModels
{
    /// <summary>How high pavements are.</summary>
    public const float Rise = 0.02f;

    private const float Walk = 0.32f;
    private const float Path = 0.15f;
    private const float Surface = 0.004f;

    private static readonly (RoadShape Side, float Yaw)[] Sides = [(RoadShape.Near, 0), (RoadShape.Left, 90), (RoadShape.Far, 180), (RoadShape.Right, 270)];

    /// <summary>What grows along the streets of each quarter; the village comes first.</summary>
    private static readonly Action<MeshKit>[] StreetTrees =
    [
        static k => k.Tree(0.3f, 1, Paints.Leaves),
        static k => k.Palm(0.4f),
        static k => k.Fir(0.38f),
        static k => k.Tree(0.32f, 2, Paint.Rgb(0xE58CA8).Swaying(0.25f)),
        static k => k.Cypress(0.42f),
        static k => k.Tree(0.32f, 3, Paint.Rgb(0xD9A441).Swaying(0.25f)),
    ];

    /// <summary>A straight piece for each quarter.</summary>
    public static IEnumerable<Mesh> Avenues => Enumerable.Range(0, StreetTrees.Length).Select(static quarter => Model(RoadShape.Straight, quarter));

    public static Mesh Model(RoadShape shape, int quarter = 0)
    {
        var kit = new MeshKit();
        var middle = kit.At(0.5f, 0, 0.5f);
        middle.At(y: Surface).Ground(1, 1, Paints.Asphalt);
        for (var i = 0; i < Sides.Length; i++)
        {
            var (side, yaw) = Sides[i];
            var edge = middle.Turned(yaw);
            if (shape == RoadShape.End && side == RoadShape.Right)
            {
                Track(edge);
            }
            else if (!shape.HasFlag(side))
            {
                Pavement(edge, shape, Sides[(i + 1) % 4].Side, Sides[(i + 3) % 4].Side, StreetTrees[quarter]);
            }
            else if (shape is RoadShape.Junction or RoadShape.Crossing)
            {
                Zebra(edge);
            }
        }

        Corners(middle, shape);
        Markings(middle, shape);
        return kit.ToMesh(quarter == 0 ? $"Road{shape}" : $"Road{shape}{quarter}");
    }

    // The pavement of a road that ends doesn't go around it.
    private static bool IsWalled(RoadShape shape, RoadShape side) => !shape.HasFlag(side) && !(shape == RoadShape.End && side == RoadShape.Right);

    // Where a road ends, the grass is worn, as far as something is built there.
    private static void Track(MeshKit edge)
    {
        const float Half = 0.5f - Walk;
        edge.At(z: -0.5f + (Walk / 2)).Prism(Rise, Paints.Kerb, Paints.Lawn, new(-Half, -Walk / 2), new(-Half, Walk / 2), new(Half, Walk / 2), new(Half, -Walk / 2));
        foreach (var (wider, y, paint) in ((float, float, Paint)[])[(0.035f, Coast.OnGrass, 0xABBB62), (0, Coast.OnGrass + 0.0006f, 0xE6D3A0)])
        {
            // It leaves the carriageway in its full width, narrows, and bends a little.
            Vector3 At(float side, float away) => new((side * (0.13f + wider)) + (away * away * 0.07f), y, -0.5f + Walk - (away * (1 + wider)));
            edge.Face(paint, At(-1.2f, 0), At(1.2f, 0), At(1, 0.25f), At(0.8f, 0.42f), At(0.45f, 0.54f), At(0, 0.6f), At(-0.5f, 0.56f), At(-0.85f, 0.42f), At(-1, 0.25f));
        }
    }

    // Along the near side: the path, a strip of grass, the kerb. Where another side is closed too, the path goes on around the corner.
    private static void Pavement(MeshKit edge, RoadShape shape, RoadShape leftSide, RoadShape rightSide, Action<MeshKit> tree)
    {
        const float Half = Walk / 2;
        edge.At(z: -0.5f + Half).Prism(Rise, Paints.Pavement, Paints.Pavement, new(-0.5f, -Half), new(-0.5f, Half), new(0.5f, Half), new(0.5f, -Half));
        var (left, right) = (IsWalled(shape, leftSide) ? -0.5f + Path : -0.5f, IsWalled(shape, rightSide) ? 0.5f - Path : 0.5f);
        edge.At((left + right) / 2, Rise, -0.5f + ((Path + Walk - 0.02f) / 2)).Ground(right - left, Walk - 0.02f - Path, Paints.Lawn);
        // The kerb ends where the carriageway does.
        (left, right) = (shape.HasFlag(leftSide) ? -0.5f : -0.5f + Walk - 0.024f, shape.HasFlag(rightSide) ? 0.5f : 0.5f - Walk + 0.024f);
        edge.At((left + right) / 2, Rise + 0.001f, -0.5f + Walk - 0.012f).Ground(right - left, 0.024f, Paints.Kerb);
        for (var i = 0; i < 3; i++)
        {
            edge.Detail.At(((i * 2) - 2.5f) / 6, Rise - 0.0015f, -0.5f + (Path / 2)).Ground(1 / 6f, Path, Paints.Pavement.Times(0.965f));
        }

        if (shape is RoadShape.Alone or RoadShape.End)
        {
            return;
        }

        edge.At(-0.3f, Rise, -0.5f + 0.23f).Lantern(0.24f);
        if (shape == RoadShape.Straight)
        {
            // Who stands in the middle of the pavement is seen past it.
            tree(edge.At(0.32f, Rise, -0.5f + 0.225f));
        }
    }

    // Where two open sides meet, the pavement keeps its corner, round for those who turn.
    private static void Corners(MeshKit middle, RoadShape shape)
    {
        for (var i = 0; i < 4; i++)
        {
            if (!shape.HasFlag(Sides[i].Side) || !shape.HasFlag(Sides[(i + 1) % 4].Side))
            {
                continue;
            }

            var corner = middle.Turned(Sides[i].Yaw).At(-0.5f, 0, -0.5f);
            const int Steps = 6;
            var arc = Enumerable.Range(0, Steps + 1).Select(step => MathF.SinCos(step * MathF.PI / 2 / Steps)).Select(a => new Vector2(a.Sin, a.Cos) * Walk);
            corner.Prism(Rise, Paints.Kerb, Paints.Pavement, [Vector2.Zero, .. arc]);
        }

        if (shape is RoadShape.Alone or RoadShape.End)
        {
            // The closed end is round.
            foreach (var yaw in shape == RoadShape.Alone ? (float[])[0, 90, 180, 270] : [270, 180])
            {
                middle.Turned(yaw).At(-0.5f + Walk, 0, -0.5f + Walk).Prism(Rise, Paints.Kerb, shape == RoadShape.End ? Paints.Lawn : Paints.Pavement, new(0, 0), new(0, 0.2f), new(0.06f, 0.06f), new(0.2f, 0));
            }
        }
    }

    private static void Markings(MeshKit middle, RoadShape shape)
    {
        var paint = middle.At(y: Surface + 0.002f);
        switch (shape)
        {
            case RoadShape.Straight:
                paint.At(-0.25f).Ground(0.24f, 0.022f, Paints.Marking);
                paint.At(0.25f).Ground(0.24f, 0.022f, Paints.Marking);
                break;
            case RoadShape.End:
                paint.At(-0.3f).Ground(0.2f, 0.022f, Paints.Marking);
                break;
            case RoadShape.Corner:
                Arc(paint.At(-0.5f, 0, -0.5f), 0.5f);
                break;
        }
    }

    private static void Arc(MeshKit corner, float radius)
    {
        const int Steps = 8;
        const float Half = 0.011f;
        for (var i = 0; i < Steps; i++)
        {
            if (i % 4 is 0 or 3)
            {
                continue;
            }

            Vector3 At(int step, float r) => new(MathF.Sin(step * MathF.PI / 2 / Steps) * r, 0.003f, MathF.Cos(step * MathF.PI / 2 / Steps) * r);
            corner.Face(Paints.Marking, At(i, radius - Half), At(i, radius + Half), At(i + 1, radius + Half), At(i + 1, radius - Half));
        }
    }

    private static void Zebra(MeshKit edge)
    {
        for (var i = 0; i < 4; i++)
        {
            edge.At((i - 1.5f) * 0.09f, Surface + 0.002f, -0.4f).Ground(0.045f, 0.11f, Paints.Marking);
        }
    }
}
