namespace Spirefold.Engine;

/// <summary>The movable parts of one animated object. It writes only what has changed, so that code may move what stands still.</summary>
internal sealed class Pose
{
    private readonly PosePlan plan;
    private readonly PoseTarget?[] targets;
    private readonly float[] shown;
    private readonly float[] from;
    private float fadeLength;
    private float faded;

    public Pose(PosePlan plan, SceneObject root)
    {
        this.plan = plan;
        targets = Array.ConvertAll(plan.Paths, path => (path.Length == 0 ? root : root.Find(path)) is { } found ? new PoseTarget(found) : null);
        shown = new float[plan.Paths.Length * PosePlan.ValuesPerTarget];

        // What no clip moves too: one that squeezes a side leaves the others as they are.
        for (var slot = 0; slot < shown.Length; slot++)
        {
            shown[slot] = PosePlan.Rest((AnimatedValue)(slot % PosePlan.ValuesPerTarget));
        }

        from = (float[])shown.Clone();
    }

    /// <summary>The next poses grow out of the present one.</summary>
    public void FadeOver(float seconds)
    {
        (fadeLength, faded) = (seconds, 0);
        shown.CopyTo(from, 0);
    }

    public void Advance(float seconds) => faded += seconds;

    public void Show(AnimationClip? clip, float time)
    {
        var curves = plan.CurvesOf(clip);
        var weight = faded < fadeLength ? faded / fadeLength : 1;
        var slots = plan.Slots;
        for (var i = 0; i < slots.Length; i++)
        {
            var slot = slots[i];
            var value = curves?[i] is { } curve ? curve.Evaluate(time) : PosePlan.Rest((AnimatedValue)(slot % PosePlan.ValuesPerTarget));
            value = weight < 1 ? from[slot] + ((value - from[slot]) * weight) : value;
            if (value != shown[slot])
            {
                shown[slot] = value;
                targets[slot / PosePlan.ValuesPerTarget]?.Note(slot % PosePlan.ValuesPerTarget);
            }
        }

        for (var i = 0; i < targets.Length; i++)
        {
            targets[i]?.Apply(shown.AsSpan(i * PosePlan.ValuesPerTarget, PosePlan.ValuesPerTarget));
        }
    }
}
