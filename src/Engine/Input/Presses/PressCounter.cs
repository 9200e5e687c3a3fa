using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>
/// Hears from the window system itself that a mouse button went down. The drawing library only tells whether it is down when a frame begins,
/// and misses a click that was over by then, as those of touch pads often are.
/// </summary>
internal abstract class PressCounter
{
    /// <summary>The one for this desktop; null where it can't be asked.</summary>
    public static PressCounter? Open()
    {
        try
        {
            return OperatingSystem.IsWindows() ? new WindowsPresses()
                : OperatingSystem.IsMacOS() ? new MacPresses()
                : X11Presses.Connect();
        }
        catch (Exception exception) when (exception is DllNotFoundException or EntryPointNotFoundException)
        {
            EngineConsole.Warning($"Very short clicks may be missed: {exception.Message}");
            return null;
        }
    }

    /// <summary>Whether the button went down since this was asked last, in whichever window.</summary>
    public abstract bool Take(MouseButton button);
}
