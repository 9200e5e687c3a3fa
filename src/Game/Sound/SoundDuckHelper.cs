using System.Globalization;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Makes groups step back while a more important one plays. Each instigator asks for a factor of its own; a group goes towards the product of
/// all that stand, and back when they are taken away.
/// </summary>
public sealed class SoundDuckHelper(SoundSystem soundSystem)
{
    private const float DefaultRampTimeSeconds = 0.1f;

    private readonly Dictionary<ProtoSoundGroup, DuckInfo> ducked = [];

    /// <summary>All groups begin silent, until the player's choice is known.</summary>
    public void MuteAllSounds()
    {
        foreach (var group in Enum.GetValues<ProtoSoundGroup>())
        {
            soundSystem.SetGroupMute(group, true);
            ducked.Add(group, new DuckInfo());
        }
    }

    /// <summary>Once a frame.</summary>
    public void UpdateDucking()
    {
        foreach (var (group, info) in ducked)
        {
            if (info.TimeToTarget > 0)
            {
                Approach(soundSystem.GetSoundGroup(group)!, info);
            }
        }
    }

    /// <param name="factor">The lowest that an instigator asks for stands until it asks for <see cref="SoundSystem.MaxVolume"/>.</param>
    /// <param name="onDone">Runs when the volume is reached, unless something else changes the group before.</param>
    public void SetDuckInfo(ProtoSoundGroup target, ProtoSoundGroup instigator, float factor, float seconds, Action? onDone = null)
    {
        var info = ducked[target];
        if (factor == SoundSystem.MaxVolume)
        {
            info.Factors.Remove(instigator);
        }
        else
        {
            info.Factors[instigator] = Math.Min(factor, info.Factors.GetValueOrDefault(instigator, factor));
        }

        (info.OnDone, info.TimeToTarget, info.Time) = (onDone, seconds, 0);
    }

    /// <summary>Where the group will be when all has settled.</summary>
    public float GetDuckedVolumeForGroup(ProtoSoundGroup group) =>
        ducked[group] is { TimeToTarget: > 0 } info ? info.TargetVolume : Math.Min(soundSystem.GetGroupVolume(group), SoundSystem.MaxVolume);

    /// <param name="factor">A number as records write it; nothing happens without one.</param>
    public void DuckGroup(ProtoSoundGroup target, ProtoSoundGroup instigator, string? factor, float seconds, Action? onDone = null)
    {
        if (string.IsNullOrEmpty(factor))
        {
            return;
        }

        if (!float.TryParse(factor, NumberStyles.Float, CultureInfo.InvariantCulture, out var share))
        {
            Log<SoundDuckHelper>.Warn("Bad sound Duck Volume. Check ProtoData for ducking vol = {0}", factor);
            return;
        }

        // Of the full volume: what others ask for is a factor of its own.
        SetDuckInfo(target, instigator, Math.Min(share, SoundSystem.MaxVolume), seconds == 0 ? float.Epsilon : seconds, onDone);
    }

    public void DuckMusic(ProtoSoundGroup instigator, string? factor, float seconds, Action? onDone = null) =>
        DuckGroup(ProtoSoundGroup.music, instigator, factor, seconds, onDone);

    public void DuckFX(ProtoSoundGroup instigator, string? factor, float seconds, Action? onDone = null) =>
        DuckGroup(ProtoSoundGroup.fx, instigator, factor, seconds, onDone);

    public void DuckFanfare(ProtoSoundGroup instigator, string? factor, float seconds, Action? onDone = null) =>
        DuckGroup(ProtoSoundGroup.fanfare, instigator, factor, seconds, onDone);

    public void RestoreMusic(ProtoSoundGroup instigator, float seconds) => RestoreGroup(ProtoSoundGroup.music, instigator, seconds);

    public void RestoreFX(ProtoSoundGroup instigator, float seconds) => RestoreGroup(ProtoSoundGroup.fx, instigator, seconds);

    public void RestoreFanfare(ProtoSoundGroup instigator, float seconds) => RestoreGroup(ProtoSoundGroup.fanfare, instigator, seconds);

    /// <summary>The piece before it may have faded out.</summary>
    public void MusicStarted() => RestoreMusic(ProtoSoundGroup.music, 0);

    /// <summary>Spoken lines go on at full volume.</summary>
    public void FanfareStarted(ProtoSound sound)
    {
        RestoreFanfare(ProtoSoundGroup.fanfare, 0);
        DuckMusic(ProtoSoundGroup.fanfare, sound.MusicDuckingVolume, sound.TimeToDuckingVolume);
        DuckFX(ProtoSoundGroup.fanfare, sound.FXDuckingVolume, sound.TimeToDuckingVolume);
    }

    public void FanfareEnded(ProtoSound sound)
    {
        RestoreMusic(ProtoSoundGroup.fanfare, sound.restoretime);
        RestoreFX(ProtoSoundGroup.fanfare, float.Epsilon);
    }

    public void VOStarted(ProtoSound sound)
    {
        SetDuckInfo(ProtoSoundGroup.vo, ProtoSoundGroup.vo, SoundSystem.MaxVolume, float.Epsilon);
        DuckMusic(ProtoSoundGroup.vo, sound.MusicDuckingVolume, sound.TimeToDuckingVolume);
        DuckFanfare(ProtoSoundGroup.vo, sound.FanfareDuckingVolume, sound.TimeToDuckingVolume);
        DuckFX(ProtoSoundGroup.vo, sound.FXDuckingVolume, sound.TimeToDuckingVolume);
    }

    public void VOEnded(ProtoSound sound)
    {
        RestoreMusic(ProtoSoundGroup.vo, sound.restoretime);
        RestoreFanfare(ProtoSoundGroup.vo, sound.restoretime);
        RestoreFX(ProtoSoundGroup.vo, sound.restoretime);
    }

    /// <summary>To silence; the next piece lifts it again.</summary>
    public void FadeOutMusic(float seconds, Action onDone) =>
        SetDuckInfo(ProtoSoundGroup.music, ProtoSoundGroup.music, float.Epsilon, seconds, onDone);

    // Each frame begins where the last one ended, so it goes fast at first, and arrives exactly.
    private static void Approach(SoundGroup group, DuckInfo info)
    {
        info.Time += Clock.UnscaledDelta;
        group.SetVolume(float.Lerp(group.Volume, info.TargetVolume, Math.Clamp(info.Time / info.TimeToTarget, 0, 1)));
        if (info.Time > info.TimeToTarget)
        {
            (var onDone, info.OnDone, info.TimeToTarget, info.Time) = (info.OnDone, null, DuckInfo.Settled, 0);
            onDone?.Invoke();
        }
    }

    private void RestoreGroup(ProtoSoundGroup group, ProtoSoundGroup instigator, float seconds) =>
        SetDuckInfo(group, instigator, SoundSystem.MaxVolume, seconds == 0 ? DefaultRampTimeSeconds : seconds);

    private sealed class DuckInfo
    {
        public const float Settled = -1;

        public float TimeToTarget { get; set; } = Settled;

        /// <summary>Seconds since the way to the target began.</summary>
        public float Time { get; set; }

        /// <summary>By who asks for them.</summary>
        public Dictionary<ProtoSoundGroup, float> Factors { get; } = [];

        public Action? OnDone { get; set; }

        public float TargetVolume => Factors.Values.Aggregate(SoundSystem.MaxVolume, static (volume, factor) => volume * factor);
    }
}
