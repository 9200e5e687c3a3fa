using Spirefold.Engine;

namespace EngineUtil;

/// <summary>Assets that a template carries along, by their place in a list.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class ListOf : Component
{
    [Authored] public EngineObject[] Items { get; set; } = [];

    public int Count => Items.Length;

    /// <summary>Null when what stands there is something else.</summary>
    public T? GetItem<T>(int index)
        where T : EngineObject => Items[index] as T;
}

public sealed class ListOfInts : Component
{
    [Authored] public int[] Values { get; set; } = [];
}
