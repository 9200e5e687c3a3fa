namespace Spirefold.Engine.Tests;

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
            host.Run(2);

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

    [Theory]
    [InlineData(60, 60, 60)]
    [InlineData(60, 144, 72)]
    [InlineData(60, 240, 60)]
    [InlineData(60, 50, 60)]
    [InlineData(60, 0, 60)]
    public void FramesKeepTimeWithTheDisplay(int wanted, int display, int expected) => Assert.Equal(expected, WindowHost.FitToDisplay(wanted, display));
}
