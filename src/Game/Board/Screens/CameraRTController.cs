using Spirefold.Engine;

namespace Spirefold;

/// <summary>Draws the city in fewer pixels than the window has, when the device is too slow for all of them. The interface stays sharp.</summary>
public sealed class CameraRTController : Component
{
    private const float MinScale = 0.1f;

    // Small steps in quick succession, since each needs a new picture to draw into.
    private const float Step = 0.025f;
    private const float StepSeconds = 0.2f;

    private double nextStep;

    private static readonly PerHost<Limits> Current = new(static () => new Limits());

    /// <summary>The size that is asked for, over that of the window.</summary>
    public static float ResolutionScale
    {
        get => Current.Value.Scale;
        set => Current.Value.Scale = value;
    }

    /// <summary>The least and the most pixels of the picture's shorter side; both must be set to count.</summary>
    public static int MinShortSide
    {
        get => Current.Value.MinShortSide;
        set => Current.Value.MinShortSide = value;
    }

    public static int MaxShortSide
    {
        get => Current.Value.MaxShortSide;
        set => Current.Value.MaxShortSide = value;
    }

    /// <summary>The size that came out of it.</summary>
    public static float ClampedResolutionScale
    {
        get
        {
            var (scale, shortSide) = (ResolutionScale, Math.Min(Screen.Width, Screen.Height));
            if (MinShortSide > 0 && MaxShortSide > 0)
            {
                var pixels = MathF.Ceiling(shortSide * scale);
                scale = pixels > MaxShortSide ? (float)MaxShortSide / shortSide : pixels < MinShortSide ? (float)MinShortSide / shortSide : scale;
            }

            return Math.Clamp(scale, MinScale, 1);
        }
    }

    /// <summary>Without the small steps by which the player never notices a change.</summary>
    public static void ShowNow() => Screen.ViewScale = ClampedResolutionScale;

    protected override void OnUpdate()
    {
        var way = ClampedResolutionScale - Screen.ViewScale;
        if (way != 0 && Clock.Real >= nextStep)
        {
            nextStep = Clock.Real + StepSeconds;
            Screen.ViewScale += Math.Clamp(way, -Step, Step);
        }
    }

    private sealed class Limits
    {
        public float Scale { get; set; } = 1;

        public int MinShortSide { get; set; }

        public int MaxShortSide { get; set; }
    }
}
