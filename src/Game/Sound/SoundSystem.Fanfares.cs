using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

// Fanfares and spoken lines. The other groups step back for them, and come back shortly before they end.
public sealed partial class SoundSystem
{
    private const float FanfareFadeoutLength = 0.5f;
    private const float NoRestore = -1;

    private ProtoSound? fanfare;
    private float fanfareRestoreTime = NoRestore;
    private ProtoSound? voLine;
    private float voRestoreTime = NoRestore;

    private void PlayFanfare(ProtoSound sound, float fadeInTime, float pitchFactor)
    {
        var group = groups[ProtoSoundGroup.fanfare];
        if (sound.loop)
        {
            Log<SoundSystem>.Error("Fanfare cannot be configured to loop. Skipping Fanfare playback: {0}", sound.id);
        }
        else if (group.HasIdleSlot || sound.overrideExisting)
        {
            Ducking.FanfareStarted(sound);
            if (StartFanfare(group, sound, fadeInTime, pitchFactor) is { } restoreTime)
            {
                (fanfare, fanfareRestoreTime) = (sound, restoreTime);
            }
            else if (fanfare is null)
            {
                // Nothing is there whose end would bring the others back.
                Ducking.FanfareEnded(sound);
            }
        }
    }

    /// <summary>At most one is heard at a time: the other voice fades out meanwhile. Seconds until the others may come back; null when it can't play.</summary>
    private float? StartFanfare(SoundGroup group, ProtoSound sound, float fadeInTime, float pitchFactor)
    {
        var playing = group.GetPlayingSoundSlots();
        if (playing.Count == FanfareVoices)
        {
            Log<SoundSystem>.Error("Playing fanfare error , no slots available");
            return null;
        }

        playing.ForEach(slot => group.StopSoundInSlot(slot, FanfareFadeoutLength));
        return StartInFront(group, playing.Contains(0) ? 1 : 0, sound, fadeInTime, pitchFactor, "Fanfare playback failed");
    }

    private void PlayVO(ProtoSound sound, float fadeInTime)
    {
        var group = groups[ProtoSoundGroup.vo];
        if (sound.loop)
        {
            Log<SoundSystem>.Error("VO cannot be configured to loop. Skipping VO playback: {0}", sound.id);
            return;
        }

        if (!group.HasIdleSlot)
        {
            if (!sound.overrideExisting)
            {
                return;
            }

            group.StopSoundInSlot(0);
        }

        Ducking.VOStarted(sound);
        if (StartInFront(group, 0, sound, fadeInTime, 1, "VO playback failed") is { } restoreTime)
        {
            (voLine, voRestoreTime) = (sound, restoreTime);
        }
        else
        {
            // The line before it, if there was one, has just been stopped.
            (voLine, voRestoreTime) = (null, NoRestore);
            Ducking.VOEnded(sound);
        }
    }

    private float? StartInFront(SoundGroup group, int slot, ProtoSound sound, float fadeInTime, float pitchFactor, string failure)
    {
        group.SetSlot(slot, sound);
        if (group.PlaySoundSlot(slot, null, fadeInTime, null, pitchFactor) is not { } source)
        {
            Log<SoundSystem>.Error(failure);
            return null;
        }

        if (GetMixerForData(sound) is not { } mixer)
        {
            Log<SoundSystem>.Warn("Bad Mixer for : {0}", sound.id);
            return null;
        }

        source.Group = mixer;
        var pitch = MathF.Abs(source.Pitch);
        return pitch > float.Epsilon ? Math.Max((source.Clip!.Length / pitch) - sound.restoreoffset, float.Epsilon) : float.Epsilon;
    }

    private void CountDownRestores(float seconds)
    {
        if (fanfare is not null && (fanfareRestoreTime -= seconds) <= 0)
        {
            EndFanfare();
        }

        if (voLine is not null && (voRestoreTime -= seconds) <= 0)
        {
            EndVO();
        }
    }

    private void EndFanfare()
    {
        if (fanfare is { } ended)
        {
            (fanfare, fanfareRestoreTime) = (null, NoRestore);
            Ducking.FanfareEnded(ended);
        }
    }

    private void EndVO()
    {
        if (voLine is { } ended)
        {
            (voLine, voRestoreTime) = (null, NoRestore);
            Ducking.VOEnded(ended);
        }
    }
}
