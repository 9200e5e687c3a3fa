/*
 * Runs RenderTextureUtils against a headless engine host. One test sets the screen size, takes a
 * picture from a camera and scales a quad to its view; the other restarts a small tree of particle
 * systems twice and searches it by name. xUnit makes a new instance for each case, so each has its
 * own host.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Tests;

public sealed class RenderTextureTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// The second row halves both sides, 8192 x 3840 to 4096 x 1920, which keeps the aspect ratio.
    /// </summary>
    [Theory]
    [InlineData(2400, 1080, 2400, 1080)]
    [InlineData(8192, 3840, 4096, 1920)]
    public void APictureHasTheScreensShapeAndLeavesTheCameraAsItWas(int width, int height, int pictureWidth, int pictureHeight)
    {
        host.Resize(width, height);
        var camera = new SceneObject("camera").Add<Camera>();
        camera.SceneObject.Active = false;
        var picture = RenderTextureUtils.CreateRenderTexture(camera);
        Assert.Equal((pictureWidth, pictureHeight), (picture.Width, picture.Height));
        Assert.Same(picture, RenderTexture.Active);
        Assert.Equal((null, false), (camera.TargetTexture, camera.SceneObject.Active));

        camera.OrthographicSize = 3;
        var quad = new SceneObject("quad").Transform;
        RenderTextureUtils.ScaleQuadToScreenSize(camera, quad);
        // Orthographic size is half the visible height, so 3 gives 6 units; at 2400 x 1080 the
        // width is 6 * 2400 / 1080 = 13.33.
        Assert.True(Vector3.Distance(new Vector3(6f * width / height, 6, 1), quad.LocalScale) < 1e-4f);
    }

    [Fact]
    public void EffectsComeOutTheSameAndNamesAreFoundInDepth()
    {
        var root = new SceneObject("root");
        var effect = new SceneObject("smoke", new SceneObject("house", root)).Add<ParticleSystem>();
        var silent = new SceneObject("smoke", root).Add<ParticleSystem>();
        silent.EmitsByItself = false;
        RenderTextureUtils.RestartParticleSystems(root, 1.5f);
        var (first, count) = (effect.Renderer.Bounds, effect.ParticleCount);
        // Moves the effect on, so that the second restart must reach the same result from another
        // state.
        host.StepSeconds(0.4);
        RenderTextureUtils.RestartParticleSystems(root, 1.5f);
        Assert.Equal((first, count, 0), (effect.Renderer.Bounds, effect.ParticleCount, silent.ParticleCount));
        Assert.True(count > 0);

        Assert.Same(effect.Transform, RenderTextureUtils.FindByName(root.Transform, "smoke"));
        Assert.Same(root.Transform, RenderTextureUtils.FindByName(root.Transform, "root"));
        Assert.Null(RenderTextureUtils.FindByName(root.Transform, "Smoke"));
    }
}
