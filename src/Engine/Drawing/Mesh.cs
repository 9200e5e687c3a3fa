using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Triangles with what their vertices carry. Front faces run clockwise. To change an array, edit it and assign it again.</summary>
public sealed class Mesh : EngineObject
{
    private Vector3[] vertices = [];
    private int[] triangles = [];
    private Vector3[] normals = [];
    private Color32[] colors = [];
    private Vector2[] uvs = [];
    private MeshTraits[] traits = [];
    private MeshPart[] parts = [];
    private Bounds[] partBounds = [];
    private int measuredVersion = -1;

    public Mesh(string name = "") => Name = name;

    public Vector3[] Vertices
    {
        get => vertices;
        set
        {
            vertices = value;
            RecalculateBounds();
            Version++;
        }
    }

    /// <summary>Three vertex numbers each.</summary>
    public int[] Triangles
    {
        get => triangles;
        set => Set(ref triangles, value);
    }

    public Vector3[] Normals
    {
        get => normals;
        set => Set(ref normals, value);
    }

    /// <summary>Empty means white.</summary>
    public Color32[] Colors
    {
        get => colors;
        set => Set(ref colors, value);
    }

    public Vector2[] Uvs
    {
        get => uvs;
        set => Set(ref uvs, value);
    }

    public MeshTraits[] Traits
    {
        get => traits;
        set => Set(ref traits, value);
    }

    /// <summary>One for each material; a single one over all triangles unless set.</summary>
    public MeshPart[] Parts
    {
        get => parts.Length > 0 ? parts : [new MeshPart(0, triangles.Length)];
        set => Set(ref parts, value);
    }

    public Bounds Bounds { get; private set; }

    /// <summary>Grows with every change.</summary>
    internal int Version { get; private set; }

    internal GpuMesh OnGpu { get; } = new();

    /// <summary>Around what one part shows.</summary>
    internal Bounds BoundsOf(int part)
    {
        if (parts.Length < 2)
        {
            return Bounds;
        }

        if (measuredVersion != Version)
        {
            measuredVersion = Version;
            partBounds = Array.ConvertAll(parts, p => Bounds.Around(Array.ConvertAll(triangles[p.FirstIndex..(p.FirstIndex + p.IndexCount)], i => vertices[i])));
        }

        return partBounds[part];
    }

    public void RecalculateBounds() => Bounds = Bounds.Around(vertices);

    public override void Destroy()
    {
        IsDestroyed = true;
        OnGpu.Release();
    }

    private void Set<T>(ref T[] field, T[] value)
    {
        field = value;
        Version++;
    }
}
