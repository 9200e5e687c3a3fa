using System.Numerics;

namespace Spirefold.Engine.Tests;

public sealed class RayCastTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void PointersMeetCollidersBehindTheCanvas()
    {
        host.Resize(1000, 1000);
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -10);
        var far = Box("far", new Vector3(0, 0, 5), 0);
        var near = Box("near", Vector3.Zero, 45);
        Box("hidden", new Vector3(0, 0, -3), 0).SceneObject.Layer = 9;
        camera.CullingMask = ~(1 << 9);
        near.Transform.LocalScale = new Vector3(2, 2, 2);

        var hits = new List<PointerHit>();
        EventSystem.HitTest(new Vector2(500, 500), hits);
        Assert.Equal([near.SceneObject, far.SceneObject], hits.Select(h => h.SceneObject));
        Assert.Equal(-MathF.Sqrt(2), hits[0].Point.Z, 1e-4);

        // Beside the turned box, yet inside the upright one around it.
        var ray = new Ray(new Vector3(1.3f, 0, -10), Vector3.UnitZ);
        Assert.True(near.Bounds.Meets(ray, out _));
        Assert.False(near.Meets(ray with { Origin = new Vector3(1.3f, 0, -1.3f), Direction = Vector3.UnitX }, out _));
        near.Enabled = false;
        Assert.Same(far, RayCast.Nearest(new Ray(new Vector3(0, 0, -2), Vector3.UnitZ))!.Value.Collider);

        var button = CanvasRect.New("button", Canvas.Create().Rect);
        button.SceneObject.Add<Box>();
        host.Step();
        EventSystem.HitTest(new Vector2(500, 500), hits);
        Assert.Equal([button.SceneObject, far.SceneObject], hits.Select(h => h.SceneObject));
    }

    /// <summary>A roof leaves the upper corners of its box to what stands behind it, and so does the smoke over it.</summary>
    [Fact]
    public void AnExactColliderIsMetWhereItIsDrawn()
    {
        var roof = Box("roof", Vector3.Zero, 0);
        roof.IsExact = true;
        roof.SceneObject.Add<MeshFilter>().Mesh = new Mesh { Vertices = [new(-0.5f, -0.5f, 0), new(0, 0.5f, 0), new(0.5f, -0.5f, 0)], Triangles = [0, 1, 2] };
        roof.SceneObject.Add<MeshRenderer>();
        var smoke = new SceneObject("smoke", roof.SceneObject);
        smoke.Add<MeshFilter>().Mesh = Puffs.Make(7);
        smoke.Add<MeshRenderer>().SharedMaterial = new Material(Shader.Smoke);
        Assert.True(roof.Meets(new Ray(new Vector3(0, 0, -3), Vector3.UnitZ), out var distance));
        Assert.Equal(3, distance, 1e-4f);
        Assert.False(roof.Meets(new Ray(new Vector3(0.4f, 0.4f, -3), Vector3.UnitZ), out _));
    }

    [Fact]
    public void WhatIsDrawnLaterIsMetFirst()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.CullingMask = 1;
        camera.Transform.Position = new Vector3(0, 0, -10);
        var (far, near) = (Box("far", new Vector3(0, 0, 5), 0), Box("near", new Vector3(0, 0, -5), 0));
        var sign = CanvasRect.New("sign");
        sign.SceneObject.Add<Canvas>();
        sign.SceneObject.Add<Box>();

        var canvas = Canvas.Create();
        var highlights = new SceneObject("highlights").Add<Camera>();
        highlights.Transform.Position = canvas.Camera!.Transform.Position;
        (canvas.Camera.CullingMask, highlights.CullingMask) = (1 << 5, 1 << 27);
        canvas.Camera.Overlays.Add(highlights);
        var (marked, button) = (CanvasRect.New("marked", canvas.Rect), CanvasRect.New("button", canvas.Rect));
        marked.SceneObject.Add<Box>();
        button.SceneObject.Add<Box>();
        marked.SceneObject.Layer = 27;
        host.Step();

        var hits = new List<PointerHit>();
        EventSystem.HitTest(new Vector2(Screen.Width, Screen.Height) / 2, hits);
        Assert.Equal(["marked", "button", "near", "sign", "far"], hits.Select(h => h.SceneObject!.Name));
        Assert.Equal(canvas.Camera.OrthographicSize, highlights.OrthographicSize);
    }

    private static BoxCollider Box(string name, Vector3 at, float yaw)
    {
        var box = new SceneObject(name).Add<BoxCollider>();
        box.Transform.Position = at;
        box.Transform.EulerAngles = new Vector3(0, yaw, 0);
        return box;
    }
}
