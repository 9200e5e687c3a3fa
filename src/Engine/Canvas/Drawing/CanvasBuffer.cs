using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>A canvas's vertices on the graphics card.</summary>
internal sealed unsafe class CanvasBuffer
{
    private const int Float = 0x1406;
    private const int UnsignedByte = 0x1401;

    private uint vertexArray;
    private uint buffer;
    private int capacity;
    private int windowNumber;

    /// <summary>Copies what has changed and makes the vertices current for drawing.</summary>
    public void Bind(CanvasContent content)
    {
        var (first, end) = content.TakeChange();
        if (windowNumber != Gpu.WindowNumber || capacity < content.VertexCount)
        {
            Make(content.Vertices);
        }
        else if (first < end)
        {
            fixed (CanvasVertex* data = content.Vertices[first..end])
            {
                Rlgl.UpdateVertexBuffer(buffer, data, (end - first) * sizeof(CanvasVertex), first * sizeof(CanvasVertex));
            }
        }

        Rlgl.EnableVertexArray(vertexArray);
    }

    public void Release()
    {
        if (capacity > 0 && windowNumber == Gpu.WindowNumber)
        {
            Rlgl.UnloadVertexArray(vertexArray);
            Rlgl.UnloadVertexBuffer(buffer);
        }

        capacity = 0;
    }

    private void Make(ReadOnlySpan<CanvasVertex> vertices)
    {
        Release();
        capacity = Math.Max(vertices.Length * 3 / 2, 1024);
        windowNumber = Gpu.WindowNumber;
        vertexArray = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(vertexArray);
        buffer = Rlgl.LoadVertexBuffer(null, capacity * sizeof(CanvasVertex), true);
        fixed (CanvasVertex* data = vertices)
        {
            Rlgl.UpdateVertexBuffer(buffer, data, vertices.Length * sizeof(CanvasVertex), 0);
        }

        var vertex = default(CanvasVertex);
        SetAttribute(0, 3, Float, ref vertex, ref vertex.Position);
        SetAttribute(1, 2, Float, ref vertex, ref vertex.Uv);
        SetAttribute(2, 4, UnsignedByte, ref vertex, ref vertex.Color);
        SetAttribute(3, 4, Float, ref vertex, ref vertex.Shape);
        SetAttribute(4, 4, UnsignedByte, ref vertex, ref vertex.Kind);
    }

    // Colours are read as 0..1, the other bytes as the numbers that they are.
    private static void SetAttribute<T>(uint index, int size, int type, ref CanvasVertex vertex, ref T field)
    {
        var offset = (int)Unsafe.ByteOffset(ref Unsafe.As<CanvasVertex, byte>(ref vertex), ref Unsafe.As<T, byte>(ref field));
        Rlgl.SetVertexAttribute(index, size, type, typeof(T) == typeof(Color32), sizeof(CanvasVertex), offset);
        Rlgl.EnableVertexAttribute(index);
    }
}
