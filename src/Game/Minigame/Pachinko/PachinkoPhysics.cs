using System.Globalization;
using System.Numerics;
using MinigamePhysics;

namespace Spirefold;

/// <summary>One simulation of a board, and how the swinging ball enters it.</summary>
public sealed class PachinkoPhysics(Vector3 dropPosition, float gravity, float startFrequency)
{
    /// <summary>Bounciness has this many steps above 0.</summary>
    public const int MaxSeed = 6;

    public const float UsualFrequency = 0.5f;

    private const int LongestSwing = 3_600;
    private const float SwingWidth = 180;
    private const float SlowestRelease = 25;
    private const float DegreesToRadians = 0.017453292f;

    public Simulation Sim { get; } = new() { gravity = new(0, -gravity, 0) };
    public Vector3 DropPosition { get; private set; } = dropPosition;

    /// <summary>From 0 to 1, how bouncy the pegs are.</summary>
    public float NormalizedSeed { get; private set; }

    /// <summary>Moves a release that is known to end badly.</summary>
    public Func<string, int, (string Angle, int Seed)>? Patch { get; init; }

    /// <summary>Places the ball: where it was, where it is, and the time between.</summary>
    public Action<Vector3, Vector3, float>? UpdateBall { get; init; }

    /// <summary>
    /// The moment of a release as it stands in the tables of bad drops: degrees with one decimal. Single precision falls just
    /// below some whole numbers: frame 63 gives 188.9. A swing that goes on for hours gives no others than its first hour.
    /// </summary>
    public static string GetAngle(float startTime, float startFrequency)
    {
        var frame = MathF.Floor(startTime % LongestSwing * 60);
        var tenths = MathF.Floor(frame / 60 * startFrequency * 3600);
        return (tenths / 10 % 360).ToString("0.0", CultureInfo.InvariantCulture);
    }

    /// <summary>Every angle that a release can have, in the order of the swing.</summary>
    public static IReadOnlyList<string> FindAngles(float startFrequency) =>
    [
        .. Enumerable.Range(0, LongestSwing * 60)
            .Select(frame => GetAngle((frame + 0.5f) / 60, startFrequency))
            .Distinct()
            .OrderBy(static angle => float.Parse(angle, CultureInfo.InvariantCulture)),
    ];

    /// <summary>The ball at that moment of its swing. What it does from there is its release.</summary>
    public void Starting(float startTime, int seed, float step) => Release(GetAngle(startTime, startFrequency), seed, step);

    public void Release(string angleText, int seed, float step)
    {
        (angleText, seed) = Patch?.Invoke(angleText, seed) ?? (angleText, seed);
        NormalizedSeed = seed / (float)MaxSeed;
        var angle = float.Parse(angleText, CultureInfo.InvariantCulture) * DegreesToRadians;
        var start = DropPosition with { X = GetX(angle) };
        do
        {
            angle += startFrequency * step;
            DropPosition = DropPosition with { X = GetX(angle) };
            UpdateBall?.Invoke(start, DropPosition, step);
            Sim.Update(step);
        }
        while (MathF.Abs(Sim.points[0].velocity.X) < SlowestRelease);
    }

    public void Update(float step) => Sim.Update(step);

    /// <summary>Rounded from double precision: the single one differs between systems.</summary>
    private static float GetX(float angle) => (float)Math.Sin(angle) * SwingWidth;
}
