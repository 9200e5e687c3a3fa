namespace Spirefold.Engine;

/// <summary>One character or inline sprite of a text, ready to be set in a line.</summary>
internal struct TextItem
{
    /// <summary>Where it begins in the source text.</summary>
    public int Source;

    public TextItemKind Kind;

    /// <summary>Null for sprites and for what is not seen.</summary>
    public Glyph? Glyph;

    public Sprite? Sprite;

    /// <summary>Height of the em.</summary>
    public float Size;

    /// <summary>Distance to the next item, kerning included.</summary>
    public float Advance;

    /// <summary>From the item's place to where its glyph begins.</summary>
    public float Inset;

    /// <summary>Null for the label's own colour.</summary>
    public Color? Color;

    /// <summary>Number of the link it belongs to, or -1.</summary>
    public int Link;
}

internal enum TextItemKind
{
    Visible,

    /// <summary>A line may end behind it, and its width doesn't count there.</summary>
    Space,

    /// <summary>Has no width; a line may end behind it.</summary>
    BreakChance,

    /// <summary>Ends the line.</summary>
    LineEnd,
}
