namespace Spirefold.Engine;

/// <summary>Looks that are to be ready before they are first seen, each a shader with keywords. Unless told otherwise, all that the game switches to.</summary>
public sealed class ShaderVariants : DataAsset
{
    [Authored]
    public ShaderVariant[] Variants { get; set; } =
    [
        new("Lit"), new("Ground"), new("Flat", "_MainTex"), new("Water"), new("Footprint"), new("Lit", "JOINTED"),
        new("Lit", "_VARIANT_UI"), new("Lit", "JOINTED", "_VARIANT_UI"), new("Lit", "JOINTED", "_VARIANT_MERGE_SELECTED"), new("Lit", "_VARIANT_FADE"), new("Lit", "_VARIANT_BRIGHT"), new("Lit", "_VARIANT_TINTED"),
        new("Lit", "_VARIANT_SHEEN"), new("Lit", "_VARIANT_BEND"), new("Lit", "_VARIANT_MERGE_TARGET"), new("Lit", "_VARIANT_MERGE_SELECTED"),
        new("Ground", "_VARIANT_SUBDIVISION_BORDER"), new("Ground", "_GROUND_SPOT"), new("Lit", "BALLOON"),
        new("Lit", "GHOST"), new("Ground", "GRID"), new("Ground", "GRID", "_VARIANT_SUBDIVISION_BORDER"),
    ];
}
