using System.Numerics;

namespace Spirefold.Engine.Tests;

public sealed class CameraTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ConversionsAgreeWithEachOtherAndWithTheGraphicsCard(bool orthographic)
    {
        host.Resize(1600, 800);
        var camera = new SceneObject("camera").Add<Camera>();
        camera.IsOrthographic = orthographic;
        camera.ViewportRect = new Rect(0.25f, 0, 0.5f, 1);
        camera.Transform.Position = new Vector3(3, 20, -4);
        camera.Transform.EulerAngles = new Vector3(35, 45, 0);

        var point = camera.Transform.Position + (camera.Transform.Forward * 10) + (camera.Transform.Right * 2) + camera.Transform.Up;
        var screen = camera.WorldToScreen(point);
        Assert.True(screen.X > 800 && screen.Y > 400, $"right of and above the middle, not {screen}");
        Assert.Equal(10, screen.Z, 4);
        AssertNear(point, camera.ScreenToWorld(screen));

        var clip = Vector4.Transform(new Vector4(point, 1), camera.ViewMatrix * camera.ProjectionMatrix);
        var viewport = camera.WorldToViewport(point);
        Assert.Equal((viewport.X * 2) - 1, clip.X / clip.W, 4);
        Assert.Equal((viewport.Y * 2) - 1, clip.Y / clip.W, 4);
        Assert.InRange(clip.Z / clip.W, -1, 1);

        var ray = camera.ScreenRay(new Vector2(screen.X, screen.Y));
        Assert.True(Vector3.Cross(point - ray.Origin, ray.Direction).Length() < 1e-3f);
        Assert.True(camera.WorldToViewport(camera.Transform.Position - camera.Transform.Forward).Z < 0);
    }

    [Fact]
    public void AnswersFollowThePoseWithinTheSameCall()
    {
        var rig = new SceneObject("rig");
        var camera = new SceneObject("camera", rig).Add<Camera>();
        camera.Transform.LocalEulerAngles = new Vector3(90, 0, 0);
        camera.Transform.LocalPosition = new Vector3(0, 10, 0);
        Assert.True(camera.ViewportRay(new Vector2(0.5f)).MeetsPlane(0, out var before));

        rig.Transform.Position = new Vector3(7, 0, 5);
        Assert.True(camera.ViewportRay(new Vector2(0.5f)).MeetsPlane(0, out var after));
        AssertNear(new Vector3(7, 0, 5), after - before);
    }

    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"{actual} instead of {expected}");
}
