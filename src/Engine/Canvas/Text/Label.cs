using System.Numerics;

namespace Spirefold.Engine;

/// <summary>A text in its rectangle.</summary>
/// <remarks>
/// With <see cref="HasTags"/> it understands <c>&lt;color=#F08A4B&gt;</c>, <c>&lt;size=40&gt;</c> or <c>&lt;size=80%&gt;</c>, <c>&lt;b&gt;</c> and
/// <c>&lt;link="id"&gt;</c>, each ended by its closing tag, and <c>&lt;sprite name="coin"&gt;</c>, <c>&lt;sprite=24&gt;</c> and <c>&lt;br&gt;</c>.
/// </remarks>
public sealed class Label : Graphic, ILayoutContent
{
    private readonly TextLayout layout = new();
    private bool isShapeStale = true;
    private bool isAltered;
    private float naturalWidth;
    private Vector2? setFor;

    [Authored]
    public string Text
    {
        get;
        set => Reshape(ref field!, value ?? "");
    }
    = "";

    /// <summary>Off for what players have written.</summary>
    [Authored]
    public bool HasTags
    {
        get;
        set => Reshape(ref field, value);
    }
    = true;

    [Authored]
    public FontWeight Weight
    {
        get;
        set => Reshape(ref field, value);
    }

    /// <summary>Height of the em, in canvas units.</summary>
    [Authored]
    public float FontSize
    {
        get;
        set => Reshape(ref field, value);
    }
    = 36;

    /// <summary>Above 0, a text too large for its rectangle shrinks down to this size before it is cut.</summary>
    [Authored]
    public float MinFontSize
    {
        get;
        set => Reshape(ref field, value);
    }

    /// <summary>Digits all take the same width, so that a number can count without trembling.</summary>
    [Authored]
    public bool HasEvenDigits
    {
        get;
        set => Reshape(ref field, value);
    }

    [Authored]
    public float LineSpacing
    {
        get;
        set => Reshape(ref field, value);
    }
    = 1;

    /// <summary>Whether lines end at the rectangle's edge.</summary>
    [Authored]
    public bool Wraps
    {
        get;
        set => Reshape(ref field, value);
    }
    = true;

    /// <summary>Ends a text that leaves the rectangle in "…".</summary>
    [Authored]
    public bool IsCutToFit
    {
        get;
        set => Reshape(ref field, value);
    }

    [Authored]
    public Align Alignment
    {
        get;
        set => Reshape(ref field, value);
    }

    /// <summary>Between the rectangle and the text.</summary>
    [Authored]
    public Edges Margins
    {
        get;
        set => Reshape(ref field, value);
    }

    [Authored]
    public Color OutlineColor
    {
        get;
        set => Set(ref field, value);
    }
    = Color.White;

    /// <summary>In canvas units, up to a seventh of the font size; 0 for none.</summary>
    [Authored]
    public float OutlineWidth
    {
        get;
        set => Set(ref field, value);
    }

    [Authored]
    public Color ShadowColor
    {
        get;
        set => Set(ref field, value);
    }
    = Color.Clear;

    [Authored]
    public Vector2 ShadowOffset
    {
        get;
        set => Set(ref field, value);
    }
    = new(0, -3);

    [Authored]
    public float ShadowSoftness
    {
        get;
        set => Set(ref field, value);
    }

    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    /// <summary>Whether not all of the text is to be seen.</summary>
    public bool IsCut
    {
        get
        {
            Refresh();
            return layout.IsCut;
        }
    }

    /// <summary>Of the text as it is set in the rectangle.</summary>
    public Vector2 TextSize
    {
        get
        {
            Refresh();
            return layout.Size;
        }
    }

    /// <summary>Of the text in a single line, margins included.</summary>
    public float NaturalWidth
    {
        get
        {
            Shape();
            return naturalWidth + Margins.Along(Axis.Horizontal);
        }
    }

    LayoutLength ILayoutContent.Measure(Axis axis)
    {
        if (axis == Axis.Horizontal)
        {
            var width = NaturalWidth;
            var canShrink = MinFontSize > 0 || IsCutToFit;
            return new LayoutLength(canShrink ? 0 : Wraps ? layout.WidestWord + Margins.Along(axis) : width, width);
        }

        // At full size: shrinking and cutting come after, when the height is known.
        Restore();
        layout.Break(Wraps ? TextBox.Width : float.PositiveInfinity);
        setFor = null;
        var height = layout.Size.Y + Margins.Along(axis);
        return new LayoutLength(MinFontSize > 0 || IsCutToFit ? 0 : height, height);
    }

    /// <summary>The id of the link under a screen point, or null.</summary>
    public string? LinkAt(Vector2 screen, Camera? camera)
    {
        if (!Rect.TryToLocal(screen, camera, out var point))
        {
            return null;
        }

        Refresh();
        for (var number = 0; number < layout.Lines.Length; number++)
        {
            var line = layout.Lines[number];
            var at = LineStart(number);
            foreach (var item in layout.Items[line.First..line.End])
            {
                // A little more than the letters: links are small for a finger.
                if (item.Link >= 0 && point.X >= at.X && point.X < at.X + item.Advance
                    && point.Y > at.Y - (item.Size * 0.35f) && point.Y < at.Y + item.Size)
                {
                    return layout.Links[item.Link];
                }

                at.X += item.Advance;
            }
        }

        return null;
    }

    /// <summary>Of the first line, in local space.</summary>
    internal float Baseline
    {
        get
        {
            Refresh();
            return LineStart(0).Y;
        }
    }

    /// <summary>Where a caret before that character of the text stands: on its baseline, in local space.</summary>
    internal Vector2 CaretAt(int index)
    {
        Refresh();
        for (var number = 0; number < layout.Lines.Length; number++)
        {
            var line = layout.Lines[number];
            var at = LineStart(number);
            for (var i = line.First; i < line.End; i++)
            {
                if (layout.Items[i].Source >= index)
                {
                    return at;
                }

                at.X += layout.Items[i].Advance;
            }
        }

        return LineStart(layout.Lines.Length - 1);
    }

    /// <summary>The character of the text whose caret is nearest to a point of the local space.</summary>
    internal int IndexAt(Vector2 point)
    {
        Refresh();
        var number = 0;
        while (number < layout.Lines.Length - 1 && point.Y < LineStart(number).Y - (FontSize * 0.3f))
        {
            number++;
        }

        var line = layout.Lines[number];
        var x = LineStart(number).X;
        for (var i = line.First; i < line.End - 1; i++)
        {
            var advance = layout.Items[i].Advance;
            if (point.X < x + (advance / 2))
            {
                return layout.Items[i].Source;
            }

            x += advance;
        }

        return layout.Items[line.End - 1].Source;
    }

    /// <summary>The baseline pieces under a part of the text, one for each line that it touches.</summary>
    internal IEnumerable<(Vector2 Start, float Width)> Spans(int first, int end)
    {
        Refresh();
        for (var number = 0; number < layout.Lines.Length; number++)
        {
            var line = layout.Lines[number];
            var at = LineStart(number);
            var (start, width) = (at, 0f);
            for (var i = line.First; i < line.End; i++)
            {
                var item = layout.Items[i];
                if (item.Source < first)
                {
                    start.X += item.Advance;
                }
                else if (item.Source < end)
                {
                    width += item.Advance;
                }
            }

            if (width > 0)
            {
                yield return (start, width);
            }
        }
    }

    protected internal override void BuildMesh(CanvasMesh mesh)
    {
        Refresh();
        if (ShadowColor.A > 0)
        {
            AddGlyphs(mesh, ShadowOffset, ShadowColor, OutlineWidth, ShadowSoftness);
        }

        if (OutlineWidth > 0)
        {
            AddGlyphs(mesh, default, OutlineColor, OutlineWidth, 0);
        }

        AddGlyphs(mesh, default, null, 0, 0);
    }

    private void AddGlyphs(CanvasMesh mesh, Vector2 offset, Color? color, float widening, float softness)
    {
        for (var number = 0; number < layout.Lines.Length; number++)
        {
            var line = layout.Lines[number];
            var at = LineStart(number) + offset;
            foreach (ref readonly var item in layout.Items[line.First..line.End])
            {
                var own = item.Color is { } itemColor ? itemColor.WithAlpha(itemColor.A * Color.A) : Color;
                if (item.Glyph is { } glyph)
                {
                    mesh.AddShape(glyph.Shape, at + new Vector2(item.Inset, 0), item.Size, color ?? own, widening, softness);
                }
                else if (item.Sprite is { } sprite && color is null)
                {
                    var height = item.Size * TextShaper.SpriteSize;
                    var box = new Rect(at.X, at.Y - (item.Size * 0.24f), item.Advance, height);
                    sprite.Draw(mesh, box, sprite is Icon { IsColored: false } ? own : Color.White.WithAlpha(Color.A));
                }

                at.X += item.Advance;
            }
        }
    }

    // The baseline's left end, in local space.
    private Vector2 LineStart(int number)
    {
        var line = layout.Lines[number];
        var box = TextBox;
        var point = Alignment.Point();
        return new Vector2(
            box.X + ((box.Width - line.Width) * point.X),
            box.YMax - ((box.Height - layout.Size.Y) * (1 - point.Y)) - line.Baseline);
    }

    private Rect TextBox
    {
        get
        {
            var area = Rect.Rect;
            return new Rect(
                area.X + Margins.Left,
                area.Y + Margins.Bottom,
                area.Width - Margins.Along(Axis.Horizontal),
                area.Height - Margins.Along(Axis.Vertical));
        }
    }

    private void Shape()
    {
        if (isShapeStale)
        {
            isShapeStale = false;
            isAltered = true;
            setFor = null;
            Restore();
            layout.Break();
            naturalWidth = layout.Size.X;
        }
    }

    // Shrinking and cutting change the shaped text itself.
    private void Restore()
    {
        Shape();
        if (isAltered)
        {
            isAltered = false;
            layout.Shape(Text, HasTags, Weight, FontSize, HasEvenDigits, LineSpacing);
        }
    }

    // Sets the text for the rectangle's present size.
    private void Refresh()
    {
        Shape();
        var box = TextBox.Size;
        if (setFor == box)
        {
            return;
        }

        setFor = box;
        Restore();
        var width = Wraps ? box.X : float.PositiveInfinity;
        layout.Break(width);
        if (MinFontSize > 0)
        {
            Shrink(box, width);
        }

        if (Wraps && Alignment.Point().X == 0.5f)
        {
            layout.Balance();
        }

        if (IsCutToFit)
        {
            layout.Cut(box, Weight);
            isAltered |= layout.IsCut;
        }
    }

    private void Shrink(Vector2 box, float width)
    {
        const float Step = 0.94f;
        for (var size = FontSize; size > MinFontSize && !Fits(box); isAltered = true)
        {
            var next = Math.Max(size * Step, MinFontSize);
            layout.Scale(next / size);
            layout.Break(width);
            size = next;
        }
    }

    private bool Fits(Vector2 box) => layout.Size.X <= box.X + 0.01f && layout.Size.Y <= box.Y + 0.01f;

    private void Reshape<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
        {
            return;
        }

        field = value;
        isShapeStale = true;
        NoteMesh();
        NoteContent();
    }
}
