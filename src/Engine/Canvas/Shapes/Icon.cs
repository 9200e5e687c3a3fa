using System.Collections;
using System.Numerics;

namespace Spirefold.Engine;

/// <summary>
/// A sprite made of solid shapes, each in one colour, sharp at every size:
/// <c>new Icon("coin") { { gold, new Outline().Circle(12, 12, 11) } }</c>. Shapes without a colour take that of the graphic.
/// </summary>
public sealed class Icon(string name) : Sprite(name, new Vector2(NaturalSize)), IEnumerable
{
    private const float NaturalSize = 64;
    private const int TexelsPerIcon = 72;

    private readonly List<(Color Color, Outline Outline, AtlasShape Shape)> layers = [];
    private Texture? texture;

    /// <summary>The same picture in pixels, for where no canvas draws it.</summary>
    public override Texture Texture => texture ??= Paint((int)NaturalSize * 2);

    /// <summary>Whether it brings colours of its own.</summary>
    public bool IsColored => layers.Exists(l => l.Color != Color.White);

    internal IEnumerable<(Color Color, Outline Outline)> Layers => layers.Select(l => (l.Color, l.Outline));

    /// <summary>Puts a shape on top.</summary>
    public void Add(Color color, Outline outline) => layers.Add((color, outline, new AtlasShape(outline, TexelsPerIcon)));

    public void Add(Outline outline) => Add(Color.White, outline);

    /// <summary>Puts another icon on top, that wide, from that corner of the grid on. What it leaves to the graphic takes the ink.</summary>
    public void Add(Icon icon, float x, float y, float size, Color? ink = null)
    {
        foreach (var (color, outline) in icon.Layers)
        {
            Add(color == Color.White ? ink ?? color : color, outline.Placed(x, y, size));
        }
    }

    /// <summary>One of the program stays: a bundle that goes must not take it from all others.</summary>
    public override void Destroy()
    {
        if (!ProgramIcons.Has(this))
        {
            base.Destroy();
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => layers.GetEnumerator();

    internal override void Draw(CanvasMesh mesh, Rect area, Color color)
    {
        var scale = Math.Min(area.Width, area.Height);
        var origin = area.Center - new Vector2(scale / 2);
        foreach (var layer in layers)
        {
            mesh.AddShape(layer.Shape, origin, scale, layer.Color * color);
        }
    }

    private Texture Paint(int size)
    {
        var pixels = new Color32[size * size];
        var distances = new byte[size * size];
        foreach (var layer in layers)
        {
            DistanceField.Draw(layer.Outline, Vector2.Zero, size, size, size, distances);
            for (var i = 0; i < pixels.Length; i++)
            {
                var cover = Math.Clamp(((distances[i] - 128f) / 127 * DistanceField.Range) + 0.5f, 0, 1) * layer.Color.A;
                Color below = pixels[i];
                var alpha = cover + (below.A * (1 - cover));
                pixels[i] = Color.Lerp(below, layer.Color, alpha == 0 ? 0 : cover / alpha).WithAlpha(alpha);
            }
        }

        return new Texture(size, size, pixels, Name);
    }
}
