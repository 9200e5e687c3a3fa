using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>What the ground of a tile tells about the parcel that it belongs to.</summary>
internal static class GroundLooks
{
    private static readonly int ColorId = ShaderProperty.Id("_Color");
    private static readonly int OverrideStrength = ShaderProperty.Id("_OverrideStrength");
    private static readonly int Rows = ShaderProperty.Id("_Rows");
    private static readonly int GridFade = ShaderProperty.Id("_GridFade");

    /// <param name="borders">1 on the sides where the parcel ends.</param>
    /// <param name="isBuildMode">A parcel that is for sale shows its border then.</param>
    public static void Setup(SceneObject go, in Matrix4x4 borders, Color color, bool isBuildMode, string? subdivisionId)
    {
        var land = LandSubdivisionSystem.Instance;
        if (GroundOf(go) is not { } ground)
        {
            return;
        }

        if (isBuildMode && subdivisionId is not null && land.ActiveSigns.Any(i => land.IsCoordInSubdivision(i, subdivisionId)))
        {
            Remap(ground, MaterialMapper.MaterialMapType.SUBDIVISION_BORDER, isOn: true);
        }

        ground.Write((borders, color), static (block, look) =>
        {
            block.SetColor(ColorId, look.color);
            block.SetFloat(OverrideStrength, 1);

            // Roads aren't planned there.
            block.SetFloat(GridFade, 0);
            block.SetMatrix(Rows, look.borders);
        });
    }

    /// <summary>Shows around new land, for a while, where it ends, and its tiles.</summary>
    public static void MarkNew(SceneObject? go, in Matrix4x4 borders)
    {
        if (GroundOf(go) is { } ground)
        {
            Remap(ground, MaterialMapper.MaterialMapType.SUBDIVISION_BORDER, isOn: true);
            ground.Write(borders, static (block, rows) => block.SetMatrix(Rows, rows));
        }
    }

    /// <summary>As it was made: who takes it from the pool has other land.</summary>
    public static void Reset(SceneObject? go)
    {
        if (GroundOf(go) is { } ground)
        {
            Remap(ground, MaterialMapper.MaterialMapType.SUBDIVISION_BORDER, isOn: false);
            for (var slot = 0; slot < ground.SharedMaterials.Length; slot++)
            {
                ground.SetBlock(null, slot);
            }
        }
    }

    /// <summary>Shows where a parcel lies while the player looks at it.</summary>
    public static void ToggleInspect(SceneObject? go, bool turnOn)
    {
        if (GroundOf(go) is { } ground)
        {
            Remap(ground, MaterialMapper.MaterialMapType.SUBDIVISION_BORDER, turnOn);
            ground.Write(turnOn ? 1f : 0f, static (block, fade) => block.SetFloat(GridFade, fade));
        }
    }

    public static Renderer? GroundOf(SceneObject? go) => go == null ? null : go.Get<Ground>()?.GroundRenderer;

    public static void Remap(Renderer? ground, MaterialMapper.MaterialMapType type, bool isOn)
    {
        var mapper = ModelRoot.Instance.MaterialMapper;
        using var slots = new SharedMaterialGetterSetter(ground);
        foreach (ref var material in slots.SharedMaterials.AsSpan())
        {
            if (material is { IsInstanced: true })
            {
                material = isOn ? mapper.RemapMaterial(material, type) : mapper.RestoreMaterial(material, type);
            }
        }
    }
}
