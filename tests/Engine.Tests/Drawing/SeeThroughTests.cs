using System.Numerics;

namespace Spirefold.Engine.Tests;

/// <summary>What is drawn in an order of its own: sprites, particles, trails, and models on a canvas.</summary>
[Trait("Needs", "Window")]
public sealed class SeeThroughTests : IDisposable
{
    private readonly WindowHost host = new("See-through", 1280, 720);
    private readonly Camera camera;

    public SeeThroughTests()
    {
        Clock.MaxDelta = 1;
        camera = new SceneObject("camera").Add<Camera>();
        camera.Transform.Position = new Vector3(0, 0, -10);
        camera.BackgroundColor = Color.Black;
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void SpritesParticlesAndTrailsShowInTheirOrder()
    {
        var picture = new Texture(2, 1, [new Color32(255, 0, 0), new Color32(0, 0, 255)]) { Filter = TextureFilter.Nearest };
        AddSprite(picture, 0, new Vector3(-4, 0, 0));
        AddSprite(picture, 1, new Vector3(-6, 0, 5)).SortingOrder = 1;

        var sparks = new SceneObject("sparks").Add<ParticleSystem>();
        (sparks.StartSpeed, sparks.Rate, sparks.Shape, sparks.StartSize) = (0, 0, ParticleShape.Point, 2);
        sparks.StartColor = Color.Rgb(0x00FF00);
        sparks.Emit(1);
        var comet = new SceneObject("comet").Add<TrailRenderer>();
        (comet.StartWidth, comet.Lifetime, comet.StartColor, comet.EndColor) = (1, 60, Color.White, Color.White);
        comet.Transform.Position = new Vector3(3, -2, 0);
        comet.Clear();
        host.Run(1);
        comet.Transform.Position = new Vector3(3, 2, 0);
        host.Run(1);

        var photo = new Photo(host, "effects");
        Assert.True(photo.At(camera, new Vector3(-4, 0, 0)) is { B: > 0.9f, R: < 0.1f }, "the higher order is on top, though farther away");
        Assert.True(photo.At(camera, Vector3.Zero) is { G: > 0.9f, R: < 0.1f });
        Assert.True(photo.At(camera, new Vector3(0.95f, 0.95f, 0)).G < 0.1f, "the disc has no corners");
        Assert.True(photo.At(camera, new Vector3(3, 0, 0)).R > 0.9f);
    }

    [Fact]
    public void OnlyWhatOverlapsIsDrawnInTurn()
    {
        var (red, blue) = (new Texture(1, 1, [new Color32(255, 0, 0)]), new Texture(1, 1, [new Color32(0, 0, 255)]));
        for (var i = 0; i < 8; i++)
        {
            AddSprite(i % 2 == 0 ? red : blue, 0, new Vector3((i * 3) - 10.5f, 3, i)).Transform.LocalScale = new Vector3(0.5f);
        }

        host.Run(1);
        Assert.Equal(2, DrawStatistics.Calls);

        AddSprite(red, 0, new Vector3(0, -2, 2));
        AddSprite(blue, 0, new Vector3(0.5f, -2, 1));
        AddSprite(red, 0, new Vector3(1, -2, 0));
        var photo = new Photo(host, "overlapping");
        Assert.True(photo.At(camera, new Vector3(-0.4f, -2, 1)).B > 0.9f, "the blue one hides the first red one");
        Assert.True(photo.At(camera, new Vector3(0.6f, -2, 0)).R > 0.9f, "and the second red one hides it");
    }

    [Fact]
    public void AModelStandsBetweenTheGraphicsAroundItAndWithinItsClip()
    {
        var canvas = Canvas.Create();
        Fill("behind", canvas.Rect, 0x0000FF, 900);
        var cut = CanvasRect.New("cut", canvas.Rect);
        cut.SizeDelta = new Vector2(300, 300);
        cut.SceneObject.Add<ClipArea>();
        var model = new SceneObject("model", cut.SceneObject);
        var kit = new MeshKit();
        kit.At(y: -0.5f).Box(1, 1, 1, 0xFFFFFF);
        model.Add<MeshFilter>().Mesh = kit.ToMesh("Block");
        var lit = new Material(Shader.Lit);
        lit.EnableKeyword("_VARIANT_UI");
        model.Add<MeshRenderer>().SharedMaterial = lit;
        model.Transform.LocalScale = new Vector3(600);
        Fill("before", canvas.Rect, 0xFF0000, 100);
        canvas.SceneObject.SetLayerBelow(5);

        var photo = new Photo(host, "canvas-model");
        Color At(float x) => photo.At(canvas.Camera!, new Vector3(x, 0, 0));
        Assert.True(At(0) is { R: > 0.9f, G: < 0.1f }, "a graphic that comes later covers it");
        Assert.True(At(100) is { R: > 0.5f, G: > 0.5f, B: > 0.4f }, $"{At(100)} is the model");
        Assert.True(At(200) is { R: < 0.1f, B: > 0.9f }, "it is cut off");

        var group = cut.SceneObject.Add<CanvasGroup>();
        group.Alpha = 0.5f;
        photo = new Photo(host, "canvas-model-faded");
        Assert.True(At(100) is { R: > 0.2f and < 0.6f, B: > 0.6f }, $"{At(100)} is half of the model");

        // Even then it stands in no world.
        group.Alpha = 0;
        camera.Transform.Position = new Vector3(0, 0, -1000);
        camera.FarPlane = 3000;
        photo = new Photo(host, "canvas-model-gone");
        Assert.True(At(100) is { R: < 0.1f, B: > 0.9f }, $"{At(100)} shows nothing of it");
    }

    [Fact]
    public void ACameraDrawsIntoATextureOnDemand()
    {
        var hidden = new SceneObject("photographer").Add<Camera>();
        hidden.SceneObject.Active = false;
        hidden.Transform.Position = new Vector3(100, 0, -10);
        hidden.BackgroundColor = Color.Rgb(0x0000FF);
        var red = AddSprite(new Texture(1, 1, [new Color32(255, 0, 0)]), 0, new Vector3(100, 4, 0));
        red.Transform.LocalScale = new Vector3(20, 4, 1);
        var texture = new RenderTexture(64, 64);
        hidden.TargetTexture = texture;
        host.Run(1);
        hidden.Render();
        red.SceneObject.DestroyNow();
        var shown = AddSprite(texture, 0, Vector3.Zero);
        shown.Sprite = new Sprite(texture) { PixelsPerUnit = 16 };

        var photo = new Photo(host, "picture");
        Assert.True(photo.At(camera, new Vector3(0, 1, 0)) is { R: > 0.9f, B: < 0.1f }, "its upper half");
        Assert.True(photo.At(camera, new Vector3(0, -1, 0)) is { R: < 0.1f, B: > 0.9f }, "its lower half");
    }

    private static SpriteRenderer AddSprite(Texture picture, int half, Vector3 at)
    {
        var renderer = new SceneObject("sprite").Add<SpriteRenderer>();
        renderer.Sprite = new Sprite(picture, new Rect(half, 0, 1, 1)) { PixelsPerUnit = 0.5f };
        renderer.Transform.Position = at;
        return renderer;
    }

    private static void Fill(string name, CanvasRect parent, uint color, float size)
    {
        var rect = CanvasRect.New(name, parent);
        rect.SizeDelta = new Vector2(size);
        rect.SceneObject.Add<Box>().Color = Color.Rgb(color);
    }
}
