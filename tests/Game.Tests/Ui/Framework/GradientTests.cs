/*
 * Checks the colours that GradientMeshEffect gives to a square of 100 by 100 around the origin.
 * AddQuad fills the mesh, ModifyMesh changes it in place, and the tests read the corners back. One
 * test follows three colour keys along each direction, the other looks at zoom and at the
 * graphic's own colour.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Game.Tests.Ui.Framework;

public sealed class GradientTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly CanvasMesh mesh = new();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(GradientMeshEffect.Type.Horizontal, -50, 0, 50, 0)]
    [InlineData(GradientMeshEffect.Type.Vertical, 0, 50, 0, -50)]
    [InlineData(GradientMeshEffect.Type.Diagonal, -50, 50, 50, -50)]
    public void GradientShowsEachOfItsKeys(GradientMeshEffect.Type type, float startX, float startY, float endX, float endY)
    {
        AddQuad(new Color32(255, 255, 255));
        var effect = new SceneObject().Add<GradientMeshEffect>();
        effect.GradientType = type;
        // Black at the start, red in the middle and white at the end.
        effect.EffectGradient = Gradient.Of(Color.Black, Color.Rgb(0xFF0000), Color.White);
        effect.ModifyMesh(mesh);

        var corners = Enumerable.Range(0, mesh.VertexCount).Select(i => mesh[i]).ToArray();
        Assert.All(corners.Where(c => Side(c) < -49), c => Assert.Equal(new Color32(0, 0, 0), c.Color));
        Assert.All(corners.Where(c => Side(c) > 49), c => Assert.Equal(new Color32(255, 255, 255), c.Color));
        var middle = corners.Where(c => MathF.Abs(Side(c)) < 0.01f).ToArray();
        // Assert.All passes on an empty list, so this makes sure that there are corners in the
        // middle. The plain square has none there for the horizontal and vertical gradients; the
        // effect has to add them.
        Assert.NotEmpty(middle);
        Assert.All(middle, c => Assert.Equal(new Color32(255, 0, 0), c.Color));

        // How far a corner lies from the middle, towards the gradient's end.
        float Side(CanvasVertex c)
        {
            var way = new Vector2(endX - startX, endY - startY);
            // Scaled so that the ends lie at -50 and 50 in each direction. For the diagonal, the
            // corner (-50, 50) gives -10000 / 20000 * 100 = -50.
            return Vector2.Dot(new Vector2(c.Position.X, c.Position.Y), way) / way.Length() / way.Length() * 100;
        }
    }

    [Fact]
    public void ZoomShowsTheMiddleAndTheGraphicKeepsItsOwnColour()
    {
        AddQuad(new Color32(0, 255, 0));
        var effect = new SceneObject().Add<GradientMeshEffect>();
        effect.Zoom = 2;
        effect.ModifyMesh(mesh);
        // A zoom of 2 shows the gradient from 0.25 to 0.75, and 255 times these is about 64 and
        // 191. The two left corners come first.
        Assert.Equal([64, 64, 191, 191], Enumerable.Range(0, 4).Select(i => (int)mesh[i].Color.G));
        // The gradient is multiplied with the graphic's colour, so green gains no red.
        Assert.Equal(0, mesh[3].Color.R);
    }

    private void AddQuad(Color32 color)
    {
        // Left corners first, then the right ones; the zoom test relies on this order.
        foreach (var (x, y) in new[] { (-50, -50), (-50, 50), (50, 50), (50, -50) })
        {
            mesh.Add(new CanvasVertex { Position = new Vector3(x, y, 0), Color = color });
        }

        mesh.AddTriangle(0, 1, 2);
        mesh.AddTriangle(2, 3, 0);
    }
}
