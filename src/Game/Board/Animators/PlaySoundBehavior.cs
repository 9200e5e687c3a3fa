using Spirefold.Engine;

namespace Spirefold;

/// <summary>Plays a sound with a state: at its beginning, at its end, or at some point of each round of its clip.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class PlaySoundBehavior : StateBehaviour
{
    public string SoundId = "";
    public StateMoment When;

    /// <summary>Again in each round of a clip that loops.</summary>
    public bool PlayEveryLoop = true;

    /// <summary>Points of the clip are shares of it, 0..1, instead of seconds.</summary>
    public bool UseNormalizedTime;

    /// <summary>The point of the clip, for <see cref="StateMoment.AfterDelay"/>.</summary>
    public float PlayDelay;

    /// <summary>How near to its beginning or end a clip counts as being there.</summary>
    public float AnimationPositionTolerance = 0.001f;

    /// <summary>Comes from the animated object.</summary>
    public bool is3D;

    public float fadeInTime;
    public float fadeOutTime;

    /// <summary>The faster the state, the higher the sound.</summary>
    public bool matchAnimSpeed;

    private bool played;
    private bool isFirstLoop = true;

    private bool ShouldPlay => PlayEveryLoop || (isFirstLoop && !played);

    public override void OnStateEnter(Animator animator, AnimationStateInfo state, int layer)
    {
        isFirstLoop = PointOf(state) == 0;
        if (When == StateMoment.OnEnter && ShouldPlay)
        {
            PlaySound(animator, state.Speed);
        }
    }

    public override void OnStateUpdate(Animator animator, AnimationStateInfo state, int layer)
    {
        var point = PointOf(state);
        if (played)
        {
            if (!PlayEveryLoop || point >= AnimationPositionTolerance)
            {
                return;
            }

            played = false;
        }

        var isTime = When switch
        {
            StateMoment.OnEnter => PlayEveryLoop || isFirstLoop,
            StateMoment.AfterDelay => point > PlayDelay && ShouldPlay,
            StateMoment.OnExit => PlayEveryLoop && point > 1 - AnimationPositionTolerance,
            _ => false,
        };
        if (isTime)
        {
            PlaySound(animator, state.Speed);
        }
    }

    public override void OnStateExit(Animator animator, AnimationStateInfo state, int layer)
    {
        if (!played && When == StateMoment.OnExit && (PlayEveryLoop || isFirstLoop))
        {
            PlaySound(animator, state.Speed);
        }

        played = false;
    }

    public override void OnDestroy()
    {
        if (SoundId.Length > 0)
        {
            SoundSystem.RaiseAudio(SoundId, stopAudio: true, fadeTime: fadeOutTime);
        }
    }

    private float PointOf(AnimationStateInfo state)
    {
        var share = state.NormalizedTime - MathF.Truncate(state.NormalizedTime);
        return UseNormalizedTime ? share : share * state.Length;
    }

    private void PlaySound(Animator animator, float speed)
    {
        if (SoundId.Length > 0)
        {
            SoundSystem.RaiseAudio(
                SoundId, position: is3D ? animator.SceneObject : null, fadeTime: is3D ? fadeInTime : 0, freqMult: matchAnimSpeed ? speed : 1);
            played = true;
        }
    }
}
