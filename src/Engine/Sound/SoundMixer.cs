namespace Spirefold.Engine;

/// <summary>The groups that sounds are sent through, and the snapshots of their volumes.</summary>
public sealed class SoundMixer : EngineObject
{
    private static readonly List<SoundMixer> Changing = [];

    private double start;
    private float seconds;

    [Authored]
    public List<MixerGroup> Groups { get; private set; } = [];

    [Authored]
    public List<MixerSnapshot> Snapshots { get; private set; } = [];

    /// <summary>The first group whose path contains the text; null when none does.</summary>
    public MixerGroup? Find(string path) => Groups.Find(g => g.Path.Contains(path, StringComparison.Ordinal));

    /// <summary>Brings all groups to the volumes of a snapshot. False when there is none of that name.</summary>
    public bool ChangeTo(string snapshot, float seconds)
    {
        if (Snapshots.Find(s => s.Name == snapshot) is not { } target)
        {
            return false;
        }

        foreach (var group in Groups)
        {
            group.SetTarget(target.VolumeOf(group));
        }

        (start, this.seconds) = (Clock.Real, seconds);
        if (!Changing.Contains(this))
        {
            Changing.Add(this);
        }

        Advance();
        return true;
    }

    internal static void AdvanceAll() => Changing.RemoveAll(static m => m.Advance());

    internal static void Forget() => Changing.Clear();

    // True once the volumes are reached.
    private bool Advance()
    {
        var progress = seconds <= 0 ? 1 : Math.Min((float)((Clock.Real - start) / seconds), 1);
        foreach (var group in Groups)
        {
            group.Approach(progress);
        }

        return progress >= 1;
    }
}
