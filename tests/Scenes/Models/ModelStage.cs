using System.Numerics;
using Spirefold.Authoring.Models;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>A lawn in the afternoon sun, seen as the city is seen, to put models on.</summary>
internal sealed class ModelStage
{
    private const float FieldOfView = 12;

    private readonly Material lit = new(Shader.Lit, "Models");
    private readonly Camera camera = new SceneObject("camera").Add<Camera>();

    public ModelStage()
    {
        camera.FieldOfView = FieldOfView;
        camera.BackgroundColor = Color.Rgb(0x96CB5B);
    }

    /// <summary>Looks at a place on the ground; the width is that of the picture, in tiles.</summary>
    public void Frame(Vector3 focus, float width)
    {
        var distance = width / camera.Aspect / 2 / MathF.Tan(FieldOfView * MathF.PI / 360);
        camera.Transform.EulerAngles = new Vector3(35, 45, 0);
        camera.Transform.Position = focus - (camera.Transform.Forward * distance);
    }

    /// <summary>A place as the picture shows it: so far to its right, and so far up the ground.</summary>
    public static Vector3 OnSheet(float right, float up) => (new Vector3(1, 0, -1) * right * MathF.Sqrt(0.5f)) + (new Vector3(1, 0, 1) * up * MathF.Sqrt(0.5f));

    public SceneObject Put(Mesh mesh, Vector3 at, float yaw = 0, BuildingPalette? palette = null)
    {
        var thing = new SceneObject(mesh.Name);
        thing.Add<MeshFilter>().Mesh = mesh;
        var renderer = thing.Add<MeshRenderer>();
        renderer.SharedMaterial = lit;
        thing.Transform.LocalPosition = at;
        thing.Transform.LocalEulerAngles = new Vector3(0, yaw, 0);
        if (palette is not null)
        {
            var block = new PropertyBlock();
            foreach (var (i, set) in ((string[])["_ColorSetA", "_ColorSetB", "_ColorSetC", "_ColorSetD"]).Index())
            {
                block.SetMatrix(set, Rows(palette.Paints, i * 4));
            }

            renderer.SetBlock(block);
        }

        return thing;
    }

    private static Matrix4x4 Rows(Color32[] palette, int first)
    {
        var rows = default(Matrix4x4);
        for (var i = 0; i < 4; i++)
        {
            var color = first + i < palette.Length ? (Vector4)(Color)palette[first + i] : Vector4.One;
            (rows[i, 0], rows[i, 1], rows[i, 2], rows[i, 3]) = (color.X, color.Y, color.Z, color.W);
        }

        return rows;
    }
}
