using Spirefold.Engine;

namespace Spirefold;

public sealed class ColorProfile : DataAsset
{
    [Authored]
    public ColorPalette? Palette { get; set; }

    public void AssignColorsToMesh(int? variation, MeshFilter mf, bool useSecondaryColor) =>
        Palette?.AssignColorsToMesh(variation, mf, useSecondaryColor);
}
