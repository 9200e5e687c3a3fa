using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>Whole storeys and what grows out of roofs.</summary>
internal static class Masonry
{
    /// <summary>A block of equal floors with windows on all sides.</summary>
    /// <param name="columns">Windows along the front; the sides get as many as fit.</param>
    public static Block Storeys(this MeshKit kit, float width, float depth, int floors, Paint wall, int columns, WindowStyle? style = null, float floorHeight = 0.16f)
    {
        var block = kit.Box(width, floors * floorHeight, depth, wall);
        var aside = Math.Max(1, (int)MathF.Round(columns * depth / width));
        block.Front.Windows(columns, floors, style ?? Facades.Plain);
        block.Back.Windows(columns, floors, style ?? Facades.Plain);
        block.Left.Windows(aside, floors, style ?? Facades.Plain);
        block.Right.Windows(aside, floors, style ?? Facades.Plain);
        return block;
    }

    /// <summary>Ledges around a block, one every few floors.</summary>
    public static Block Belts(this Block block, int count, Paint paint, float reach = 0.012f, float rise = 0.018f)
    {
        for (var i = 0; i <= count; i++)
        {
            block.Ledge((block.Height - rise) * i / count, rise, reach, paint);
        }

        return block;
    }

    /// <summary>A small house with a window that looks out of a slope, towards -z; it starts inside the roof.</summary>
    public static void Dormer(this MeshKit kit, float width, Paint wall, Paint roof, float depth = 0.16f)
    {
        var height = width * 0.95f;
        var block = kit.At(z: depth / 2).Box(width, height, depth, wall);
        block.Front.Window(0, height * 0.3f, width * 0.5f, height * 0.58f, Facades.Cottage with { HasSill = false });
        block.Gable(width * 0.42f, roof, 0.015f, frontToBack: true);
    }

    /// <summary>A steep roof with dormers on all sides and a flat top.</summary>
    public static MeshKit Mansard(this Block block, float rise, Paint roof, int dormers, Paint? trim = null)
    {
        const float Slant = 0.06f;
        var (width, depth) = (block.Width + 0.03f, block.Depth + 0.03f);
        block.Ledge(block.Height - 0.015f, 0.03f, 0.022f, trim ?? Tone.Trim);
        block.Top.At(y: 0.015f).Taper(width, depth, rise, width - (2 * Slant), depth - (2 * Slant), roof);
        block.Top.At(y: rise + 0.01f).Closed(width - (2 * Slant) + 0.02f, 0.018f, depth - (2 * Slant) + 0.02f, trim ?? Tone.Trim);
        block.Top.At(y: rise + 0.0285f).Ground(width - (2 * Slant) - 0.02f, depth - (2 * Slant) - 0.02f, Paints.DarkPavement);
        foreach (var (side, length, reach) in ((float, float, float)[])[(0, width, depth), (90, depth, width), (180, width, depth), (270, depth, width)])
        {
            for (var i = 0; i < dormers; i++)
            {
                // Its gable must end below the flat top.
                var size = MathF.Min(MathF.Min(0.1f, length / dormers * 0.5f), (rise - 0.035f) / 1.37f);
                block.Top.Turned(side).At((i + 0.5f - (dormers / 2f)) * length / dormers * 0.86f, 0.03f, (-reach / 2) + 0.012f).Dormer(size, trim ?? Tone.Trim, roof, 0.07f);
            }
        }

        return block.Top.At(y: rise + 0.028f);
    }

    /// <summary>A round tower with a pointed hat.</summary>
    public static void Turret(this MeshKit kit, float radius, float height, Paint wall, Paint roof, float hat = 0.22f, int sides = 8)
    {
        kit.Cylinder(radius, height, wall, sides);
        for (var i = 0; i < sides; i += 2)
        {
            var wallOf = new Wall(kit.Turned(i * 360f / sides).At(z: -radius * MathF.Cos(MathF.PI / sides)), radius * 0.8f, height);
            wallOf.Patch(0, height - 0.115f, radius * 0.42f, 0.08f, Paint.Glass);
        }

        kit.At(y: height).Lathe(roof, sides, null, (radius * 1.22f, 0), (radius * 0.55f, hat * 0.5f), (0, hat));
        kit.At(y: height + hat - 0.01f).Lathe(Paints.Gold, 4, null, (0.008f, 0), (0, 0.04f));
    }
}
