using Spirefold.Engine;

namespace Spirefold;

/// <summary>Ends a sound.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class PlayStopSoundBehavior : MomentBehaviour
{
    public string SoundId = "";
    public float FadeOutTime;

    public override void OnDestroy() => Stop();

    protected override void Act(Animator animator) => Stop();

    private void Stop()
    {
        if (SoundId.Length > 0)
        {
            SoundSystem.RaiseAudio(SoundId, stopAudio: true, fadeTime: FadeOutTime);
        }
    }
}
