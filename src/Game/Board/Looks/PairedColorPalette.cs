using Spirefold.Engine;

namespace Spirefold;

public sealed class PairedColorPalette : ColorPalette
{
    [Authored]
    public ColorPair[] ColorPairs { get; set; } = [];

    public override Color GetColorFromPalette(int? variation, MeshFilter mf, bool useSecondaryColor) =>
        Pick(ColorPairs, variation, useSecondaryColor ? static p => p.SecondaryColor : static p => p.PrimaryColor);

    public readonly record struct ColorPair(Color PrimaryColor, Color SecondaryColor);
}
