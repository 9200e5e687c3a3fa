using System.Numerics;

namespace Spirefold.Engine.Tests;

[Trait("Needs", "Window")]
public sealed class JoinedMeshTests
{
    [Fact]
    public void NeighboursTakeOneCallAndWhatIsOutOfSightNone()
    {
        using var host = new WindowHost("Joined", 640, 360);
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Transform.Position = new Vector3(0, 1, -30);
        var kit = new MeshKit();
        kit.Box(1, 1, 1, 0xFF0000);
        var box = kit.ToMesh("Box");
        var row = Enumerable.Range(-2, 5).Select(i => new[] { (box, Matrix4x4.CreateTranslation(i * 6, 0, 0)) });
        var (whole, mesh) = (new SceneObject("row"), JoinedMesh.Make("Row", row));
        whole.Add<MeshFilter>().Mesh = mesh;
        var renderer = whole.Add<MeshRenderer>();
        renderer.SharedMaterials = Enumerable.Repeat(new Material(Shader.Lit), mesh.Parts.Length).ToArray();
        renderer.CastsShadow = false;
        host.Run(2);
        var (calls, triangles) = (DrawStatistics.Calls, DrawStatistics.Triangles);
        Assert.Equal(1, calls);

        camera.Transform.Position = new Vector3(6, 1, -3);
        var photo = new Photo(host, "joined");
        Assert.True(photo.At(camera, new Vector3(6, 0.5f, -0.5f)) is { R: > 0.3f, G: < 0.2f }, "the fourth box stands there");
        Assert.Equal(triangles / 5, DrawStatistics.Triangles);
    }
}
