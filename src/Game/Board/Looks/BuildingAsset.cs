using Spirefold.Engine;

namespace Spirefold;

/// <summary>The looks that a building can have. Game data names it by its path.</summary>
public sealed class BuildingAsset : DataAsset
{
    [Authored]
    public BuildingVariation[] Variations { get; set; } = [];
}
