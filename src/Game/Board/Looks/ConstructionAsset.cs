using Spirefold.Engine;

namespace Spirefold;

/// <summary>The building sites that buildings of one size can have.</summary>
public sealed class ConstructionAsset : DataAsset
{
    [Authored]
    public SceneObject[] Variations { get; set; } = [];

    /// <summary>Never null; a path without an asset has no sites.</summary>
    public static ConstructionAsset GetConstructionAsset(string? path) => LookAssets<ConstructionAsset>.Get(path);

    public SceneObject? Find(GameboardRandom random) => Variations.Length == 0 ? null : Variations[random.Next(Variations.Length)];
}
