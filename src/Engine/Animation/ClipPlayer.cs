namespace Spirefold.Engine;

/// <summary>Plays clips one at a time, on game time.</summary>
public sealed class ClipPlayer : Component
{
    private Pose? pose;
    private AnimationClip? current;
    private float time;

    [Authored]
    public AnimationClip[] Clips { get; set; } = [];

    /// <summary>Plays the first clip whenever it is enabled.</summary>
    [Authored]
    public bool PlaysWhenEnabled { get; set; }

    [Authored]
    public float Speed { get; set; } = 1;

    public bool IsPlaying { get; private set; }

    /// <summary>The clip that played last, or plays.</summary>
    public AnimationClip? Current => current;

    /// <summary>In seconds since the current clip began. A clip that does not loop stops at its end, and stays there until it is rewound.</summary>
    public float Time
    {
        get => time;
        set => time = value;
    }

    /// <summary>The same as shares of the clip's length.</summary>
    public float NormalizedTime
    {
        get => current is { Length: > 0 } ? time / current.Length : 0;
        set => time = value * (current?.Length ?? 0);
    }

    public AnimationClip? Find(string name) => Array.Find(Clips, c => c.Name == name);

    /// <summary>Plays a clip from the start, by default the first. False when there is none of that name.</summary>
    public bool Play(string? name = null)
    {
        var clip = name is null ? Clips.FirstOrDefault() : Find(name);
        if (clip is null)
        {
            return false;
        }

        (current, time, IsPlaying) = (clip, 0, true);
        return true;
    }

    /// <summary>Leaves everything as it is.</summary>
    public void Stop() => IsPlaying = false;

    public void Rewind() => time = 0;

    /// <summary>Poses the object as the clip has it at its present time, at once.</summary>
    public void Sample()
    {
        pose ??= new Pose(new PosePlan(Clips), SceneObject);
        pose.Show(current, current?.TimeAt(time) ?? 0);
    }

    protected override void OnEnable()
    {
        if (PlaysWhenEnabled && Play())
        {
            Sample();
        }
    }

    private protected override void OnAnimate()
    {
        if (!IsPlaying || current is null)
        {
            return;
        }

        var clip = current;
        var before = time;
        time += Clock.Delta * Speed;
        if (!clip.Loops && time >= clip.Length)
        {
            time = clip.Length;
            IsPlaying = false;
        }

        Sample();
        clip.SendEvents(before, IsPlaying ? time : float.BitIncrement(time), SceneObject);
    }
}
