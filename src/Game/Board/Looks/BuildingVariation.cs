using Spirefold.Engine;

namespace Spirefold;

/// <summary>One look of a building, and the site that stands in its place while it is built. An empty one has neither.</summary>
public record struct BuildingVariation(SceneObject? Template, string? ConstructionAssetPath);
