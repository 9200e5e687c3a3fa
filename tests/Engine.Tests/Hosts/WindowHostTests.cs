using System.Numerics;
using System.Runtime.CompilerServices;

namespace Spirefold.Engine.Tests;

[Trait("Needs", "Window")]
public sealed class WindowHostTests
{
    [Fact]
    public void OpensDrawsAndCloses()
    {
        var folder = Directory.CreateTempSubdirectory();
        DataFolder.Use(folder.FullName);
        using (var host = new WindowHost("test", 640, 480))
        {
            Assert.Equal((640, 480), (Screen.Width, Screen.Height));

            // As a test runner does.
            SynchronizationContext.SetSynchronizationContext(null);
            host.Run(2);
            Assert.Same(MainThread.Context, SynchronizationContext.Current);

            var picture = Path.Combine(folder.FullName, "picture.png");
            Assert.False(host.Capture(picture));
            var camera = new SceneObject("camera").Add<Camera>();
            camera.ViewportRect = new Rect(0, 0, 0.5f, 1);
            camera.BackgroundColor = Color.White;
            Assert.True(host.Capture(picture));
            Assert.True(new FileInfo(picture).Length > 0);

            Preferences.Set("seen", 1);
            host.Quit();
            var frame = Clock.Frame;
            host.Run();
            Assert.Equal(frame, Clock.Frame);
        }

        Assert.True(File.Exists(Path.Combine(folder.FullName, "preferences.json")));
        folder.Delete(recursive: true);
    }

    [Fact]
    public void WhatWasDrawnIsForgotten()
    {
        var seen = Draw();
        GC.Collect();
        Assert.False(seen.IsAlive, "The mesh is still held.");

        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference Draw()
        {
            using var host = new WindowHost("forgotten", 640, 480);
            new SceneObject("camera").Add<Camera>().Transform.Position = new Vector3(0, 1, -5);
            var kit = new MeshKit();
            kit.Box(1, 1, 1, 0xFF0000);
            var box = new SceneObject("box");
            box.Add<MeshFilter>().Mesh = kit.ToMesh("Box");
            box.Add<MeshRenderer>().SharedMaterials = [new Material(Shader.Lit)];
            host.Run(5);
            Assert.NotEqual(0, DrawStatistics.Triangles);
            return new WeakReference(box.Get<MeshFilter>()!.Mesh);
        }
    }

    /// <summary>In the first window, which fits the display, after a change of its size, and in full screen.</summary>
    [Theory]
    [InlineData(100)]
    [InlineData(150)]
    [InlineData(200)]
    public void ClicksHitHoweverLargeTheDesktopShowsEverything(int percent)
    {
        if (!OperatingSystem.IsLinux())
        {
            return;
        }

        using var desktop = new EnlargedDesktop(percent);
        using var host = new WindowHost("clicks");
        var hands = new RealHands(host, "clicks");
        Assert.Equal(96 * percent / 100, Screen.Density);
        Assert.InRange(Screen.Width, 1280, 1824);
        ClickAround();
        hands.Resize(1100, 700);
        Assert.Equal((1100, 700), (Screen.Width, Screen.Height));
        ClickAround();
        Screen.IsFull = true;
        host.Run(1);
        Assert.Equal((1920, 1080), (Screen.Width, Screen.Height));
        ClickAround();

        void ClickAround()
        {
            foreach (var pixel in (Vector2[])[new(20, 20), new(Screen.Width - 20, Screen.Height / 2), new(Screen.Width / 2, Screen.Height - 20)])
            {
                hands.MoveTo(pixel);
                hands.Press();
                var touch = Assert.Single(Input.Touches.ToArray());
                Assert.InRange(Vector2.Distance(pixel, touch.Position), 0, 1.5f);
                hands.Lift();
            }
        }
    }

    [Theory]
    [InlineData(60, 60, 60)]
    [InlineData(60, 144, 72)]
    [InlineData(60, 240, 60)]
    [InlineData(60, 50, 60)]
    [InlineData(60, 0, 60)]
    public void FramesKeepTimeWithTheDisplay(int wanted, int display, int expected) => Assert.Equal(expected, WindowHost.FitToDisplay(wanted, display));
}
