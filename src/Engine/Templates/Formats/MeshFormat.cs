using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Normals and vertex numbers as short as the graphics card takes them.</summary>
internal sealed class MeshFormat : AssetFormat<Mesh>
{
    public override void Write(AssetWriter writer, Mesh mesh)
    {
        writer.Write(mesh.Vertices);
        writer.Write(Array.ConvertAll(mesh.Normals, static n => new PackedNormal(Pack(n.X), Pack(n.Y), Pack(n.Z))));
        writer.Write(mesh.Colors);
        writer.Write(mesh.Uvs);
        writer.Write(mesh.Traits);
        writer.Write(mesh.Parts);
        var isSmall = mesh.Vertices.Length <= ushort.MaxValue;
        writer.Write(isSmall ? Array.ConvertAll(mesh.Triangles, static i => (ushort)i) : null);
        writer.Write(isSmall ? null : mesh.Triangles);
    }

    public override Mesh Read(AssetReader reader) => new()
    {
        Vertices = reader.Read<Vector3[]>(),
        Normals = Array.ConvertAll(reader.Read<PackedNormal[]>(), static n => new Vector3(n.X, n.Y, n.Z) / 127),
        Colors = reader.Read<Color32[]>(),
        Uvs = reader.Read<Vector2[]>(),
        Traits = reader.Read<MeshTraits[]>(),
        Parts = reader.Read<MeshPart[]>(),
        Triangles = reader.Read<ushort[]?>() is { } small ? Array.ConvertAll(small, static i => (int)i) : reader.Read<int[]>(),
    };

    private static sbyte Pack(float value) => (sbyte)MathF.Round(value * 127);

    private readonly record struct PackedNormal(sbyte X, sbyte Y, sbyte Z);
}
