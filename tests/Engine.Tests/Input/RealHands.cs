using System.Diagnostics;
using System.Numerics;

namespace Spirefold.Engine.Tests;

/// <summary>Sends real mouse and key events to the game's window, as the desktop would.</summary>
internal sealed class RealHands
{
    // An event takes a moment on its way through the window system.
    private const int Frames = 4;
    private const int MostFrames = 30;

    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    private readonly WindowHost host;
    private readonly string window;

    public RealHands(WindowHost host, string title)
    {
        this.host = host;
        host.Run(Frames);
        window = Send("search", "--name", title).Trim();
    }

    public void Click(SceneObject target) => Click(HeadlessInput.Find(target));

    public void Click(Vector2 pixel)
    {
        MoveTo(pixel);
        Send("mousedown", "1");

        // Until the game has seen it, and no longer: on a slow machine it would be something else.
        for (var i = 0; i < MostFrames && Input.Touches.IsEmpty; i++)
        {
            host.Run(1);
        }

        Lift();
    }

    /// <summary>Down and up again while no frame runs. What follows sees the next frames.</summary>
    public void ClickBetweenFrames(SceneObject target, int button = 1)
    {
        MoveTo(HeadlessInput.Find(target));
        Send("click", $"{button}");
    }

    public void Drag(SceneObject target, Vector2 way)
    {
        var start = HeadlessInput.Find(target);
        MoveTo(start);
        Press();
        for (var i = 1; i <= 5; i++)
        {
            MoveTo(start + (way * i / 5));
        }

        Lift();
    }

    /// <summary>Names as the X window system has them, joined by a plus sign: "ctrl+a".</summary>
    public void Strike(params string[] keys)
    {
        foreach (var key in keys)
        {
            Send("keydown", key);
            host.Run(Frames);
            Send("keyup", key);
            host.Run(Frames);
        }
    }

    public void Type(string text)
    {
        Send("type", "--delay", "30", text);
        host.Run(Frames);
    }

    public void TurnWheel(SceneObject over, int notchesDown)
    {
        MoveTo(HeadlessInput.Find(over));
        for (var i = 0; i < notchesDown; i++)
        {
            Send("click", "5");
            host.Run(Frames);
        }
    }

    private static string Send(params string[] arguments)
    {
        using var process = Process.Start(new ProcessStartInfo("xdotool", arguments) { RedirectStandardOutput = true })!;
        if (!process.WaitForExit(Patience))
        {
            process.Kill();
            throw new InvalidOperationException($"The window system doesn't answer to xdotool {string.Join(' ', arguments)}.");
        }

        return process.ExitCode == 0 ? process.StandardOutput.ReadToEnd() : throw new InvalidOperationException($"xdotool {string.Join(' ', arguments)} failed.");
    }

    public void MoveTo(Vector2 pixel)
    {
        Send("mousemove", "--window", window, $"{pixel.X:0}", $"{Screen.Height - pixel.Y:0}");
        host.Run(Frames);
    }

    /// <summary>1 is the left button, 3 the right one.</summary>
    public void Press(int button = 1)
    {
        Send("mousedown", $"{button}");
        host.Run(Frames);
    }

    public void Lift(int button = 1)
    {
        Send("mouseup", $"{button}");
        host.Run(Frames);
    }

    public void Resize(int width, int height)
    {
        Send("windowsize", window, $"{width}", $"{height}");
        host.Run(Frames);
    }
}
