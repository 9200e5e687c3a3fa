using System.Diagnostics;

namespace Spirefold.Engine;

/// <summary>Runs the frames of one game: in a window, or stepped by a test. One at a time in a process.</summary>
public abstract class Host : IDisposable
{
    /// <summary>In real time.</summary>
    public static readonly TimeSpan LongestFarewell = TimeSpan.FromSeconds(5);

    private static readonly List<Action> Endings = [];

    private bool hasQuit;
    private TimeSpan waited;

    protected Host()
    {
        if (Current is not null)
        {
            throw new InvalidOperationException("There is a host already.");
        }

        Current = this;
        MainThread.Claim();
    }

    public static Host? Current { get; private set; }

    /// <summary>
    /// Raised once, when the game is to end: frames go on until all that this begins is over, for <see cref="LongestFarewell"/> at most.
    /// </summary>
    public event Func<Task>? Ending;

    /// <summary>True from the host's start to its end.</summary>
    public static bool IsPlaying => Current is not null;

    /// <summary>Set once the game has asked to end; the frame in progress goes on to its end.</summary>
    public bool QuitRequested { get; private set; }

    /// <summary>True while the window is minimised. Frames go on, undrawn.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>True while the window takes the keys.</summary>
    public bool HasFocus { get; private set; } = true;

    /// <summary>What the last frame took, without the waits for the display and for the next frame.</summary>
    public TimeSpan FrameWork { get; private set; }

    /// <summary>Runs the action once the host has ended, the newest first. Without a host it waits for the end of the next.</summary>
    public static void AtEnd(Action action)
    {
        lock (Endings)
        {
            Endings.Add(action);
        }
    }

    /// <summary>Asks the host to end after this frame.</summary>
    public void Quit() => QuitRequested = true;

    public virtual void Dispose()
    {
        if (Current != this)
        {
            return;
        }

        FinishWork();
        RunQuitHooks();
        SceneGraph.Clear();
        MainThread.Context.Drain();
        SceneGraph.Clear();
        RoutineScheduler.Clear();
        TintFade.Clear();
        CanvasLayout.Clear();
        Scenes.Forget();
        BuiltInAssets.Clear();
        RunEndings();
        Bundle.ForgetAll();

        // Whoever owns the data folder may take it away afterwards, and the end of the program cuts off all other threads.
        LocalWork.Await();
        Preferences.SaveOrLog();
        Clock.Restart();
        Screen.Restart();
        Input.Restart();
        EventSystem.Restart();
        ShaderGlobals.Restart();
        DrawingQuality.Restart();
        Pipeline.Restart();
        TextSprites.Restart();
        SharedRandom.Seed(Environment.TickCount);
        SoundOutput.Close();
        MainThread.Release();
        Current = null;
        GC.SuppressFinalize(this);
    }

    /// <summary>One frame, in the order that everything else relies on.</summary>
    protected void RunFrame(double realSeconds)
    {
        // Test runners put a context of their own in place before each test, and would wait for what comes back after the last frame.
        MainThread.Claim();
        var begun = Stopwatch.GetTimestamp();
        waited = TimeSpan.Zero;
        Clock.Advance(realSeconds);
        ReadInput();
        Input.Advance();
        EventSystem.Run();
        SceneGraph.RunStarts();
        SceneGraph.RunUpdates();
        RoutineScheduler.RunFrame();
        MainThread.Context.Drain();
        SceneGraph.RunStarts();
        SceneGraph.RunAnimations();
        SceneGraph.RunStarts();
        SceneGraph.RunLateUpdates();
        SceneGraph.BuryDoomed();
        Scenes.RunAsked();
        SceneGraph.RunStarts();
        Canvas.SettleAll();
        SoundOutput.Advance(IsPaused);
        Draw();
        RoutineScheduler.RunEndOfFrame();
        FrameWork = Stopwatch.GetElapsedTime(begun) - waited;
    }

    /// <summary>Within a frame, for somebody else.</summary>
    protected void NoteWait(TimeSpan time) => waited += time;

    /// <summary>Window events, and the input that the frame will have.</summary>
    protected virtual void ReadInput() { }

    protected virtual void Draw() { }

    /// <summary>Minimised or restored; reported once a change.</summary>
    protected void SetPaused(bool paused)
    {
        if (IsPaused != paused)
        {
            IsPaused = paused;
            AnnouncePause();
        }
    }

    protected void SetFocused(bool focused)
    {
        if (HasFocus != focused)
        {
            HasFocus = focused;
            AnnounceFocus();
        }
    }

    private void FinishWork()
    {
        MainThread.Claim();
        var work = Task.WhenAll((Ending?.GetInvocationList() ?? []).Select(static h => Begin((Func<Task>)h)));
        Ending = null;
        for (var watch = Stopwatch.StartNew(); !work.IsCompleted; Thread.Sleep(1))
        {
            if (watch.Elapsed > LongestFarewell)
            {
                EngineConsole.Error($"Work that should have ended before the game did is given up after {LongestFarewell.TotalSeconds} s.");
                return;
            }

            RunFrame(1 / 60.0);
        }
    }

    private static async Task Begin(Func<Task> work)
    {
        try
        {
            await work();
        }
        catch (Exception exception)
        {
            EngineConsole.Exception(exception, "the end of the game");
        }
    }

    private void AnnouncePause()
    {
        SceneGraph.Announce(c => c.RunPause(IsPaused));
        if (IsPaused)
        {
            // Slow disks would hold up the frame. The end of the program waits for it.
            Task.Run(Preferences.SaveOrLog);
        }
    }

    private void AnnounceFocus() => SceneGraph.Announce(c => c.RunFocus(HasFocus));

    private static void RunEndings()
    {
        Action[] actions;
        lock (Endings)
        {
            actions = [.. Endings];
            Endings.Clear();
        }

        foreach (var action in actions.Reverse())
        {
            Guard.Raise(action);
        }
    }

    private void RunQuitHooks()
    {
        if (!hasQuit)
        {
            hasQuit = true;
            SceneGraph.Announce(static c => c.RunQuit());
        }
    }
}
