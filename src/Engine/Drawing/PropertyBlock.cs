namespace Spirefold.Engine;

/// <summary>Values that one renderer, or one of its material slots, puts before those of its materials.</summary>
public sealed class PropertyBlock : PropertyTable;
