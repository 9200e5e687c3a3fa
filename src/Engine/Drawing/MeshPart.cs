namespace Spirefold.Engine;

/// <summary>A run of a mesh's triangle indices; the renderer's material of the same number draws it.</summary>
/// <param name="CoreCount">How many of them are drawn from afar, where the rest, the fine details, would not be seen.</param>
public readonly record struct MeshPart(int FirstIndex, int IndexCount, int CoreCount)
{
    public MeshPart(int firstIndex, int indexCount)
        : this(firstIndex, indexCount, indexCount)
    {
    }
}
