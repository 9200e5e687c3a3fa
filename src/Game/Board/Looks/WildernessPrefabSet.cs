using Spirefold.Engine;

namespace Spirefold;

/// <summary>What grows on land without a city, by how dense the wilderness is. The very first template is plain grass.</summary>
public sealed class WildernessPrefabSet : DataAsset
{
    // How dense it is at the corners of the land and in its middle.

    [Authored]
    public LevelRange LeftCornerRange { get; set; } = new(4, 7);

    [Authored]
    public LevelRange TopCornerRange { get; set; } = new(4, 7);

    [Authored]
    public LevelRange BottomCornerRange { get; set; } = new(0, 3);

    [Authored]
    public LevelRange RightCornerRange { get; set; } = new(0, 3);

    /// <summary>Below 0 the middle goes by the corners.</summary>
    [Authored]
    public LevelRange CenterRange { get; set; } = new(2, 3);

    [Authored]
    public WildernessPrefabGroup[] WildernessPrefabGroups { get; set; } = [];

    /// <param name="Max">Not reached, unless it is the minimum too.</param>
    public readonly record struct LevelRange(int Min, int Max);

    public sealed record WildernessPrefabGroup(int Level, WeightedPrefab[] WeightedPrefabs);

    public sealed record WeightedPrefab(int Weight, SceneObject Prefab);
}
