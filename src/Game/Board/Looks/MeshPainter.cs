using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>On the root of a building: the colours that its <see cref="MeshPainterTarget"/>s wear.</summary>
public sealed class MeshPainter : Component
{
    // Four colours to a matrix.
    private static readonly int[] ColorSets = [.. new[] { "_ColorSetA", "_ColorSetB", "_ColorSetC", "_ColorSetD" }.Select(ShaderProperty.Id)];
    private static readonly int BuildingProperties = ShaderProperty.Id("_BuildingProperties");

    [Authored]
    public BuildingColorPalette? DefaultPalette { get; set; }

    public Observable<BuildingColorPalette?> Palette { get; } = new();

    public static Vector4 Color32ToVector(Color32 col) => new Vector4(col.R, col.G, col.B, col.A) / 256;

    /// <summary>Without one the default comes back.</summary>
    public void SetPalette(BuildingColorPalette? newPalette)
    {
        if ((newPalette ?? DefaultPalette) is { } palette)
        {
            Palette.Value = palette;
        }
    }

    public void AssignColorsToMesh(Renderer? renderer)
    {
        if (Palette.Value is { } palette)
        {
            var height = SceneObject.Get<BuildingViewModel>()?.GetBuildingHeight() ?? 1;
            renderer.Write((palette.Colors, height), static (block, look) =>
            {
                for (var set = 0; set < ColorSets.Length; set++)
                {
                    block.SetMatrix(ColorSets[set], Rows(look.Colors, set * 4));
                }

                block.SetVector(BuildingProperties, new Vector4(look.height, 0, 0, 0));
            });
        }
    }

    protected override void OnAwake() => Palette.Value = DefaultPalette;

    private static Matrix4x4 Rows(Color32[] colors, int first)
    {
        var matrix = default(Matrix4x4);
        for (var row = 0; row < 4 && first + row < colors.Length; row++)
        {
            matrix[row] = Color32ToVector(colors[first + row]);
        }

        return matrix;
    }
}
