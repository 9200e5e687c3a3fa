using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>How far the board's camera may go, turn and zoom.</summary>
public sealed class GameboardCameraSettings : Component
{
    /// <summary>In buildings.</summary>
    public const int LargeCity = 120;

    // Tiles from the land to the middle of the view, over those from the camera.
    private const float FarthestOut = 0.2f;

    /// <summary>Corners of the ground that the camera may look at: world x and z.</summary>
    [Authored] public Vector2 Min;

    [Authored] public Vector2 Max;

    /// <summary>The middle of each tile of land.</summary>
    [Authored] public Vector2[] Land = [];

    /// <summary>On a screen that is wider than high, the two fields of view count across it.</summary>
    [Authored] public bool ShouldScaleAspectRaito = true;

    /// <summary>Degrees, at the ends of the curve.</summary>
    [Authored] public float minZoomFov;

    [Authored] public float maxZoomFov = 180;

    [Authored] public Curve fovCurve = Curve.Line(0, 0, 1, 1);

    /// <summary>Degrees downwards.</summary>
    [Authored] public float minPitch = 10;

    [Authored] public float maxPitch = 90;

    [Authored] public float pitchSpeed = 1;

    [Authored] public float maxYaw = 15;

    [Authored] public float minZoomDistance = 100;

    [Authored] public float maxZoomDistance = 100;

    [Authored] public Curve distanceCurve = Curve.Line(0, 0, 1, 1);

    [Authored] public float StartingZoom = 0.5f;

    /// <summary>So much further away a city begins that is a <see cref="LargeCity"/> or larger.</summary>
    [Authored] public float FartherWhenLarge;

    public float MinZoomFov => Vertical(minZoomFov);

    public float MaxZoomFov => Vertical(maxZoomFov);

    public static float AspectRatio => UIHelper.SafeArea() is { Width: > 0, Height: > 0 } area ? area.Width / area.Height : 1;

    public float GetPitch(float percent) => float.Lerp(maxPitch, minPitch, Math.Clamp(percent, 0, 1));

    public float GetPitchPercent(float pitch) => Ratio(maxPitch, minPitch, pitch);

    public float GetYaw(float percent) => float.Lerp(-maxYaw, maxYaw, (percent + 1) / 2);

    public float GetYawPercent(float yaw) => yaw < 0 ? -Ratio(0, maxYaw, -yaw) : Ratio(0, maxYaw, yaw);

    public Vector2 ClampFocusPoint(Vector2 newFocus) => Vector2.Clamp(newFocus, Vector2.Min(Min, Max), Vector2.Max(Min, Max));

    /// <summary>The nearest place to look at from so near without seeing nothing but water.</summary>
    public Vector2 KeepLandInView(Vector2 focus, float zoom)
    {
        var (way, reach) = (new Vector2(float.PositiveInfinity), GetDistance(zoom) * FarthestOut);
        foreach (var tile in Land)
        {
            way = (focus - tile).LengthSquared() < way.LengthSquared() ? focus - tile : way;
        }

        return Land.Length == 0 || way.Length() <= reach ? focus : focus - way + (Vector2.Normalize(way) * reach);
    }

    public float GetFOV(float pct) => float.Lerp(MinZoomFov, MaxZoomFov, fovCurve.Evaluate(pct));

    public float GetDistance(float pct) => float.Lerp(minZoomDistance, maxZoomDistance, distanceCurve.Evaluate(pct));

    private static float Ratio(float from, float to, float value) => from == to ? 0 : Math.Clamp((value - from) / (to - from), 0, 1);

    private float Vertical(float fov) => ShouldScaleAspectRaito && AspectRatio >= 1
        ? float.RadiansToDegrees(2 * MathF.Atan(MathF.Tan(float.DegreesToRadians(fov) / 2) / AspectRatio))
        : fov;
}
