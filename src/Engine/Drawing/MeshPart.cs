namespace Spirefold.Engine;

/// <summary>A run of a mesh's triangle indices; the renderer's material of the same number draws it.</summary>
/// <remarks>From afar another run takes its place, without details too fine to be seen, and from farther still a third.</remarks>
public readonly record struct MeshPart(int FirstIndex, int IndexCount, int FarFirst, int FarCount, int FarthestFirst, int FarthestCount)
{
    /// <summary>The same from everywhere.</summary>
    public MeshPart(int firstIndex, int indexCount)
        : this(firstIndex, indexCount, firstIndex, indexCount, firstIndex, indexCount)
    {
    }

    /// <summary>For a distance of 0, 1 or 2.</summary>
    internal (int First, int Count) Run(int distance) => distance switch
    {
        0 => (FirstIndex, IndexCount),
        1 => (FarFirst, FarCount),
        _ => (FarthestFirst, FarthestCount),
    };
}
