using Spirefold.Engine;

namespace Spirefold;

/// <summary>Colours of which a mesh wears one.</summary>
public abstract class ColorPalette : DataAsset
{
    private static readonly int ColorId = ShaderProperty.Id("_Color");
    private static readonly int OverrideStrength = ShaderProperty.Id("_OverrideStrength");

    /// <param name="variation">Which of them; without one chance decides.</param>
    public abstract Color GetColorFromPalette(int? variation, MeshFilter mf, bool useSecondaryColor);

    public void AssignColorsToMesh(int? variation, MeshFilter mf, bool useSecondaryColor) =>
        mf.SceneObject.Get<MeshRenderer>().Write(GetColorFromPalette(variation, mf, useSecondaryColor), static (block, color) =>
        {
            block.SetColor(ColorId, color);
            block.SetFloat(OverrideStrength, 1);
        });

    /// <summary>A glaring colour tells of an empty palette.</summary>
    protected static Color Pick<T>(T[] choices, int? variation, Func<T, Color> color) => choices.Length == 0
        ? new Color(1, 0, 1)
        : color(choices[(variation ?? SharedRandom.Int(0, choices.Length)) % choices.Length]);
}
