namespace Spirefold.Engine;

/// <summary>What a surface of a model is painted with: a colour, and how it takes light.</summary>
public readonly record struct Paint(Color32 Color)
{
    /// <summary>0: the colour alone. 1..16: that colour of the building's palette, tinted by the colour. 255: the renderer's "_Color".</summary>
    public byte Slot { get; init; }

    /// <summary>Above 0 light of its own, as in lit windows; below 0 gloss, as of glass.</summary>
    public float Shine { get; init; }

    /// <summary>0..1: how far the wind moves it.</summary>
    public float Sway { get; init; }

    /// <summary>A window pane by day.</summary>
    public static Paint Glass { get; } = Rgb(0x5E8CA8).Glossy(0.6f);

    /// <summary>A window with the lamp on.</summary>
    public static Paint LitGlass { get; } = Rgb(0xFFE9A8).Glowing(0.35f);

    /// <summary>From 0xRRGGBB.</summary>
    public static Paint Rgb(uint color) => new(Engine.Color.Rgb(color));

    /// <summary>The colour 0..15 of the palette that each building is given.</summary>
    public static Paint Palette(int index) => new(new Color32(255, 255, 255)) { Slot = (byte)(index + 1) };

    /// <summary>The colour that each object is given by its colour profile, else this one.</summary>
    public static Paint Profile(uint otherwise) => Rgb(otherwise) with { Slot = MeshTraits.OwnColor };

    public static implicit operator Paint(uint color) => Rgb(color);

    public static implicit operator Paint(Color color) => new(color);

    public Paint Glossy(float amount = 0.5f) => this with { Shine = -amount };

    public Paint Glowing(float amount = 0.5f) => this with { Shine = amount };

    public Paint Swaying(float amount = 1) => this with { Sway = amount };

    /// <summary>Darker below 1, lighter above.</summary>
    public Paint Times(float factor) => this with { Color = ((Color)Color * factor).WithAlpha(1) };
}
