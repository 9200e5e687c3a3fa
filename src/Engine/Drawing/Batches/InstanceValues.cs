using System.Numerics;

namespace Spirefold.Engine;

/// <summary>
/// The values that lit shaders read for each instance, in a row of a float texture.
/// A renderer with values of its own has a row of its own; all others use their material's.
/// </summary>
internal static class InstanceValues
{
    public const int RowLength = 32;

    private static readonly (int Id, int Texel, int Channel)[] Layout =
    [
        (ShaderProperty.Id("_OverrideStrength"), 0, 0),
        (ShaderProperty.Id("_GridFade"), 0, 1),
        (ShaderProperty.Id("_DissolveAmount"), 0, 2),
        (ShaderProperty.Id("_Index"), 0, 3),
        (ShaderProperty.Id("_Color"), 1, Whole),
        (ShaderProperty.Id("_Bend"), 2, Whole),
        (ShaderProperty.Id("_BalloonProperties"), 4, Whole),
        (ShaderProperty.Id("_ColorProperties"), 5, Whole),
        (ShaderProperty.Id("_Rows"), 8, Whole),
        (ShaderProperty.Id("_ColorSetA"), 16, Whole),
        (ShaderProperty.Id("_ColorSetB"), 20, Whole),
        (ShaderProperty.Id("_ColorSetC"), 24, Whole),
        (ShaderProperty.Id("_ColorSetD"), 28, Whole),
    ];

    private const int Whole = -1;

    private static readonly int FadeId = ShaderProperty.Id("_Fade");
    private static readonly int FlashId = ShaderProperty.Id("_FlashProperties");
    private static readonly int RandomId = ShaderProperty.Id("_WorldPivotRandomVals");
    private static readonly int ColorId = ShaderProperty.Id("_Color");
    private static readonly int FootprintId = ShaderProperty.Id("_FootprintScaleAndOffset");

    /// <summary>Whether a change of the global value reaches instances that have none of their own.</summary>
    public static bool Has(int id)
    {
        foreach (var value in Layout)
        {
            if (value.Id == id)
            {
                return true;
            }
        }

        return false;
    }

    public static void Fill(Span<Vector4> row, in ValueSource source)
    {
        row.Clear();
        // White, so that an unset colour or palette leaves the vertex colours as they are.
        row[1] = Vector4.One;
        row[16..].Fill(Vector4.One);
        foreach (var (id, texel, channel) in Layout)
        {
            if (!source.TryGet(id, out var values))
            {
                continue;
            }

            if (channel == Whole)
            {
                values.CopyTo(row[texel..]);
            }
            else
            {
                row[texel][channel] = values[0].X;
            }
        }

        // Next to the colour that it belongs to.
        row[1].W = row[0].X;
    }

    /// <summary>The values that travel with the instance itself.</summary>
    public static void Fill(ref InstanceRecord record, Shader shader, in ValueSource source, Renderer renderer, int row)
    {
        var fade = source.Get(FadeId, default).X;
        if (shader.IsLit)
        {
            record.Extra = new Vector4(row, renderer.JointRow, fade, source.Get(RandomId, new Vector4(0.5f)).X);
            record.Tint = source.Get(FlashId, default);
            return;
        }

        record.Extra = shader == Shader.Footprint ? source.Get(FootprintId, new Vector4(0, 0, 1, 1)) : renderer.TextureArea;
        record.Tint = source.Get(ColorId, Vector4.One) * (Vector4)renderer.DrawnColor;
        record.Tint.W *= 1 - Math.Clamp(fade, 0, 1);
    }
}
