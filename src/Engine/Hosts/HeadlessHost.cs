namespace Spirefold.Engine;

/// <summary>The game without a window: a test steps the frames, with a clock of its own.</summary>
public sealed class HeadlessHost : Host
{
    private DateTimeOffset now;

    /// <summary>Without a data folder of the caller's it gets an empty one, which is deleted at the end.</summary>
    public HeadlessHost(DateTimeOffset? start = null, string? dataFolder = null)
    {
        if (dataFolder is null)
        {
            DataFolder.UseTemporary();
        }
        else
        {
            DataFolder.Use(dataFolder);
        }

        Browser.Notebook = [];
        DesktopNotice.Notebook = [];
        now = start ?? new DateTimeOffset(2030, 1, 1, 12, 0, 0, TimeSpan.Zero);
        Clock.Restart();
        Clock.SetWallClock(() => now);
        Clock.SetUpTime(() => UpTime);
        Player = new HeadlessInput(this);
    }

    /// <summary>Fingers and keys.</summary>
    public HeadlessInput Player { get; }

    /// <summary>Real seconds that each frame takes.</summary>
    public double FrameSeconds { get; set; } = 1 / 60.0;

    /// <summary>The wall clock, which also goes on with each frame.</summary>
    public DateTimeOffset Now
    {
        get => now;
        set => now = value;
    }

    /// <summary>How long the computer has been on. It stands still unless a test sets it.</summary>
    public TimeSpan UpTime { get; set; }

    /// <summary>What the desktop was asked to show, as "title: text".</summary>
    public IReadOnlyList<string> ShownNotices => DesktopNotice.Notebook ?? [];

    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            LocalWork.Await();
            now += TimeSpan.FromSeconds(FrameSeconds);
            RunFrame(FrameSeconds);
        }
    }

    /// <summary>Steps as many frames as that much real time takes.</summary>
    public void StepSeconds(double seconds) => Step((int)Math.Ceiling((seconds / FrameSeconds) - 1e-6));

    /// <summary>Steps until the condition holds; fails when it never does.</summary>
    public void StepUntil(Func<bool> condition, int maxFrames = 10_000)
    {
        for (var i = 0; !condition(); i++)
        {
            if (i == maxFrames)
            {
                throw new TimeoutException($"Still waiting after {maxFrames} frames.");
            }

            Step();
        }
    }

    /// <summary>Runs asynchronous work on the main thread, stepping frames until it ends; its exception is thrown here.</summary>
    /// <remarks>Frames go on while other threads are busy, except for <see cref="LocalWork"/>.</remarks>
    public T Run<T>(Func<Task<T>> work, TimeSpan? timeout = null)
    {
        // The work may begin before the first frame of a test.
        MainThread.Claim();
        var task = work();
        var limit = DateTime.UtcNow + (timeout ?? TimeSpan.FromSeconds(30));
        while (!task.IsCompleted)
        {
            if (DateTime.UtcNow > limit)
            {
                throw new TimeoutException("The work did not end.");
            }

            Step();
            if (!task.IsCompleted)
            {
                Thread.Yield();
            }
        }

        return task.GetAwaiter().GetResult();
    }

    public void Run(Func<Task> work, TimeSpan? timeout = null) =>
        Run(
            async () =>
            {
                await work();
                return true;
            },
            timeout);

    public override void Dispose()
    {
        if (Current == this)
        {
            base.Dispose();
            DataFolder.Release();
            Browser.Notebook = null;
            DesktopNotice.Notebook = null;
        }
    }

    protected override void Draw() => RenderScene.ForgetChanges();

    public void Pause(bool paused) => SetPaused(paused);

    public void Focus(bool focused) => SetFocused(focused);

    public void Resize(int width, int height, float density = 96) => Screen.Set(width, height, density);
}
