using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Leads one of several rewards that rise together to its own side, a little later than the one before. It goes when the reward is hidden.</summary>
public sealed class BlipBend : Component
{
    private float bend;
    private float duration;
    private float delay;
    private float time;
    private float extraHeight;
    private Vector3 position;
    private Action? callback;

    /// <param name="bendIdx">Odd ones go to the left, even ones to the right, and 0 straight up.</param>
    /// <param name="delayIdx">Its place in the order of starts.</param>
    /// <param name="max">How many there are.</param>
    /// <param name="maxBend">Tiles to the side at the end of the way, for the outermost.</param>
    /// <param name="maxDelay">Seconds by which the last one is late.</param>
    /// <param name="callback">When it starts.</param>
    public void SetBend(int bendIdx, int delayIdx, int max, float maxBend, float maxDelay, Action? callback)
    {
        this.callback = callback;
        delay = maxDelay / max * delayIdx;
        var stepsToEachSide = (max | 1) / 2;
        var step = stepsToEachSide == 0 ? 0 : maxBend / stepsToEachSide;
        bend = (bendIdx & 1) != 0 ? -step * ((bendIdx + 1) / 2) : step * (bendIdx / 2);
        position = Transform.Position;
        duration = 1;
        if (SceneObject.Get<SelfDestruct>() is { } end)
        {
            duration = end.Seconds;
            end.Seconds += delay;
        }

        if (SceneObject.Get<Animator>() is { } animator)
        {
            animator.Speed = duration / (duration + delay);
        }

        duration += delay;
    }

    /// <summary>Lifts the middle of its way.</summary>
    public void SetExtraHeight(float height) => extraHeight = height;

    protected override void OnDisable()
    {
        // The reward may be used again, for a way of its own.
        if (SceneObject.Get<SelfDestruct>() is { } end)
        {
            end.Seconds -= delay;
        }

        SceneObject.Get<Animator>()?.Speed = 1;
        Destroy();
    }

    protected override void OnUpdate()
    {
        time += Clock.Delta;
        var share = Math.Clamp(time / duration, 0, 1);
        var lift = Math.Clamp(share + 0.25f, 0, 1);
        var right = UIContext.Instance.CityCamera?.Transform.Right ?? Vector3.UnitX;
        Transform.Position = position + (right * (share * bend)) + new Vector3(0, extraHeight * lift * (1 - lift) * 4, 0);
        if (time > delay)
        {
            var start = callback;
            callback = null;
            start?.Invoke();
        }
    }
}
