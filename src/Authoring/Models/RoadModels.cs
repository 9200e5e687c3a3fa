using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Road pieces. Each covers one tile, from its corner at the origin towards +x and +z.</summary>
internal static class RoadModels
{
    private const float Walk = 0.13f;
    private const float Rise = 0.02f;
    private const float Surface = 0.004f;

    private static readonly (RoadShape Side, float Yaw)[] Sides = [(RoadShape.Near, 0), (RoadShape.Left, 90), (RoadShape.Far, 180), (RoadShape.Right, 270)];

    public static Mesh Model(RoadShape shape)
    {
        var kit = new MeshKit();
        var middle = kit.At(0.5f, 0, 0.5f);
        middle.At(y: Surface).Ground(1, 1, Paints.Asphalt);
        foreach (var (side, yaw) in Sides)
        {
            var edge = middle.Turned(yaw);
            if (!shape.HasFlag(side))
            {
                Pavement(edge, shape);
            }
            else if (shape is RoadShape.Junction or RoadShape.Crossing)
            {
                Zebra(edge);
            }
        }

        Corners(middle, shape);
        Markings(middle, shape);
        return kit.ToMesh($"Road{shape}");
    }

    // Along the near side.
    private static void Pavement(MeshKit edge, RoadShape shape)
    {
        const float Half = Walk / 2;
        edge.At(z: -0.5f + Half).Prism(Rise, Paints.Kerb, Paints.Pavement, new(-0.5f, -Half), new(-0.5f, Half), new(0.5f, Half), new(0.5f, -Half));
        if (shape is RoadShape.Alone or RoadShape.End)
        {
            return;
        }

        edge.Detail.At(0.22f, Surface + 0.002f, -0.5f + Walk + 0.025f).Ground(0.05f, 0.022f, Paints.Dark);
        edge.At(-0.3f, Rise, -0.5f + Half).Lantern(0.24f);
    }

    // Where two open sides meet, the pavement keeps its corner, cut for those who turn.
    private static void Corners(MeshKit middle, RoadShape shape)
    {
        for (var i = 0; i < 4; i++)
        {
            if (!shape.HasFlag(Sides[i].Side) || !shape.HasFlag(Sides[(i + 1) % 4].Side))
            {
                continue;
            }

            var corner = middle.Turned(Sides[i].Yaw).At(-0.5f, 0, -0.5f);
            const float Cut = 0.05f;
            Vector2[] outline = [new(0, 0), new(0, Walk + 0.01f), new(Walk - Cut, Walk + 0.01f), new(Walk + 0.01f, Walk - Cut), new(Walk + 0.01f, 0)];
            corner.Prism(Rise, Paints.Kerb, Paints.Pavement, outline);
        }

        if (shape is RoadShape.Alone or RoadShape.End)
        {
            // The closed end is round.
            foreach (var yaw in shape == RoadShape.Alone ? (float[])[0, 90, 180, 270] : [270, 180])
            {
                middle.Turned(yaw).At(-0.5f + Walk, 0, -0.5f + Walk).Prism(Rise, Paints.Kerb, Paints.Pavement, new(0, 0), new(0, 0.2f), new(0.06f, 0.06f), new(0.2f, 0));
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
        for (var i = 0; i < 6; i++)
        {
            edge.At((i - 2.5f) * 0.115f, Surface + 0.002f, -0.42f).Ground(0.055f, 0.11f, Paints.Marking);
        }
    }
}
