using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Desktop;

/// <summary>A street corner of blocks under a moving sun: what the window shows as long as there is no game to start.</summary>
internal static class SampleScene
{
    private static readonly uint[] Walls = [0xFFF4E0, 0xFFD9A0, 0xF7B7A3, 0xCFE8EF, 0xFDE7B0, 0xE8D5F0];

    public static void Build()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.FieldOfView = 32;
        camera.Transform.Position = new Vector3(-9, 11, -9);
        camera.Transform.LookAt(Vector3.Zero);
        new SceneObject("sun").Add<Light>().SceneObject.Add<Turning>();

        var paint = new Material(Shader.Lit);
        AddBlock(paint, new Vector3(0, -0.5f, 0), new Vector3(10, 1, 10), 0x8CC152);
        for (var i = 0; i < 25; i++)
        {
            var (x, z) = ((i % 5) - 2, (i / 5) - 2);
            var height = 0.6f + (0.4f * ((i * 7) % 5));
            AddBlock(paint, new Vector3(x * 1.8f, height / 2, z * 1.8f), new Vector3(1, height, 1), Walls[i % Walls.Length]);
        }
    }

    private static void AddBlock(Material paint, Vector3 center, Vector3 size, uint color)
    {
        var block = new SceneObject("block");
        block.Transform.Position = center;
        block.Transform.LocalScale = size;
        block.Add<MeshFilter>().Mesh = MakeCube(Color.Rgb(color));
        block.Add<MeshRenderer>().SharedMaterial = paint;
    }

    private static Mesh MakeCube(Color color)
    {
        var corners = new List<Vector3>();
        foreach (var (axis, side) in new[] { (Vector3.UnitX, Vector3.UnitZ), (Vector3.UnitY, Vector3.UnitX), (Vector3.UnitZ, Vector3.UnitY) })
        {
            foreach (var outward in new[] { axis, -axis })
            {
                var up = Vector3.Cross(side, outward);
                corners.AddRange([outward - side - up, outward - side + up, outward + side + up, outward + side - up]);
            }
        }

        var mesh = new Mesh("cube")
        {
            Vertices = [.. corners.Select(c => c / 2)],
            Triangles = [.. Enumerable.Range(0, 6).SelectMany(face => new[] { 0, 1, 2, 0, 2, 3 }.Select(i => (face * 4) + i))],
            Colors = [.. Enumerable.Repeat((Color32)color, 24)],
        };
        mesh.RecalculateNormals();
        return mesh;
    }

    private sealed class Turning : Component
    {
        protected override void OnUpdate() => Transform.EulerAngles = new Vector3(40, Clock.Time * 20, 0);
    }
}
