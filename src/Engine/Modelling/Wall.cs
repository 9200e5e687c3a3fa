using System.Numerics;

namespace Spirefold.Engine;

/// <summary>
/// One side of a building, furnished as one looks at it from outside: x runs to the right from the middle, y up from the foot.
/// Places and sizes are in tiles.
/// </summary>
public sealed class Wall(MeshKit kit, float width, float height)
{
    // Flat things lie that far apart, so that none shines through the other.
    private const float Layer = 0.004f;

    // From that number on a wall has one strip for each floor when it is seen from afar.
    private const int ManyWindows = 8;

    public float Width => width;

    public float Height => height;

    /// <summary>The place at the middle of its foot, for anything else; -z leads away from the wall.</summary>
    public MeshKit Kit => kit;

    /// <summary>A part of the wall, from its lower left corner, in shares of its size.</summary>
    public Wall Part(float x, float y, float partWidth, float partHeight) =>
        new(kit.At((x + (partWidth / 2) - 0.5f) * width, y * height), partWidth * width, partHeight * height);

    /// <summary>The part above a height in tiles.</summary>
    public Wall Above(float y) => new(kit.At(y: y), width, height - y);

    /// <summary>The part below a height in tiles.</summary>
    public Wall Below(float y) => new(kit, width, y);

    /// <summary>Rows of windows, evenly spread.</summary>
    public Wall Windows(int columns, int rows = 1, WindowStyle? style = null)
    {
        style ??= WindowStyle.Plain;
        var near = new Wall(kit, width, height);
        if (columns * rows >= ManyWindows && kit.Fine is { } fine && kit.Plain is { } plain)
        {
            near = new Wall(fine, width, height);
            new Wall(plain, width, height).Strips(rows, style);
        }

        var (cellWidth, cellHeight) = (width / columns, height / rows);
        for (var row = 0; row < rows; row++)
        {
            for (var column = 0; column < columns; column++)
            {
                near.Window(
                    ((column + 0.5f) * cellWidth) - (width / 2),
                    (row + ((1 - style.Height) / 2)) * cellHeight,
                    cellWidth * style.Width,
                    cellHeight * style.Height,
                    style);
            }
        }

        return this;
    }

    /// <summary>A window by the middle of its lower edge.</summary>
    public Wall Window(float x, float y, float windowWidth, float windowHeight, WindowStyle? style = null)
    {
        style ??= WindowStyle.Plain;
        var border = style.Border;
        if (border > 0)
        {
            new Wall(kit.Fine ?? kit, width, height).Patch(x, y - border, windowWidth + (2 * border), windowHeight + (2 * border), style.Frame);
        }

        Patch(x, y, windowWidth, windowHeight, IsLit(x, y, style.LitOfTen) ? Paint.LitGlass : style.Glass, border > 0 ? 2 : 1);
        if (style.HasSill)
        {
            Panel(kit.Fine ?? kit, x, y - border - 0.012f, windowWidth + (4 * border), 0.012f, 0.024f, style.Frame);
        }

        return this;
    }

    /// <summary>A door in its frame, with a step.</summary>
    public Wall Door(Paint door, float x = 0, float doorWidth = 0.075f, float doorHeight = 0.14f, Paint? frame = null)
    {
        // It stands out farther than window sills, so that it may stand in a row of windows.
        const float Reach = 0.026f;
        Panel(kit, x, 0, doorWidth + 0.024f, doorHeight + 0.014f, Reach, frame ?? 0xFFFFFF);
        var front = new Wall(kit.At(z: -Reach), width, height);
        front.Patch(x, 0, doorWidth, doorHeight, door);
        front.Kit.Detail.At(x + (doorWidth * 0.3f), doorHeight * 0.45f, -2 * Layer).Box(0.01f, 0.01f, 0.01f, 0xF5B83D);
        front.Kit.At(x, 0, -0.02f).Box(doorWidth + 0.03f, 0.014f, 0.04f, 0xC9C3B6);
        return this;
    }

    /// <summary>A flat rectangle on the wall, by the middle of its lower edge; higher layers lie on top.</summary>
    public Wall Patch(float x, float y, float patchWidth, float patchHeight, Paint paint, int layer = 1)
    {
        var (left, right, top, out_) = (x - (patchWidth / 2), x + (patchWidth / 2), y + patchHeight, -layer * Layer);
        kit.Face(paint, new(left, y, out_), new(left, top, out_), new(right, top, out_), new(right, y, out_));
        return this;
    }

    /// <summary>A box that stands out from the wall, by the middle of its lower edge.</summary>
    public Wall Panel(float x, float y, float panelWidth, float panelHeight, float reach, Paint paint)
    {
        Panel(kit, x, y, panelWidth, panelHeight, reach, paint);
        return this;
    }

    /// <summary>A striped cloth over a shop window; y is its upper edge.</summary>
    public Wall Awning(float y, Paint cloth, Paint? stripe = null, float? awningWidth = null, float x = 0, float reach = 0.1f, float drop = 0.05f, int stripes = 7)
    {
        var whole = awningWidth ?? width * 0.9f;
        var step = whole / stripes;
        for (var i = 0; i < stripes; i++)
        {
            var left = x - (whole / 2) + (i * step);
            var paint = i % 2 == 0 ? cloth : stripe ?? 0xFFFFFF;
            var (back, front) = (new Vector3(left, y, 0), new Vector3(left, y - drop, -reach));
            var across = new Vector3(step, 0, 0);
            var hem = new Vector3(0, -0.022f, 0);
            kit.Face(paint, front, back, back + across, front + across);
            kit.Face(paint, front + hem, front, front + across, front + across + hem);
        }

        return this;
    }

    /// <summary>A slab with a railing, by the middle of its floor.</summary>
    public Wall Balcony(float x, float y, float balconyWidth, Paint slab, Paint railing, float reach = 0.07f)
    {
        const float Floor = 0.015f;
        const float Rail = 0.045f;
        if (kit.Plain is { } plain)
        {
            Panel(plain, x, y, balconyWidth, Floor + Rail, reach, railing);
        }

        if (kit.Fine is not { } fine)
        {
            return this;
        }

        Panel(fine, x, y, balconyWidth, Floor, reach, slab);
        var (left, right, foot, top) = (x - (balconyWidth / 2), x + (balconyWidth / 2), y + Floor, y + Floor + Rail);
        Span<Vector3> way = [new(left, foot, 0), new(left, foot, -reach), new(right, foot, -reach), new(right, foot, 0)];
        for (var i = 0; i < 3; i++)
        {
            var (a, b) = (way[i], way[i + 1]);
            var (overA, overB) = (a with { Y = top }, b with { Y = top });
            fine.Face(railing, a, overA, overB, b);
            fine.Face(railing, b, overB, overA, a);
        }

        return this;
    }

    // As dark as all the windows of a floor together.
    private void Strips(int rows, WindowStyle style)
    {
        var cell = height / rows;
        for (var row = 0; row < rows; row++)
        {
            var rise = cell * style.Height * style.Width * 1.1f;
            Patch(0, (row * cell) + ((cell - rise) / 2), width * 0.92f, rise, style.Glass);
        }
    }

    // Its back is in the wall, and nobody looks from below.
    private static void Panel(MeshKit kit, float x, float y, float width, float height, float reach, Paint paint)
    {
        var (left, right, top) = (x - (width / 2), x + (width / 2), y + height);
        kit.Face(paint, new(left, y, -reach), new(left, top, -reach), new(right, top, -reach), new(right, y, -reach));
        kit.Face(paint, new(left, top, -reach), new(left, top, 0), new(right, top, 0), new(right, top, -reach));
        kit.Face(paint, new(left, y, 0), new(left, top, 0), new(left, top, -reach), new(left, y, -reach));
        kit.Face(paint, new(right, y, -reach), new(right, top, -reach), new(right, top, 0), new(right, y, 0));
    }

    // The same for every build, and no pattern that the eye would catch.
    private static bool IsLit(float x, float y, int ofTen)
    {
        var mix = (int)MathF.Round((x * 7919) + (y * 104729));
        return (uint)(mix * 2654435761) % 10 < ofTen;
    }
}
