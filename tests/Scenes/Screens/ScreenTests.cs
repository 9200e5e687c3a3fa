using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Opens every screen as a player sees it.</summary>
public sealed class ScreenTests
{
    private static readonly (int Width, int Height)[] Windows = [(1280, 720), (800, 600), (600, 1000), (3840, 2160), (1920, 1080)];

    /// <summary>Who works on one screen doesn't wait for the others.</summary>
    private static readonly string? Only = Environment.GetEnvironmentVariable("SPIREFOLD_SCREEN");

    /// <summary>Each look of each screen, under the name of its picture.</summary>
    private static IEnumerable<(ScreenContent Screen, Action Show, string Picture)> Shown =>
        from screen in ScreenList.All
        where string.IsNullOrEmpty(Only) || screen.Name == Only
        from look in screen.Shows.Index()
        select (screen, look.Item, look.Index == 0 ? screen.Name : $"{screen.Name}-{look.Index + 1}");

    /// <summary>For a new player, and over grown cities with their large numbers.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData(PlayedCity.Day4)]
    [InlineData(PlayedCity.Week4)]
    public void EveryScreenFitsEveryWindowAndCloses(string? city)
    {
        using var folder = city is null ? null : new CityFolder(city);
        using var host = new HeadlessHost(dataFolder: folder?.Path);
        PlayedGame.Begin(() => host.Step());
        PlayedGame.CloseAll(() => host.StepSeconds(1));
        var mistakes = new List<string>();
        using var errors = PlayedGame.NoteErrors(mistakes);
        foreach (var (width, height) in Windows)
        {
            host.Resize(width, height);
            foreach (var (screen, show, picture) in Shown)
            {
                // What a screen is given waits for all that the one before has left to save.
                host.Run(static () => ModelRoot.Instance.TransactionProcessor.GetSuspendStateAsync());
                var root = Open(screen, show, () => host.Step());
                host.StepSeconds(1);
                mistakes.AddRange(from mistake in ScreenCheck.FindMistakes(root) select $"{picture} at {width} x {height}: {mistake}");
                PlayedGame.Close(() => host.StepSeconds(0.5));
            }
        }

        Assert.True(mistakes.Count == 0, string.Join("\n", mistakes));
    }

    /// <summary>In "pictures" beside the test program, over a city that was played for four days. What greets its player is the first.</summary>
    [Fact]
    [Trait("Needs", "Window")]
    public void EveryScreenHasItsPicture()
    {
        var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;
        using var city = new CityFolder(PlayedCity.Day4);
        DataFolder.Use(city.Path);
        using var host = new WindowHost("Screens", 1280, 720);
        PlayedGame.Begin(() => host.Run(1));
        Take("Greeting");
        foreach (var (screen, show, picture) in Shown)
        {
            Open(screen, show, () => host.Run(1));
            Take(picture);
        }

        void Take(string picture)
        {
            for (var shown = Clock.Game; Clock.Game < shown + 0.45;)
            {
                host.Run(1);
            }

            Assert.True(host.Capture(Path.Combine(folder, $"{picture}.png")));
            PlayedGame.Close(() => host.Run(30));
        }
    }

    private static SceneObject Open(ScreenContent screen, Action show, Action step)
    {
        show();
        step();

        // A contest's result waits for the other players' scores.
        for (var i = 0; i < 300 && PlayedGame.Top is null; i++)
        {
            step();
        }

        Assert.Equal(screen.Name, PlayedGame.Top?.Name);
        return PlayedGame.Top!.EnabledUI!.First().SceneObject;
    }
}
