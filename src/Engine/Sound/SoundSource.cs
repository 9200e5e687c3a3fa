using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Plays a clip at a time. It ends by the clip's length, whether or not anybody can hear it.</summary>
public sealed class SoundSource : Component
{
    private double position;
    private bool isNew;

    [Authored]
    public SoundClip? Clip { get; set; }

    [Authored]
    public bool Loops { get; set; }

    [Authored]
    public float Volume { get; set; } = 1;

    /// <summary>Speed, and height with it.</summary>
    [Authored]
    public float Pitch { get; set; } = 1;

    [Authored]
    public bool IsMuted { get; set; }

    /// <summary>0..255. When more sounds play than can be heard, those with the lowest numbers are.</summary>
    [Authored]
    public int Priority { get; set; } = 128;

    [Authored]
    public MixerGroup? Group { get; set; }

    /// <summary>0 is heard equally everywhere, 1 comes from where the object is.</summary>
    [Authored]
    public float SpatialBlend { get; set; }

    /// <summary>Up to here it is as loud as it gets.</summary>
    [Authored]
    public float MinDistance { get; set; } = 1;

    /// <summary>From here on it can't be heard. In between its volume falls evenly.</summary>
    [Authored]
    public float MaxDistance { get; set; } = 100;

    public bool IsPlaying { get; private set; }

    /// <summary>Seconds of the clip that have passed.</summary>
    public float Time
    {
        get => (float)position;
        set
        {
            position = Math.Clamp(value, 0, Clip?.Length ?? 0);
            Voice?.End();
            Voice = null;
        }
    }

    /// <summary>What makes it heard at the moment, if anything does.</summary>
    internal SoundVoice? Voice { get; set; }

    /// <summary>Volume at the left and the right ear.</summary>
    internal Vector2 Gain { get; private set; }

    /// <summary>Begins at the start of the clip. On an inactive object nothing happens.</summary>
    public void Play()
    {
        if (Clip == null || !IsActiveAndEnabled)
        {
            return;
        }

        Stop();
        IsPlaying = isNew = true;
        SoundOutput.Add(this);
    }

    public void Stop()
    {
        IsPlaying = false;
        Time = 0;
    }

    /// <summary>Moves on by that much real time.</summary>
    internal void Advance(float seconds)
    {
        if (Clip == null)
        {
            Stop();
            return;
        }

        // The frame in which it begins was over before it.
        position += isNew ? 0 : seconds * MathF.Abs(Pitch);
        isNew = false;
        if (position >= Clip.Length)
        {
            if (!Loops)
            {
                // The voice runs out by itself, to the last sample.
                (IsPlaying, position, Voice) = (false, 0, null);
                return;
            }

            position %= Math.Max(Clip.Length, 1e-3f);
        }

        Gain = IsMuted ? Vector2.Zero : Place() * Math.Clamp(Volume, 0, 1) * (Group?.FullVolume ?? 1);
    }

    protected override void OnDisable() => Stop();

    private Vector2 Place()
    {
        if (SpatialBlend <= 0)
        {
            return Vector2.One;
        }

        if (SoundListener.Current is not { } listener)
        {
            return Vector2.One * (1 - SpatialBlend);
        }

        var way = Transform.Position - listener.Transform.Position;
        var distance = way.Length();
        var near = 1 - Math.Clamp((distance - MinDistance) / Math.Max(MaxDistance - MinDistance, 1e-3f), 0, 1);
        var side = distance < 1e-3f ? 0 : Vector3.Dot(way / distance, listener.Transform.Right);
        // Right beside one ear, the other still hears a third.
        var ears = new Vector2(Math.Min(1 - (side * 0.67f), 1), Math.Min(1 + (side * 0.67f), 1));
        return Vector2.Lerp(Vector2.One, ears * near, SpatialBlend);
    }
}
