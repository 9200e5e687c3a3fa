using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>
/// The ground of one building, its street side towards -z, in its middle the place to build at.
/// What lies around the walls is dealt by the seed, so that two variations of a building differ.
/// </summary>
internal sealed class Lot
{
    private const float Gap = 0;

    private readonly MeshKit ground;
    private readonly float rise;
    private readonly Random chance;

    public Lot(int seed, int tilesWide = 1, int tilesDeep = 1, float rise = 0.02f)
    {
        Seed = seed;
        this.rise = rise;
        chance = new Random(seed);
        Width = tilesWide - Gap;
        Depth = tilesDeep - Gap;
        ground = new MeshKit().Scaled(seed % 2 == 0 ? 1 : -1, 1, 1);
        Kit = ground.At(y: rise);
    }

    public int Seed { get; }

    /// <summary>Which of its building's looks stands here, from 0.</summary>
    public int Look => Seed % BuildingFamily.MostLooks;

    public float Width { get; }

    public float Depth { get; }

    /// <summary>The middle of the lot, on its ground.</summary>
    public MeshKit Kit { get; }

    public MeshKit At(float x, float z, float y = 0) => Kit.At(x, y, z);

    public T Pick<T>(params ReadOnlySpan<T> choices) => choices[chance.Next(choices.Length)];

    /// <summary>A mown lawn behind hedges, with a path from the street to the door.</summary>
    public Lot Lawn(float pathX = 0, float pathLength = 0.3f, float pathWidth = 0.11f)
    {
        Slab(Paints.Lawn);
        Kit.Ground(Width, Depth, Paints.Lawn, 4);
        Kit.At(0, 0, (Depth / 2) - 0.025f).Hedge(Width, 0.075f, 0.05f);
        Kit.At((Width / 2) - 0.0225f, 0, 0.04f).Turned(90).Hedge(Depth - 0.14f, 0.075f, 0.045f);
        if (pathLength > 0)
        {
            Kit.At(pathX, 0.003f, (-Depth + pathLength) / 2).Ground(pathWidth, pathLength, Paints.Pavement, 2);
        }

        return this;
    }

    /// <summary>Slabs of two greys.</summary>
    public Lot Plaza(Paint? paint = null)
    {
        var stone = paint ?? Paints.Pavement;
        Slab(stone);
        Kit.Ground(Width, Depth, stone, 4);
        // Slabs as large as those of the pavement, every other one a little darker.
        var (columns, rows) = ((int)MathF.Round(Width * 6), (int)MathF.Round(Depth * 6));
        for (var i = 0; i < columns * rows; i++)
        {
            var (column, row) = (i % columns, i / columns);
            if ((column + row) % 2 == 0)
            {
                var at = Kit.Detail.At((((column + 0.5f) / columns) - 0.5f) * Width, 0.0015f, (((row + 0.5f) / rows) - 0.5f) * Depth);
                at.Ground(Width / columns, Depth / rows, stone.Times(0.965f));
            }
        }

        return this;
    }

    /// <summary>Concrete for lorries and machines, with a yellow line along the street.</summary>
    public Lot Yard()
    {
        Slab(Paints.DarkPavement);
        Kit.Ground(Width - 0.03f, Depth - 0.03f, Paints.Concrete, 4);
        Kit.At(0, 0.002f, (-Depth / 2) + 0.035f).Ground(Width - 0.05f, 0.014f, Paints.Yellow);
        return this;
    }

    /// <summary>Puts a different thing, or none, on each spot.</summary>
    public Lot Scatter(ReadOnlySpan<Vector2> spots, params ReadOnlySpan<Action<MeshKit>?> things)
    {
        var first = chance.Next(things.Length);
        for (var i = 0; i < spots.Length; i++)
        {
            things[(first + i) % things.Length]?.Invoke(At(spots[i].X, spots[i].Y));
        }

        return this;
    }

    // Only its edge, up to the surface: a lid below that would show as a dark hairline between neighbours.
    private void Slab(Paint paint)
    {
        var (x, z) = (Width / 2, Depth / 2);
        Vector2[] outline = [new(-x, -z), new(-x, z), new(x, z), new(x, -z)];
        ground.Slope(rise + 0.003f, paint, null, outline, outline);
    }
}
