using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Gives things another look for a while: each of their materials is exchanged for a copy with one more shader keyword, and back again.
/// Each copy is made once.
/// </summary>
public sealed class MaterialMapper
{
    private static readonly Dictionary<MaterialMapType, (string Keyword, string Suffix)> Looks = new()
    {
        [MaterialMapType.UI] = ("_VARIANT_UI", "-UI"),
        [MaterialMapType.FADE] = ("_VARIANT_FADE", "-FADE"),
        [MaterialMapType.BRIGHT] = ("_VARIANT_BRIGHT", "-BRIGHT"),
        [MaterialMapType.TINTED] = ("_VARIANT_TINTED", "-TINTED"),
        [MaterialMapType.SHEEN] = ("_VARIANT_SHEEN", "-SHEEN"),
        [MaterialMapType.BEND] = ("_VARIANT_BEND", "-BEND"),
        [MaterialMapType.MERGE_TARGET] = ("_VARIANT_MERGE_TARGET", "-MERGE"),
        [MaterialMapType.SUBDIVISION_BORDER] = ("_VARIANT_SUBDIVISION_BORDER", "-SUBDIVISION-BORDER"),
        [MaterialMapType.GROUND_SPOT] = ("_GROUND_SPOT", "-GROUND_SPOT"),
        [MaterialMapType.MERGE_SELECTED] = ("_VARIANT_MERGE_SELECTED", "-MERGE_SELECTED"),
    };

    // From originals to variants, and back. Null stands for a material that can have none.
    private readonly Dictionary<MaterialMapType, (Dictionary<Material, Material?> Forward, Dictionary<Material, Material> Back)> caches =
        Looks.Keys.ToDictionary(static t => t, static _ => (new Dictionary<Material, Material?>(), new Dictionary<Material, Material>()));

    public enum MaterialMapType
    {
        /// <summary>A model among the interface.</summary>
        UI = 1,

        FADE = 2,
        BRIGHT = 3,
        TINTED = 4,
        SHEEN = 5,
        BEND = 6,
        MERGE_TARGET = 7,
        SUBDIVISION_BORDER = 8,
        GROUND_SPOT = 9,
        MERGE_SELECTED = 10,
    }

    private static MaterialMapper Current => ModelRoot.Instance!.MaterialMapper;

    /// <summary>Changes all meshes and figures of an object and below it. A building that becomes a merge target also shows its outline.</summary>
    public static void RemapMaterials(SceneObject? go, MaterialMapType type)
    {
        if (go != null)
        {
            ShowOutline(go, type == MaterialMapType.MERGE_TARGET);
            RemapMaterials(FindSolids(go), type);
        }
    }

    public static void RestoreMaterials(SceneObject? go, MaterialMapType type)
    {
        if (go != null)
        {
            ShowOutline(go, false);
            RestoreMaterials(FindSolids(go), type);
        }
    }

    public static void RemapMaterials(IReadOnlyList<Renderer>? meshRenderers, MaterialMapType type) =>
        Exchange(meshRenderers, type, static (mapper, material, type) => mapper.RemapMaterial(material, type));

    public static void RestoreMaterials(IReadOnlyList<Renderer>? meshRenderers, MaterialMapType type) =>
        Exchange(meshRenderers, type, static (mapper, material, type) => mapper.RestoreMaterial(material, type));

    /// <summary>The variant of a material; null when it has no shader.</summary>
    public Material? RemapMaterial(Material? material, MaterialMapType type)
    {
        if (material is null)
        {
            return null;
        }

        var (keyword, suffix) = LookOf(type);
        if (material.IsKeywordEnabled(keyword))
        {
            return material;
        }

        var (forward, back) = caches[type];
        if (!forward.TryGetValue(material, out var variant))
        {
            variant = material.Shader is null ? null : new Material(material) { Name = material.Name + suffix };
            variant?.EnableKeyword(keyword);
            forward[material] = variant;
            if (variant is not null)
            {
                back[variant] = material;
            }
        }

        return variant;
    }

    /// <summary>The original behind a variant. A material that is none comes back as it is.</summary>
    public Material? RestoreMaterial(Material? material, MaterialMapType type) =>
        material is not null && material.IsKeywordEnabled(LookOf(type).Keyword) ? caches[type].Back.GetValueOrDefault(material) : material;

    /// <summary>Uses a variant that was made by hand, from now on.</summary>
    public void SetupPresetMap(MaterialMapPreset preset)
    {
        if (preset is { Original: { } original, Mapped: { } mapped })
        {
            mapped.EnableKeyword(LookOf(preset.MappingType).Keyword);
            caches[preset.MappingType].Forward[original] = mapped;
            caches[preset.MappingType].Back[mapped] = original;
        }
    }

    public void ClearCache(MaterialMapType type)
    {
        _ = LookOf(type);
        caches[type].Forward.Clear();
        caches[type].Back.Clear();
    }

    private static (string Keyword, string Suffix) LookOf(MaterialMapType type) => Looks.TryGetValue(type, out var look)
        ? look
        : throw new NotImplementedException($"Unimplemented material category: {type}");

    // What only rises from it keeps its look: it may be back in its pool before the change is undone.
    private static List<Renderer> FindSolids(SceneObject go)
    {
        var (renderers, own) = (go.GetAllBelow<Renderer>(includeInactive: true), go.GetAbove<SelfDestruct>());
        renderers.RemoveAll(r => r is not (MeshRenderer or JointedRenderer) || r.SceneObject.GetAbove<SelfDestruct>() != own);
        return renderers;
    }

    private static void ShowOutline(SceneObject go, bool shown)
    {
        if (go.Get<BuildingViewModel>() is { Outline: { } outline } && outline != null)
        {
            outline.Active = shown;
        }
    }

    // What can't have the look goes.
    private static void Exchange(IReadOnlyList<Renderer>? renderers, MaterialMapType type, Func<MaterialMapper, Material?, MaterialMapType, Material?> exchange)
    {
        for (var i = 0; i < renderers?.Count; i++)
        {
            var renderer = renderers[i];
            if (renderer == null)
            {
                continue;
            }

            using var slots = new SharedMaterialGetterSetter(renderer);
            foreach (ref var slot in slots.SharedMaterials.AsSpan())
            {
                if (exchange(Current, slot, type) is { } material)
                {
                    slot = material;
                }
                else
                {
                    renderer.SceneObject.Destroy();
                }
            }
        }
    }
}
