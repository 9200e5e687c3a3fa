/*
 * Checks the meshes that an Image builds for its types, and when RefreshMesh builds them anew. The
 * tests read the vertices straight from the mesh through Corners, as offsets from the middle of
 * the rectangle. Recorder stands among the components as a modifier and counts how often a mesh is
 * handed to it.
 */
using System.Numerics;

namespace Spirefold.Engine.Tests;

public sealed class GraphicTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly CanvasRect screen = Canvas.Create().Rect;

    public void Dispose() => host.Dispose();

    [Fact]
    public void ModifiersFindCornersInTheirOrderAndAddOthersBetween()
    {
        var image = CanvasRect.New("Image", screen).Sized(100, 60).SceneObject.Add<Image>();
        // The border is 5 on all four sides.
        image.Sprite = new Sprite(new Texture(20, 20, new Color32[400], "Frame")) { Border = new Vector4(5) };
        image.SceneObject.Add<Recorder>();
        image.RefreshMesh();
        // The corners go from bottom left up and around to bottom right, half of 100 by 60 from
        // the middle. Modifiers that go by index depend on this order.
        Assert.Equal([new(-50, -30), new(-50, 30), new(50, 30), new(50, -30)], Corners(image));

        image.Type = ImageType.Sliced;
        image.RefreshMesh();
        var corners = Corners(image);
        // The border cuts the image into nine quads of four vertices each. Vertices 0 and 2 are
        // opposite corners of the first, and 32 and 34 of the ninth.
        Assert.Equal(36, corners.Length);
        Assert.Equal([new(-50, -30), new(-45, -25), new(45, 25), new(50, 30)], new[] { corners[0], corners[2], corners[32], corners[34] });

        image.Type = ImageType.Filled;
        image.FillAmount = 0.25f;
        image.RefreshMesh();
        // A quarter of 100 is 25, counted from the left edge at -50.
        Assert.Equal(-25, Corners(image).Max(c => c.X), 0.001f);
        // The picture is cut off, not squeezed: at x = -25 the texture coordinate is 0.25.
        Assert.All(Enumerable.Range(0, image.Mesh.VertexCount), i => Assert.Equal((image.Mesh[i].Position.X + 50) / 100, image.Mesh[i].Uv.X, 0.001f));
        // Three refreshes built three meshes, and the modifier was called once for each.
        Assert.Equal(3, image.SceneObject.Get<Recorder>()!.Calls);
    }

    /// <summary>The atlas began anew while it was hidden: its shapes have other places now.</summary>
    [Fact]
    public void WhatWasHiddenLooksForItsShapesAgain()
    {
        var image = CanvasRect.New("Image", screen).Sized(100, 60).SceneObject.Add<Image>();
        image.RefreshMesh();
        // Nothing has changed since the first refresh, so false says that no mesh was built.
        Assert.False(image.RefreshMesh());
        // Places new shapes until Filling changes, which means that the atlas has begun anew. The
        // value is compared rather than counted, so the number of shapes that fit doesn't matter.
        for (var before = ShapeAtlas.Filling; ShapeAtlas.Filling == before;)
        {
            ShapeAtlas.Place(new AtlasShape(new Outline().Box(0, 0, 24, 24), ShapeAtlas.Size / 3));
        }

        Assert.True(image.RefreshMesh());
    }

    [Fact]
    public void WhatWasResizedWhileItWasHiddenFillsItsRectangle()
    {
        var image = CanvasRect.New("Image", screen).Sized(100, 60).SceneObject.Add<Image>();
        image.RefreshMesh();
        image.SceneObject.Active = false;
        // The width changes while the object is inactive, and the mesh must still follow: half of
        // 200 puts the right edge at 100.
        image.Rect.Width = 200;
        image.SceneObject.Active = true;
        image.RefreshMesh();
        Assert.Equal(100, Corners(image).Max(static c => c.X), 2f);
    }

    private static Vector2[] Corners(Graphic graphic) =>
        [.. Enumerable.Range(0, graphic.Mesh.VertexCount).Select(i => new Vector2(graphic.Mesh[i].Position.X, graphic.Mesh[i].Position.Y))];

    private sealed class Recorder : Component, IMeshModifier
    {
        public int Calls { get; private set; }

        public void ModifyMesh(CanvasMesh mesh) => Calls++;
    }
}
