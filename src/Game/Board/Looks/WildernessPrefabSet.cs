using Spirefold.Engine;

namespace Spirefold;

/// <summary>What grows on land without a city, by how dense the wilderness is. The very first template is plain grass.</summary>
public sealed class WildernessPrefabSet : DataAsset
{
    [Authored]
    public WildernessPrefabGroup[] WildernessPrefabGroups { get; set; } = [];

    public sealed record WildernessPrefabGroup(int Level, WeightedPrefab[] WeightedPrefabs);

    public sealed record WeightedPrefab(int Weight, SceneObject Prefab);
}
