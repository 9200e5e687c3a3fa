namespace Spirefold.Engine;

/// <summary>Facts of the window, in its own pixels, with y growing upwards. Sizes are never 0, also while it is minimised.</summary>
public static class Screen
{
    private const int DefaultWidth = 1280;
    private const int DefaultHeight = 720;
    private const float DefaultDensity = 96;

    private static float viewScale = 1;

    /// <summary>Raised at the start of the frame in which the size or the density has changed.</summary>
    public static event Action? Resized;

    public static int Width { get; private set; } = DefaultWidth;

    public static int Height { get; private set; } = DefaultHeight;

    /// <summary>Dots per inch as the desktop scales its windows: 96 on a plain display, 192 on one with twice the sharpness.</summary>
    public static float Density { get; private set; } = DefaultDensity;

    public static bool IsPortrait => Height > Width;

    /// <summary>The part that nothing of the device covers.</summary>
    public static Rect SafeArea => new(0, 0, Width, Height);

    /// <summary>Size of the 3D view's picture over that of the window, at most 1. The canvas is always drawn at window pixels.</summary>
    public static float ViewScale
    {
        get => viewScale;
        set => viewScale = float.IsFinite(value) ? Math.Clamp(value, 0.1f, 1) : 1;
    }

    /// <summary>Frames per second to aim at; 0 leaves it to the display.</summary>
    public static int TargetFrameRate { get; set; } = 60;

    /// <summary>Whether frames wait for the display's own rhythm.</summary>
    public static bool VerticalSync { get; set; } = true;

    /// <summary>
    /// While a loading screen shows: frames follow each other without a pause, and only as many are drawn as its bar needs to move on.
    /// </summary>
    public static bool IsHurried { get; set; }

    /// <summary>Whether the game should fill the display, without a frame.</summary>
    public static bool IsFull { get; set; }

    /// <summary>Asks for a 3D view of about that many pixels. The window keeps its size.</summary>
    public static void SetResolution(int width, int height) =>
        ViewScale = Math.Max(width, height) / (float)Math.Max(Width, Height);

    /// <summary>A side of 0, as a minimised window has, leaves the last size in place.</summary>
    internal static void Set(int width, int height, float density)
    {
        if (width <= 0 || height <= 0 || (width == Width && height == Height && density == Density))
        {
            return;
        }

        (Width, Height, Density) = (width, height, density > 0 ? density : DefaultDensity);
        Guard.Raise(Resized);
    }

    internal static void Restart()
    {
        (Width, Height, Density, ViewScale) = (DefaultWidth, DefaultHeight, DefaultDensity, 1);
        (TargetFrameRate, VerticalSync, IsHurried, IsFull) = (60, true, false, false);
    }
}
