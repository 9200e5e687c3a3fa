using System.Collections;
using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Makes its rectangle give way while it is pressed, and spring back. Goes with whatever handles the click.</summary>
public sealed class PressEffect : Component, IPointerDownHandler, IPointerUpHandler
{
    private const float PressSeconds = 0.05f;
    private const float ReleaseSeconds = 0.22f;

    private Routine? motion;

    /// <summary>Size while pressed.</summary>
    [Authored]
    public float Scale { get; set; } = 0.94f;

    public void OnPointerDown(PointerEvent data) => Move(Scale, PressSeconds, 0);

    public void OnPointerUp(PointerEvent data) => Move(1, ReleaseSeconds, 1.8f);

    protected override void OnDisable() => Transform.LocalScale = Vector3.One;

    private void Move(float target, float seconds, float overshoot)
    {
        motion?.Stop();
        motion = StartRoutine(Steps(target, seconds, overshoot));
    }

    private IEnumerator Steps(float target, float seconds, float overshoot)
    {
        var from = Transform.LocalScale.X;
        for (var time = Clock.UnscaledDelta; time < seconds; time += Clock.UnscaledDelta)
        {
            // Runs past the end and back, the further the larger the overshoot.
            var left = (time / seconds) - 1;
            var way = 1 + ((overshoot + 1) * left * left * left) + (overshoot * left * left);
            Transform.LocalScale = new Vector3(from + ((target - from) * way));
            yield return null;
        }

        Transform.LocalScale = new Vector3(target);
    }
}
