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
        Paint(mf.SceneObject.Get<MeshRenderer>(), GetColorFromPalette(variation, mf, useSecondaryColor));

    /// <summary>Gives one renderer a colour of its own, where its mesh leaves that open.</summary>
    internal static void Paint(Renderer? renderer, Color ownColor) => renderer.Write(ownColor, static (block, color) =>
    {
        block.SetColor(ColorId, color);
        block.SetFloat(OverrideStrength, 1);
    });

    /// <summary>A glaring colour tells of an empty palette.</summary>
    protected static Color Pick<T>(T[] choices, int? variation, Func<T, Color> color) => choices.Length == 0
        ? new Color(1, 0, 1)
        : color(choices[(variation ?? SharedRandom.Int(0, choices.Length)) % choices.Length]);
}
