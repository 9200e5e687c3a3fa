/*
 * Reads up to three angles from the host and turns the target to them in a tween. Each bind
 * gathers all three axes into one vector, compares it with the last one aimed at, and restarts the
 * shared sequence only if they differ.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Turns an object to angles of the host, one axis or several.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class UIRotationBinder : UIBinderBase
{
    private QTween.Sequence? tweenSequence;
    private Vector3? targetValue;

    /// <summary>By default the binder's own object.</summary>
    [Authored] public Transform? Target { get; set; }

    [Authored]
    [BindableProperty]
    public string BindXRotation { get; set; } = "";

    [Authored]
    [BindableProperty]
    public string BindYRotation { get; set; } = "";

    [Authored]
    [BindableProperty]
    public string BindZRotation { get; set; } = "";

    [Authored] public QTween.Ease EaseType { get; set; } = QTween.Ease.EaseInOutQuad;

    [Authored] public float Duration { get; set; } = 0.25f;

    protected override bool Reads(string member) => member == BindXRotation || member == BindYRotation || member == BindZRotation;

    protected override void OnBind()
    {
        Target ??= Transform;
        var now = Target.LocalEulerAngles;
        var angles = new Vector3(AngleOf(BindXRotation, now.X), AngleOf(BindYRotation, now.Y), AngleOf(BindZRotation, now.Z));
        // Measured against the last aim, not the present angle, so that a repeated value doesn't
        // restart a running turn. The limit is on the squared distance: angles less than about
        // 0.03 apart count as equal.
        if (Vector3.DistanceSquared(angles, targetValue ?? now) < 0.001f)
        {
            return;
        }

        targetValue = angles;
        tweenSequence ??= QTween.CreateSequence();
        tweenSequence.Reset();
        tweenSequence.LocalRotateTo(Target.SceneObject, angles, Duration, EaseType);
    }

    /// <summary>
    /// An axis without a member, or with a value neither float nor int, keeps its present angle.
    /// </summary>
    private float AngleOf(string member, float now) => Invoke(HostViewModel, member) switch
    {
        float angle => angle,
        int angle => angle,
        _ => now,
    };
}
