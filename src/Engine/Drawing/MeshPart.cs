namespace Spirefold.Engine;

/// <summary>A run of a mesh's triangle indices; the renderer's material of the same number draws it.</summary>
/// <param name="CoreFirst">Where the run begins that is drawn from afar instead: without details too fine to be seen.</param>
public readonly record struct MeshPart(int FirstIndex, int IndexCount, int CoreFirst, int CoreCount)
{
    public MeshPart(int firstIndex, int indexCount)
        : this(firstIndex, indexCount, firstIndex, indexCount)
    {
    }
}
