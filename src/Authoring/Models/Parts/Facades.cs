/*
 * Adds windows, shop fronts, porches and ornaments to a Wall by drawing with the mesh kit it
 * carries. x counts from the middle of the wall and y from its foot, while -z leads out of it.
 * Methods that fill a wall split it into equal cells; round shapes build their own outline and
 * hand it to MeshKit.Face. The extension methods return the wall they were given, so calls can be
 * chained. Flat shapes that overlap take rising layer numbers, which decide what lies in front.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What one furnishes walls with, beyond plain windows.</summary>
internal static class Facades
{
    /// <summary>A white frame with a sill.</summary>
    public static WindowStyle Cottage { get; } = new() { Width = 0.46f, Height = 0.5f, Border = 0.013f, Frame = Tone.Trim };

    /// <summary>Many floors need plain panes.</summary>
    public static WindowStyle Plain { get; } = new() { Width = 0.56f, Height = 0.58f, Border = 0, HasSill = false, LitOfTen = 1 };

    /// <summary>Glass from slab to slab.</summary>
    public static WindowStyle Wide { get; } = new() { Width = 0.86f, Height = 0.66f, Border = 0, HasSill = false, LitOfTen = 1 };

    public static WindowStyle Shop { get; } = new() { Width = 0.84f, Height = 0.8f, Border = 0.01f, Frame = Tone.Trim, HasSill = false, LitOfTen = 2 };

    /// <summary>A window with a round top, by the middle of its lower edge.</summary>
    public static Wall ArchWindow(this Wall wall, float x, float y, float width, float height, Paint? glass = null, Paint? frame = null)
    {
        const float Border = 0.012f;
        // The extra height and the extra half width cancel out, so both arches curve about the
        // same point and the frame is equally wide all around.
        Arch(wall.Kit.Detail, x, y - Border, width + (2 * Border), height + (2 * Border), frame ?? Tone.Trim, 1);
        Arch(wall.Kit.Detail, x, y, width, height, glass ?? Paint.Glass, 2);
        // The arches go to the detail kit alone, so the distant kit gets one plain rectangle in
        // their place.
        new Wall(wall.Kit.Distant, wall.Width, wall.Height).Patch(x, y, width, height * 0.94f, glass ?? Paint.Glass);
        return wall;
    }

    public static Wall ArchWindows(this Wall wall, int columns, int rows = 1, float share = 0.45f, float heightShare = 0.62f, Paint? glass = null)
    {
        var (cellWidth, cellHeight) = (wall.Width / columns, wall.Height / rows);
        for (var i = 0; i < columns * rows; i++)
        {
            // The remainder gives the column and the whole division the row, from the bottom up.
            // With 3 columns the middles lie at -1, 0 and 1 cell widths, with 2 at -0.5 and 0.5.
            wall.ArchWindow(
                ((i % columns) + 0.5f - (columns / 2f)) * cellWidth,
                ((i / columns) + ((1 - heightShare) / 2)) * cellHeight,
                cellWidth * share,
                cellHeight * heightShare,
                glass);
        }

        return wall;
    }

    /// <summary>Shutters left and right of a window.</summary>
    public static Wall Shutters(this Wall wall, float x, float y, float windowWidth, float height, Paint paint)
    {
        var width = windowWidth * 0.42f;
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            // Half of both widths puts the inner edge of the shutter right at the window: a window
            // of 0.1 has shutters of 0.042, centred at 0.071 and starting at 0.05.
            wall.Patch(x + (side * ((windowWidth + width) / 2)), y, width, height, paint, 3);
        }

        return wall;
    }

    /// <summary>Windows with shutters, evenly spread.</summary>
    public static Wall ShutteredWindows(this Wall wall, int columns, int rows, Paint shutters, float share = 0.3f)
    {
        var (cellWidth, cellHeight) = (wall.Width / columns, wall.Height / rows);
        for (var i = 0; i < columns * rows; i++)
        {
            var (x, y) = (((i % columns) + 0.5f - (columns / 2f)) * cellWidth, ((i / columns) + 0.24f) * cellHeight);
            var (width, height) = (cellWidth * share, cellHeight * 0.54f);
            wall.Window(x, y, width, height, Cottage);
            // The extra 0.02 keeps each shutter 0.01 clear of the glass, which leaves room for the
            // frame.
            wall.Shutters(x, y, width + 0.02f, height, shutters);
        }

        return wall;
    }

    /// <summary>One strip of glass for each floor.</summary>
    public static Wall Bands(this Wall wall, int floors, Paint? glass = null, float share = 0.56f, float inset = 0.03f)
    {
        var cell = wall.Height / floors;
        for (var i = 0; i < floors; i++)
        {
            // The strip is centred in its floor: a share of 0.56 leaves 0.22 of the floor below
            // and above it.
            wall.Patch(0, (i + ((1 - share) / 2)) * cell, wall.Width - (2 * inset), cell * share, glass ?? Paint.Glass);
        }

        return wall;
    }

    /// <summary>Glass over the whole wall, with upright ribs and a line for each floor.</summary>
    public static Wall Curtain(this Wall wall, int ribs, int floors, Paint? glass = null, Paint? rib = null)
    {
        var pane = glass ?? Paint.Glass;
        var cell = wall.Height / floors;
        for (var i = 0; i < floors; i++)
        {
            // Floors 2, 6, 10 and so on are a tenth brighter, which breaks up the even surface.
            // The upper 14 per cent of a floor stays bare and forms its line.
            var lit = i % 4 == 2 ? pane.Times(1.1f) : pane;
            wall.Patch(0, i * cell, wall.Width, cell * 0.86f, lit);
        }

        // The count is that of the gaps, so 4 ribs draw five uprights, and at least 1 is needed
        // for the division. Taking one rib's width off the wall keeps the outer two flush with its
        // ends.
        for (var i = 0; i <= ribs; i++)
        {
            var x = ((i / (float)ribs) - 0.5f) * (wall.Width - 0.012f);
            new Wall(wall.Kit.Detail, wall.Width, wall.Height).Panel(x, 0, 0.012f, wall.Height, 0.014f, rib ?? Tone.Trim);
            new Wall(wall.Kit.Distant, wall.Width, wall.Height).Patch(x, 0, 0.012f, wall.Height, rib ?? Tone.Trim, 3);
        }

        return wall;
    }

    /// <summary>Big panes with a door in the middle, under an awning or a flat canopy.</summary>
    public static Wall ShopFront(this Wall wall, float height, Paint door, int panes = 2, float doorWidth = 0.1f)
    {
        var paneWidth = ((wall.Width - doorWidth) / panes) - 0.04f;
        for (var i = 0; i < panes; i++)
        {
            var side = i < panes / 2 ? -1 : 1;
            // Counts outwards from the door on either side: 4 panes give 0.5 and 1.5 on the left,
            // then 0.5 and 1.5 on the right. Math.Max keeps the remainder from dividing by zero
            // for a single pane.
            var place = (i % Math.Max(1, panes / 2)) + 0.5f;
            wall.Window(side * ((doorWidth / 2) + (place * (wall.Width - doorWidth) / panes)), 0.03f, paneWidth, height - 0.05f, Shop);
        }

        return wall.Door(door, doorWidth: doorWidth * 0.8f, doorHeight: height * 0.8f, frame: Tone.Trim);
    }

    /// <summary>A row of pillars in front of the wall, with the beam they carry.</summary>
    public static Wall Columns(this Wall wall, int count, float height, float reach = 0.08f, Paint? paint = null, float? width = null)
    {
        var (stone, span) = (paint ?? Paints.White, width ?? wall.Width);
        for (var i = 0; i < count; i++)
        {
            // Spreads the pillars from end to end, 0.02 inside the span and just behind the front
            // of the beam. It takes two or more, as a single one would divide zero by zero.
            wall.Kit.At(((i / (count - 1f)) - 0.5f) * (span - 0.04f), 0, -reach + 0.02f).Cylinder(0.016f, height, stone, 6, 0.013f);
        }

        wall.Panel(0, height, span, 0.03f, reach, stone);
        return wall;
    }

    /// <summary>A flat roof over an entrance, on two thin posts.</summary>
    public static Wall Canopy(this Wall wall, float x, float y, float width, Paint paint, float reach = 0.11f)
    {
        wall.Panel(x, y, width, 0.018f, reach, paint);
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The posts are exactly as tall as the roof is high, so they meet its lower side, and
            // stand 0.012 in from its front and side edges.
            wall.Kit.At(x + (side * ((width / 2) - 0.012f)), 0, -reach + 0.012f).Box(0.01f, y, 0.01f, Paints.White);
        }

        return wall;
    }

    public static Wall Balconies(this Wall wall, int columns, int rows, Paint slab, Paint railing, float share = 0.7f, float reach = 0.06f)
    {
        var (cellWidth, cellHeight) = (wall.Width / columns, wall.Height / rows);
        for (var i = 0; i < columns * rows; i++)
        {
            // Whole division comes first, so each balcony lies on the floor line of its row, the
            // lowest at the foot of the wall.
            wall.Balcony(((i % columns) + 0.5f - (columns / 2f)) * cellWidth, i / columns * cellHeight, cellWidth * share, slab, railing, reach);
        }

        return wall;
    }

    /// <summary>A round clock.</summary>
    public static Wall Clock(this Wall wall, float x, float y, float radius)
    {
        wall.Disc(x, y, radius, Paints.Gold, 2);
        wall.Disc(x, y, radius * 0.84f, Paints.White, 3);
        // Both hands share layer 4, above the white face. The long one rises from the middle; the
        // short one points to +x and starts slightly behind the centre.
        wall.Patch(x, y, radius * 0.14f, radius * 0.62f, Paints.Dark, 4);
        wall.Patch(x + (radius * 0.2f), y - (radius * 0.07f), radius * 0.45f, radius * 0.14f, Paints.Dark, 4);
        return wall;
    }

    public static Wall Disc(this Wall wall, float x, float y, float radius, Paint paint, int layer = 1)
    {
        Span<Vector3> rim = stackalloc Vector3[12];
        for (var i = 0; i < rim.Length; i++)
        {
            // The half step puts a flat edge, not a corner, at the top. Corners run from the top
            // towards +x, the order that makes the face look to -z; each layer lifts it another
            // 0.004 off the wall.
            var angle = (i + 0.5f) * MathF.Tau / rim.Length;
            rim[i] = new Vector3(x + (MathF.Sin(angle) * radius), y + (MathF.Cos(angle) * radius), -layer * 0.004f);
        }

        wall.Kit.Face(paint, rim);
        return wall;
    }

    /// <summary>A flower box, as under a window.</summary>
    public static Wall FlowerBox(this Wall wall, float x, float y, float width, int seed = 0)
    {
        wall.Panel(x, y, width, 0.02f, 0.025f, Paints.Wood);
        var flowers = wall.Kit.Detail.At(x, y + 0.015f, -0.014f);
        for (var i = 0; i < 3; i++)
        {
            // The seed shifts the three colours along the row, so 1 gives pink, yellow, red. It
            // must not be negative, or the index could be too.
            flowers.At((i - 1) * width * 0.3f).Lathe(((Paint[])[Paints.Red, Paints.Pink, Paints.Yellow])[(i + seed) % 3], 5, null, (0.012f, 0), (0.008f, 0.016f));
        }

        return wall;
    }

    private static void Arch(MeshKit kit, float x, float y, float width, float height, Paint paint, int layer)
    {
        const int Steps = 6;
        // The round part is half a circle, so the height must be at least half the width. A width
        // of 0.2 and a height of 0.5 from y 0 give sides up to 0.4 and a top at 0.5.
        var (half, spring) = (width / 2, y + height - (width / 2));
        Span<Vector3> outline = stackalloc Vector3[Steps + 3];
        outline[0] = new Vector3(x - half, y, -layer * 0.004f);
        for (var i = 0; i <= Steps; i++)
        {
            // Runs from half a turn down to 0, thus from the left side over the top to the right,
            // so that the outline has the same direction as that of Disc.
            var angle = MathF.PI * (1 - (i / (float)Steps));
            outline[i + 1] = new Vector3(x + (MathF.Cos(angle) * half), spring + (MathF.Sin(angle) * half), -layer * 0.004f);
        }

        outline[^1] = new Vector3(x + half, y, -layer * 0.004f);
        kit.Face(paint, outline);
    }
}
