using Spirefold.Engine;

namespace Spirefold;

/// <summary>A variant of a material that was made by hand.</summary>
public sealed record MaterialMapPreset(Material? Original, Material? Mapped, MaterialMapper.MaterialMapType MappingType);
