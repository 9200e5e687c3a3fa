using System.Diagnostics;
using System.Numerics;
using System.Runtime;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>The game in a window of the desktop. Closing the window ends it.</summary>
public sealed class WindowHost : Host
{
    // Enough for timers and sockets while nobody is looking.
    private const int HiddenFrameRate = 20;

    // Where an icon file says how long its first picture is, and where.
    private const int FirstIcon = 14;

    // Between two pictures of a loading screen, and the least that a frame behind it takes.
    private static readonly TimeSpan HurriedPause = TimeSpan.FromMilliseconds(16);
    private static readonly TimeSpan ShortestHurriedFrame = TimeSpan.FromMilliseconds(1);

    // A desktop tells a window its new size soon, or never when that is the old one.
    private static readonly TimeSpan LongestResize = TimeSpan.FromMilliseconds(100);

    private readonly Stopwatch watch = Stopwatch.StartNew();
    private readonly PosixSignalRegistration[] signals;
    private TimeSpan frameBegun;
    private TimeSpan lastDrawn;
    private bool isSynchronised;
    private bool isHurried;
    private bool isFull;
    private int displayRate;
    private string? capturePath;
    private bool isCaptured;
    private bool isSkipping;

    /// <summary>A window of a comfortable size, smaller where the display is.</summary>
    public WindowHost(string title)
        : this(title, 1280, 800)
    {
        var display = Raylib.GetCurrentMonitor();
        // The rest is for the window's frame and the desktop's bars.
        var (width, height) = (Raylib.GetMonitorWidth(display) * 19 / 20, Raylib.GetMonitorHeight(display) * 9 / 10);
        // Where a desktop enlarges everything, the window came that much larger, except on macOS, which measures in its own points.
        var scale = OperatingSystem.IsMacOS() ? 1 : Raylib.GetWindowScaleDPI().X;
        var (fullWidth, fullHeight) = ((int)(1280 * scale), (int)(800 * scale));
        if (width > 0 && height > 0 && (width < fullWidth || height < fullHeight))
        {
            (width, height) = (Math.Min(width, fullWidth), Math.Min(height, fullHeight));
            Raylib.SetWindowSize(width, height);
            var corner = Raylib.GetMonitorPosition(display);
            Raylib.SetWindowPosition(
                (int)corner.X + ((Raylib.GetMonitorWidth(display) - width) / 2), (int)corner.Y + ((Raylib.GetMonitorHeight(display) - height) / 2));
        }
    }

    public WindowHost(string title, int width, int height)
    {
        if (!HasDisplay)
        {
            // The library would go on without its window, and end the whole process.
            base.Dispose();
            throw new InvalidOperationException("There is no display for a window.");
        }

        signals = Array.ConvertAll([PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP], s => PosixSignalRegistration.Create(s, QuitInstead));
        WindowLog.Install();
        // Without a card, four samples to a pixel would take most of the frame's time.
        var smoothing = GraphicsCard.IsExpected ? ConfigFlags.Msaa4xHint : 0;
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow | ConfigFlags.AlwaysRunWindow | smoothing);
        Raylib.InitWindow(width, height, title);
        Raylib.SetMouseScale(1, 1);
        GraphicsCard.Read();
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(400, 400);
        Gpu.Open();
        ReadWindow();
    }

    /// <summary>False on a Linux without a desktop.</summary>
    public static bool HasDisplay =>
        !OperatingSystem.IsLinux() || Array.Exists(["DISPLAY", "WAYLAND_DISPLAY"], static name => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(name)));

    /// <summary>What the desktop shows for the window.</summary>
    /// <param name="icons">An icon file whose first picture is a PNG.</param>
    public void SetIcon(Stream icons)
    {
        using var reader = new BinaryReader(icons);
        icons.Position = FirstIcon;
        var (length, start) = (reader.ReadInt32(), reader.ReadInt32());
        icons.Position = start;
        var icon = Raylib.LoadImageFromMemory(".png", reader.ReadBytes(length));
        Raylib.SetWindowIcon(icon);
        Raylib.UnloadImage(icon);
    }

    /// <summary>The pointer in window pixels, y upwards.</summary>
    internal static Vector2 ToPixels(Vector2 windowPoint)
    {
        // Only macOS has points of its own. Elsewhere the library's idea of them goes wrong once an enlarged window changes its size.
        var scale = OperatingSystem.IsMacOS() ? (float)Screen.Width / Raylib.GetScreenWidth() : 1;
        return new(windowPoint.X * scale, Screen.Height - (windowPoint.Y * scale));
    }

    /// <summary>Runs frames until the window is closed, the game quits, or that many have passed.</summary>
    public void Run(long frames = long.MaxValue)
    {
        for (var i = 0L; i < frames && !QuitRequested; i++)
        {
            var now = watch.Elapsed;
            var duration = now - frameBegun;
            frameBegun = now;
            RunFrame(duration.TotalSeconds);
            AwaitNextFrame();
        }
    }

    /// <summary>Lets game time pass undrawn, as fast as it goes: for a picture of what comes later.</summary>
    /// <exception cref="InvalidOperationException">The game has ended, so that no time passes any more.</exception>
    public void Skip(double seconds)
    {
        if (QuitRequested)
        {
            throw new InvalidOperationException("The game has ended.");
        }

        isSkipping = true;
        for (var end = Clock.Real + seconds; Clock.Real < end && !QuitRequested;)
        {
            LocalWork.Await();
            RunFrame(1 / 60.0);
        }

        (isSkipping, frameBegun) = (false, watch.Elapsed);
    }

    /// <summary>Runs one frame and saves it as a PNG file. False when that failed or the picture is blank.</summary>
    public bool Capture(string path)
    {
        (capturePath, isCaptured) = (path, false);
        Run(1);
        capturePath = null;
        return isCaptured;
    }

    public override void Dispose()
    {
        if (Current == this)
        {
            base.Dispose();
            Array.ForEach(signals, static s => s.Dispose());
            Gpu.Close();
            if (isFull)
            {
                // The library would take the next window for a full one.
                Raylib.ToggleBorderlessWindowed();
            }

            Raylib.CloseWindow();
        }
    }

    protected override void ReadInput()
    {
        FillOrLeaveDisplay();
        Raylib.PollInputEvents();
        ReadWindow();
        WindowInput.Gather(Input.Next);
        if (Raylib.WindowShouldClose())
        {
            Quit();
        }
    }

    protected override void Draw()
    {
        if (IsPaused || isSkipping)
        {
            return;
        }

        if (Screen.IsHurried && capturePath is null && watch.Elapsed - lastDrawn < HurriedPause)
        {
            Pipeline.DrawUnseen();
            return;
        }

        Raylib.BeginDrawing();
        Pipeline.DrawFrame();
        Rlgl.DrawRenderBatchActive();
        SaveCapture();
        var drawn = watch.Elapsed;
        Raylib.SwapScreenBuffer();
        lastDrawn = watch.Elapsed;
        NoteWait(lastDrawn - drawn);
    }

    // A program that is told to end closes like its window. Told again, it ends at once.
    private void QuitInstead(PosixSignalContext signal)
    {
        signal.Cancel = !QuitRequested;
        Quit();
    }

    private void ReadWindow()
    {
        SetPaused(Raylib.IsWindowMinimized());
        SetFocused(Raylib.IsWindowFocused());
        var density = Raylib.GetWindowScaleDPI().X * 96;
        if (!IsPaused)
        {
            Screen.Set(Raylib.GetRenderWidth(), Raylib.GetRenderHeight(), density);
        }

        // Asking takes a while, and windows seldom move to another display.
        if (Clock.Frame % 256 == 1)
        {
            displayRate = Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor());
        }

        var synchronise = Screen.VerticalSync && !Screen.IsHurried;
        if (isSynchronised != synchronise)
        {
            isSynchronised = synchronise;
            SetSynchronised(isSynchronised);
        }

        if (isHurried != Screen.IsHurried)
        {
            isHurried = Screen.IsHurried;
            // Memory is collected at once while the game loads: a large save takes half the time. In play that would be a hole in the sound.
            GCSettings.LatencyMode = isHurried ? GCLatencyMode.Batch : GCLatencyMode.SustainedLowLatency;
        }
    }

    private void FillOrLeaveDisplay()
    {
        if (isFull != Screen.IsFull)
        {
            isFull = Screen.IsFull;
            Raylib.ToggleBorderlessWindowed();

            // Other windows must be able to come in front, such as a page that the game opens.
            Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
            AwaitNewSize();
        }
    }

    // A picture of the old size would lie in a corner of the new window, and while the game starts the next one is long in coming.
    private void AwaitNewSize()
    {
        for (var end = watch.Elapsed + LongestResize; watch.Elapsed < end && (Raylib.GetRenderWidth(), Raylib.GetRenderHeight()) == (Screen.Width, Screen.Height);)
        {
            Thread.Sleep(1);
            Raylib.PollInputEvents();
            WindowInput.Gather(Input.Next);
        }
    }

    /// <summary>
    /// A frame is shown at a beat of the display. At 144 beats a second 60 frames would always miss theirs by a little, and come out as 48;
    /// so every second beat gets one.
    /// </summary>
    internal static int FitToDisplay(int rate, int displayRate) => displayRate > rate ? displayRate / (displayRate / rate) : rate;

    private static void SetSynchronised(bool on)
    {
        if (on)
        {
            Raylib.SetWindowState(ConfigFlags.VSyncHint);
        }
        else
        {
            Raylib.ClearWindowState(ConfigFlags.VSyncHint);
        }
    }

    private unsafe void SaveCapture()
    {
        if (capturePath is null)
        {
            return;
        }

        var image = Raylib.LoadImageFromScreen();
        var pixels = new ReadOnlySpan<uint>(image.Data, image.Width * image.Height);
        isCaptured = pixels.ContainsAnyExcept(pixels[0]) && Raylib.ExportImage(image, capturePath);
        Raylib.UnloadImage(image);
    }

    // A display that paces the frames itself must not be waited for twice: hence the slack.
    private void AwaitNextFrame()
    {
        if (Screen.IsHurried && !IsPaused)
        {
            // Who waits for another thread leaves the processor to it.
            if (watch.Elapsed - frameBegun < ShortestHurriedFrame)
            {
                Thread.Sleep(ShortestHurriedFrame);
            }

            return;
        }

        var rate = IsPaused ? HiddenFrameRate : Screen.TargetFrameRate;
        if (rate <= 0)
        {
            return;
        }

        if (isSynchronised && !IsPaused)
        {
            rate = FitToDisplay(rate, displayRate);
        }

        var due = frameBegun + TimeSpan.FromSeconds((isSynchronised ? 0.97 : 1) / rate);
        var spare = due - watch.Elapsed - TimeSpan.FromMilliseconds(1);
        if (spare > TimeSpan.Zero)
        {
            Thread.Sleep(spare);
        }

        while (watch.Elapsed < due)
        {
            Thread.SpinWait(50);
        }
    }
}
