using Spirefold.Engine;

namespace Spirefold.Authoring.Board;

/// <summary>How buildings, and the pieces of building sites, come into view.</summary>
internal static class Accents
{
    /// <summary>Up from the ground, a little too high, and back.</summary>
    public static AccentData Bounce { get; } = new()
    {
        Name = "Bounce",
        AnimationCurves = [Grow("BounceSize", 0.5f, (0, 0.02f), (0.4f, 1.16f), (0.68f, 0.95f), (0.86f, 1.02f), (1, 1))],
    };

    /// <summary>Drops into its place.</summary>
    public static AccentData Drop { get; } = new()
    {
        Name = "Drop",
        AnimationCurves =
        [
            Grow("DropSize", 0.35f, (0, 0.6f), (0.6f, 1.04f), (1, 1)),
            new AccentAnimCurve
            {
                Name = "DropHeight",
                TransformAxis = AccentAnimCurve.TransformAndAxis.PositionY,
                Curve = Curve.Through((0, 0.45f), (0.6f, 0), (0.8f, 0.03f), (1, 0)),
                Duration = 0.35f,
            },
        ],
    };

    private static AccentAnimCurve Grow(string name, float seconds, params ReadOnlySpan<(float Time, float Value)> points) =>
        new() { Name = name, Curve = Curve.Through(points), Duration = seconds };
}
