namespace Spirefold.Engine;

/// <summary>A run of instances in the stream, drawn at once.</summary>
internal readonly record struct DrawCall(Batch Batch, int First, int Count, int FirstIndex, int IndexCount)
{
    public int Triangles => Count * IndexCount / 3;
}
