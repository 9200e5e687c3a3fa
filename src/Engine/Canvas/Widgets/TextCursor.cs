using System.Numerics;

namespace Spirefold.Engine;

/// <summary>The caret and the marked part behind a text that is being edited.</summary>
internal sealed class TextCursor : Graphic
{
    private const double BlinkSeconds = 0.53;
    private const float CaretWidth = 3;

    private static readonly Color Marking = Color.Rgb(0xF08A4B, 0.35f);

    private Label? label;
    private int anchor;
    private int caret;
    private double shownAt;

    public static TextCursor Create(Label label)
    {
        var rect = CanvasRect.New("Cursor", label.Transform);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.SizeDelta) = (Vector2.Zero, Vector2.One, label.Rect.Pivot, Vector2.Zero);
        var cursor = rect.SceneObject.Add<TextCursor>();
        cursor.label = label;
        cursor.TakesInput = false;
        return cursor;
    }

    public void Show(int anchor, int caret)
    {
        (this.anchor, this.caret, shownAt) = (anchor, caret, Clock.Real);
        NoteMesh();
    }

    /// <summary>It stays lit while it moves.</summary>
    public void Blink() => Tint = Tint.WithAlpha(anchor != caret || (Clock.Real - shownAt) % (2 * BlinkSeconds) < BlinkSeconds ? 1 : 0);

    protected internal override void BuildMesh(CanvasMesh mesh)
    {
        var (top, bottom) = (label!.FontSize * 0.95f, label.FontSize * 0.27f);
        if (anchor == caret)
        {
            var at = label.CaretAt(caret);
            mesh.AddBox(new Rect(at.X, at.Y - bottom, CaretWidth, top + bottom), CaretWidth / 2, label.Color);
            return;
        }

        foreach (var (start, width) in label.Spans(Math.Min(anchor, caret), Math.Max(anchor, caret)))
        {
            mesh.AddBox(new Rect(start.X, start.Y - bottom, width, top + bottom), 4, Marking);
        }
    }
}
