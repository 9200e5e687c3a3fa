using Spirefold.Engine;

namespace Spirefold;

/// <summary>One colouring of a building. The first sixteen colours are used.</summary>
public sealed class BuildingColorPalette : DataAsset
{
    [Authored]
    public Color32[] Colors { get; set; } = [];

    /// <summary>The record that it was loaded for.</summary>
    public string? ProtoDataId { get; set; }
}
