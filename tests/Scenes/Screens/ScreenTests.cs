using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Opens every screen as a player sees it.</summary>
public sealed class ScreenTests
{
    private static readonly (int Width, int Height)[] Windows = [(1280, 720), (800, 600), (720, 1280), (3840, 2160)];

    private static IEnumerable<ScreenContent> Shown => ScreenList.All.Where(static s => s.Show is not null);

    [Fact]
    public void EveryScreen_FitsEveryWindow_AndCloses()
    {
        using var host = new HeadlessHost();
        PlayedGame.Begin(() => host.Step());
        var mistakes = new List<string>();
        EngineConsole.Written += Note;
        foreach (var (width, height) in Windows)
        {
            host.Resize(width, height);
            foreach (var screen in Shown)
            {
                var root = Open(screen, () => host.Step());
                host.StepSeconds(1);
                mistakes.AddRange(from mistake in ScreenCheck.FindMistakes(root) select $"{screen.Name} at {width} x {height}: {mistake}");
                Close(() => host.StepSeconds(0.5));
            }
        }

        EngineConsole.Written -= Note;
        Assert.Empty(mistakes);

        void Note(string text, string stackTrace, ConsoleEntryKind kind)
        {
            if (kind is ConsoleEntryKind.Error or ConsoleEntryKind.Exception)
            {
                mistakes.Add(text);
            }
        }
    }

    /// <summary>In "pictures" beside the test program.</summary>
    [Fact]
    public void EveryScreen_HasItsPicture()
    {
        var folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;
        using var host = new WindowHost("Screens", 1280, 720);
        PlayedGame.Begin(() => host.Run(1));
        foreach (var screen in Shown)
        {
            Open(screen, () => host.Run(1));
            host.Run(60);
            Assert.True(host.Capture(Path.Combine(folder, $"{screen.Name}.png")));
            Close(() => host.Run(30));
        }
    }

    private static SceneObject Open(ScreenContent screen, Action step)
    {
        screen.Show!();
        step();
        var controller = ToDoList.OuterController ?? ToDoList.Controller;
        Assert.Equal(screen.Name, controller?.Name);
        return Assert.Single(controller!.EnabledUI!).SceneObject;
    }

    private static void Close(Action wait)
    {
        for (var i = 0; (ToDoList.OuterController ?? ToDoList.Controller) is ModalController screen; i++)
        {
            Assert.True(i < 20, $"{screen.Name} doesn't close.");
            screen.Close();
            wait();
        }
    }
}
