using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Squares that several drawers share.</summary>
internal static class Quads
{
    /// <summary>From (0, 0) to (1, 1), facing towards -z.</summary>
    public static Mesh Unit { get; } = new("Unit square")
    {
        Vertices = [new(0, 0, 0), new(0, 1, 0), new(1, 1, 0), new(1, 0, 0)],
        Triangles = [0, 1, 2, 0, 2, 3],
        Normals = [-Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ],
        Uvs = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
    };

    /// <summary>The same with its middle at the origin.</summary>
    public static Mesh Centered { get; } = new("Centred square")
    {
        Vertices = [new(-0.5f, -0.5f, 0), new(-0.5f, 0.5f, 0), new(0.5f, 0.5f, 0), new(0.5f, -0.5f, 0)],
        Triangles = [0, 1, 2, 0, 2, 3],
        Normals = [-Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ, -Vector3.UnitZ],
        Uvs = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
    };
}
