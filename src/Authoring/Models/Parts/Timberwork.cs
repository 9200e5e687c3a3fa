using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What one builds of wood.</summary>
internal static class Timberwork
{
    /// <summary>Dark beams in a light wall, with a brace in every other field.</summary>
    public static Wall Framed(this Wall wall, int columns, int rows, Paint? beams = null)
    {
        const float Beam = 0.02f;
        var paint = beams ?? Paints.DarkWood;
        var (cellWidth, cellHeight) = (wall.Width / columns, wall.Height / rows);
        for (var row = 0; row <= rows; row++)
        {
            wall.Patch(0, MathF.Min(row * cellHeight, wall.Height - Beam), wall.Width, Beam, paint);
        }

        for (var column = 0; column <= columns; column++)
        {
            wall.Patch((column - (columns / 2f)) * (wall.Width - Beam) / columns, 0, Beam, wall.Height, paint);
        }

        for (var row = 0; row < rows; row++)
        {
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            {
                wall.Brace(side * (wall.Width - cellWidth) / 2, row * cellHeight, cellWidth, cellHeight, side * Beam, paint);
            }
        }

        return wall;
    }

    /// <summary>Lines between logs or boards.</summary>
    public static Wall Boards(this Wall wall, int count, Paint gap)
    {
        for (var i = 1; i < count; i++)
        {
            wall.Patch(0, i * wall.Height / count, wall.Width, 0.006f, gap);
        }

        return wall;
    }

    /// <summary>A roof down to the ground, with a glass front; the ridge runs from front to back.</summary>
    public static void TentHouse(this MeshKit kit, float width, float depth, float height, Paint roof, Paint wall, Paint door)
    {
        kit.Turned(90).Gable(depth, width, height, roof, wall, 0.008f);
        foreach (var front in (ReadOnlySpan<MeshKit>)[kit.At(z: -depth / 2), kit.Turned(180).At(z: -depth / 2)])
        {
            var (half, top) = (width * 0.3f, height * 0.62f);
            front.At(z: -0.004f).Face(Paint.LitGlass, new(-half, height * 0.34f, 0), new(0, top + (height * 0.18f), 0), new(half, height * 0.34f, 0));
            new Wall(front, width, height).Door(door, 0, 0.08f, height * 0.26f);
            new Wall(front, width, height).Patch(0, height * 0.34f, 0.012f, height * 0.42f, wall, 2);
        }
    }

    private static void Brace(this Wall wall, float x, float y, float width, float height, float thickness, Paint paint)
    {
        const float Out = -0.004f;
        var (left, right) = (x - (width / 2), x + (width / 2));
        if (thickness < 0)
        {
            (left, right) = (right, left);
        }

        Span<Vector3> beam = [new(left, y + height, Out), new(left + thickness, y + height, Out), new(right, y, Out), new(right - thickness, y, Out)];
        if (thickness < 0)
        {
            beam.Reverse();
        }

        wall.Kit.Face(paint, beam);
    }
}
