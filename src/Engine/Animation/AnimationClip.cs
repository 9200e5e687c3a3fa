namespace Spirefold.Engine;

/// <summary>Movements of an object and of what lies below it, as curves over seconds, with events on the way.</summary>
/// <example><code>
/// new AnimationClip("wave") { Loops = true }
///     .Animate("body/arm", AnimatedValue.Roll, Curve.Through((0, 100), (0.3f, 140), (0.6f, 100)))
///     .At(0.3f, "Cheer");
/// </code></example>
public sealed class AnimationClip : DataAsset
{
    [Authored] private readonly List<ClipTrack> tracks = [];
    [Authored] private readonly List<ClipEvent> events = [];
    [Authored] private float? setLength;
    private float? length;

    public AnimationClip()
    {
    }

    public AnimationClip(string name) => Name = name;

    [Authored]
    public bool Loops { get; set; }

    /// <summary>In seconds: up to the last key of its curves, unless it is set.</summary>
    public float Length
    {
        get => length ??= setLength ?? tracks.Select(t => t.Curve.Duration).Append(0).Max();
        set => length = setLength = value;
    }

    public IReadOnlyList<ClipTrack> Tracks => tracks;

    public AnimationClip Animate(string path, AnimatedValue value, Curve curve)
    {
        tracks.Add(new ClipTrack(path, value, curve));
        length = null;
        return this;
    }

    /// <summary>The same curve for all three scales.</summary>
    public AnimationClip Scale(string path, Curve curve) => Animate(path, AnimatedValue.ScaleX, curve)
        .Animate(path, AnimatedValue.ScaleY, curve)
        .Animate(path, AnimatedValue.ScaleZ, curve);

    /// <summary>Sends an event whenever the clip passes that time.</summary>
    public AnimationClip At(float time, string function, string text = "", int number = 0, float amount = 0)
    {
        events.Add(new ClipEvent(time, new AnimationEvent(function, text, number, amount)));
        return this;
    }

    /// <summary>Seconds within the clip after so many seconds of playing.</summary>
    internal float TimeAt(float seconds)
    {
        if (!Loops || Length <= 0)
        {
            return Math.Clamp(seconds, 0, Length);
        }

        var rest = seconds % Length;
        return rest < 0 ? rest + Length : rest;
    }

    /// <summary>Sends the events from one moment of playing up to, but not including, another.</summary>
    internal void SendEvents(float from, float to, SceneObject target)
    {
        if (events.Count == 0)
        {
            return;
        }

        var (step, rounds) = Loops && Length > 0 ? (Length, (int)(to / Length)) : (0, 0);
        for (var round = Loops && Length > 0 ? (int)(from / Length) : 0; round <= rounds; round++)
        {
            foreach (var moment in events)
            {
                var time = moment.Time + (round * step);
                if (time >= from && time < to)
                {
                    moment.Event.Send(target);
                }
            }
        }
    }
}
