using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>A mesh on the graphics card.</summary>
internal sealed unsafe class GpuMesh
{
    private const int FloatType = 0x1406;
    private const int ByteType = 0x1400;
    private const int UnsignedByteType = 0x1401;
    private const int FirstInstanceAttribute = 5;

    private uint vertexArray;
    private uint vertexBuffer;
    private uint indexBuffer;
    private int windowNumber;
    private int version = -1;

    /// <summary>Makes it ready for drawing, with instances from that place of the stream on.</summary>
    public void Bind(Mesh mesh, uint instanceBuffer, int firstInstance)
    {
        if (version != mesh.Version || windowNumber != Gpu.WindowNumber)
        {
            Release();
            Upload(mesh);
        }

        Rlgl.EnableVertexArray(vertexArray);
        Rlgl.EnableVertexBuffer(instanceBuffer);
        for (var i = 0; i < InstanceRecord.Size / sizeof(Vector4); i++)
        {
            var offset = (firstInstance * InstanceRecord.Size) + (i * sizeof(Vector4));
            Rlgl.SetVertexAttribute((uint)(FirstInstanceAttribute + i), 4, FloatType, false, InstanceRecord.Size, offset);
        }
    }

    public void Draw(int firstIndex, int indexCount, int instances)
    {
        if (indexBuffer != 0)
        {
            Rlgl.DrawVertexArrayElementsInstanced(firstIndex, indexCount, null, instances);
        }
        else
        {
            Rlgl.DrawVertexArrayInstanced(firstIndex, indexCount, instances);
        }
    }

    public void Release()
    {
        if (vertexArray != 0 && windowNumber == Gpu.WindowNumber)
        {
            Rlgl.UnloadVertexBuffer(vertexBuffer);
            if (indexBuffer != 0)
            {
                Rlgl.UnloadVertexBuffer(indexBuffer);
            }

            Rlgl.UnloadVertexArray(vertexArray);
        }

        (vertexArray, vertexBuffer, indexBuffer) = (0, 0, 0);
    }

    private static Vertex[] Interleave(Mesh mesh)
    {
        var vertices = new Vertex[mesh.Vertices.Length];
        for (var i = 0; i < vertices.Length; i++)
        {
            var normal = i < mesh.Normals.Length ? mesh.Normals[i] * 127 : new Vector3(0, 127, 0);
            vertices[i] = new Vertex(
                mesh.Vertices[i],
                (sbyte)normal.X,
                (sbyte)normal.Y,
                (sbyte)normal.Z,
                0,
                i < mesh.Colors.Length ? mesh.Colors[i] : new Color32(255, 255, 255),
                i < mesh.Traits.Length ? mesh.Traits[i] : new MeshTraits(),
                i < mesh.Uvs.Length ? mesh.Uvs[i] : default);
        }

        return vertices;
    }

    private void Upload(Mesh mesh)
    {
        (version, windowNumber) = (mesh.Version, Gpu.WindowNumber);
        var vertices = Interleave(mesh);
        vertexArray = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(vertexArray);
        // The drawing library's indices have 16 bits; a larger mesh goes without.
        if (vertices.Length > ushort.MaxValue)
        {
            vertices = Array.ConvertAll(mesh.Triangles, i => vertices[i]);
        }
        else
        {
            fixed (ushort* indices = Array.ConvertAll(mesh.Triangles, static i => (ushort)i))
            {
                indexBuffer = Rlgl.LoadVertexBufferElement(indices, mesh.Triangles.Length * sizeof(ushort), false);
            }
        }

        fixed (Vertex* data = vertices)
        {
            vertexBuffer = Rlgl.LoadVertexBuffer(data, vertices.Length * sizeof(Vertex), false);
        }

        SetAttribute(0, 3, FloatType, nameof(Vertex.Position));
        SetAttribute(1, 4, ByteType, nameof(Vertex.NormalX));
        SetAttribute(2, 4, UnsignedByteType, nameof(Vertex.Color));
        SetAttribute(3, 4, UnsignedByteType, nameof(Vertex.Traits));
        SetAttribute(4, 2, FloatType, nameof(Vertex.Uv));
        for (var i = 0u; i < InstanceRecord.Size / sizeof(Vector4); i++)
        {
            Rlgl.EnableVertexAttribute(FirstInstanceAttribute + i);
            Rlgl.SetVertexAttributeDivisor(FirstInstanceAttribute + i, 1);
        }
    }

    private static void SetAttribute(uint index, int count, int type, string field)
    {
        var offset = (int)Marshal.OffsetOf<Vertex>($"<{field}>k__BackingField");
        Rlgl.SetVertexAttribute(index, count, type, type != FloatType, sizeof(Vertex), offset);
        Rlgl.EnableVertexAttribute(index);
    }

    [StructLayout(LayoutKind.Sequential)]
    private readonly record struct Vertex(
        Vector3 Position,
        sbyte NormalX,
        sbyte NormalY,
        sbyte NormalZ,
        sbyte Unused,
        Color32 Color,
        MeshTraits Traits,
        Vector2 Uv);
}
