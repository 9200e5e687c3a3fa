using Spirefold.Engine;

namespace Spirefold;

public sealed class SingleColorPalette : ColorPalette
{
    [Authored]
    public Color[] Colors { get; set; } = [];

    public Color GetFirstColor() => Colors is [var first, ..] ? first : Color.White;

    public override Color GetColorFromPalette(int? variation, MeshFilter mf, bool useSecondaryColor) =>
        Pick(Colors, variation, static c => c);
}
