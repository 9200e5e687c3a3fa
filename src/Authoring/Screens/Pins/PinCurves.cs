using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Pins;

/// <summary>How the signs on pins come and go, over seconds.</summary>
internal static class PinCurves
{
    /// <summary>Past its size, and back.</summary>
    public static Curve PopIn { get; } = Curve.Through((0, 0.6f), (0.12f, 1.18f), (0.22f, 1));

    /// <summary>In canvas units.</summary>
    public static Curve Rise { get; } = Curve.Ease(0, 0, 0.6f, 90);

    public static Curve Fade { get; } = new(new CurveKey(0, 1), new CurveKey(0.3f, 1), new CurveKey(0.6f, 0));
}
