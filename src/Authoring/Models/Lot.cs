using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>
/// The ground of one building, its street side towards -z, in its middle the place to build at.
/// What lies around the walls is dealt by the seed, so that two variations of a building differ.
/// </summary>
internal sealed class Lot
{
    private const float Gap = 0.07f;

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

    public float Width { get; }

    public float Depth { get; }

    /// <summary>The middle of the lot, on its ground.</summary>
    public MeshKit Kit { get; }

    public MeshKit At(float x, float z, float y = 0) => Kit.At(x, y, z);

    public T Pick<T>(params ReadOnlySpan<T> choices) => choices[chance.Next(choices.Length)];

    /// <summary>Grass in a low kerb, with a path from the street to the door.</summary>
    public Lot Lawn(float pathX = 0, float pathLength = 0.2f, float pathWidth = 0.1f)
    {
        Slab(Paints.Kerb);
        Kit.Ground(Width - 0.03f, Depth - 0.03f, Paints.Lawn, 4);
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
        Slab(Paints.Kerb);
        Kit.Ground(Width - 0.03f, Depth - 0.03f, stone, 4);
        var step = (Width - 0.03f) / 5;
        for (var i = 0; i < 2; i++)
        {
            Kit.At((i - 0.5f) * 2 * step, 0.002f, (-Depth / 2) + 0.09f).Ground(step, 0.14f, stone.Times(0.93f));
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

    private void Slab(Paint paint) => ground.Box(Width, rise, Depth, paint);
}
