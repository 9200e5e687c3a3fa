using Spirefold.Engine;

namespace Spirefold;

/// <summary>The building sites that buildings of one size can have.</summary>
public sealed class ConstructionAsset : DataAsset
{
    [Authored]
    public SceneObject[] Variations { get; set; } = [];
}
