namespace Spirefold.Engine;

/// <summary>Everything that a set of clips can move, and the curves that each of them has for it. Shared by all who play them.</summary>
internal sealed class PosePlan
{
    /// <summary>One for each member of <see cref="AnimatedValue"/>.</summary>
    public const int ValuesPerTarget = (int)AnimatedValue.Fade + 1;

    private readonly Dictionary<AnimationClip, Curve?[]> curves = [];

    public PosePlan(IEnumerable<AnimationClip?> clips)
    {
        var known = clips.OfType<AnimationClip>().Distinct().ToArray();
        Paths = [.. known.SelectMany(c => c.Tracks).Select(t => t.Path).Distinct()];
        Slots = [.. known.SelectMany(c => c.Tracks).Select(SlotOf).Distinct().Order()];
        foreach (var clip in known)
        {
            var own = new Curve?[Slots.Length];
            foreach (var track in clip.Tracks)
            {
                own[Array.IndexOf(Slots, SlotOf(track))] = track.Curve;
            }

            curves[clip] = own;
        }
    }

    public string[] Paths { get; }

    /// <summary>Path number times <see cref="ValuesPerTarget"/>, plus the number of the value.</summary>
    public int[] Slots { get; }

    /// <summary>In the order of the slots; null where the clip leaves things at rest.</summary>
    public Curve?[]? CurvesOf(AnimationClip? clip) => clip is null ? null : curves.GetValueOrDefault(clip);

    public static float Rest(AnimatedValue value) => value is >= AnimatedValue.ScaleX and <= AnimatedValue.Alpha ? 1 : 0;

    private int SlotOf(ClipTrack track) => (Array.IndexOf(Paths, track.Path) * ValuesPerTarget) + (int)track.Value;
}
