namespace Spirefold.Engine;

/// <summary>A run of a mesh's triangle indices; the renderer's material of the same number draws it.</summary>
public readonly record struct MeshPart(int FirstIndex, int IndexCount);
