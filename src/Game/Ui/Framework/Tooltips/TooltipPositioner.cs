using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Turns a bubble's tail to what it points at, and puts the bubble on the side where there is room: towards the middle of the screen.</summary>
public sealed class TooltipPositioner : Component
{
    private const float Diagonal = 1.4142135f;

    /// <summary>The parts of the tail.</summary>
    [Authored] public Transform[] Tip { get; set; } = [];

    /// <summary>Where the bubble sits, and how large the tail is, when that points straight up, down or aside.</summary>
    [Authored] public Transform Anchor90 { get; set; } = null!;

    /// <summary>The same when it points to a corner.</summary>
    [Authored] public Transform Anchor45 { get; set; } = null!;

    [Authored] public CanvasRect[] Bubble { get; set; } = [];

    /// <summary>Degrees between the tail's angle and the side of the bubble that it comes from.</summary>
    [Authored] public float AnchorAngleDelta { get; set; }

    /// <summary>Moves the middle, in screen heights.</summary>
    [Authored] public float Ybias { get; set; }

    public float TipAngle { get; private set; }

    protected override void OnLateUpdate()
    {
        if (UIContext.Instance.UICamera is not { } camera || camera == null)
        {
            return;
        }

        var place = camera.WorldToViewport(Transform.Position);
        TipAngle = -float.RadiansToDegrees(MathF.Atan2(Ybias + (place.Y - 0.5f), 0.5f - place.X));
        var phi = -float.DegreesToRadians(TipAngle + AnchorAngleDelta);

        // 0 along an axis, 1 half-way between two.
        var between = MathF.Pow((((phi / (-MathF.PI / 4)) + 5) % 2) - 1, 4);
        var share = Math.Clamp(between, 0, 1);
        foreach (var part in Tip)
        {
            part.EulerAngles = new Vector3(0, 0, TipAngle);
            part.LocalScale = Vector3.Lerp(Anchor90.LocalScale, Anchor45.LocalScale, share);
        }

        var pivot = PivotAt(phi);
        foreach (var rect in Bubble)
        {
            rect.Pivot = pivot;
            rect.Position = Vector3.Lerp(Anchor90.Position, Anchor45.Position, share);
        }
    }

    /// <summary>The point of the bubble's edge that the tail comes from.</summary>
    internal static Vector2 PivotAt(float phi)
    {
        var (sin, cos) = MathF.SinCos(phi);
        return Math.Abs(sin) <= cos ? new(0, 0.5f + (sin / Diagonal))
            : Math.Abs(cos) <= sin ? new(0.5f - (cos / Diagonal), 1)
            : Math.Abs(sin) <= -cos ? new(1, 0.5f + (sin / Diagonal))
            : new(0.5f - (cos / Diagonal), 0);
    }
}
