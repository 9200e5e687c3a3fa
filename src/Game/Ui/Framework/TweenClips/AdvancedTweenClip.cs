using Spirefold;
using Spirefold.Engine;

namespace AdvancedTweenToolkit;

/// <summary>An authored animation: tweens that play together or one after the other.</summary>
public sealed class AdvancedTweenClip : Component
{
    private readonly List<ActiveTween> active = [];
    private float m_previousClipRatio;
    private float m_currentClipRatio;
    private bool startsGroup;
    private QTween.Sequence? sequence;
    private QTween.Group? group;
    private int plays;

    /// <summary>The clip has played to its end, all its loops included.</summary>
    public Action? OnClipEnd { get; set; }

    [Authored]
    public string ID { get; set; } = "";

    [Authored]
    public bool PlayOnEnable { get; set; }

    /// <summary>Takes the whole object along.</summary>
    [Authored]
    public bool DestroyOnComplete { get; set; }

    /// <summary>Plays after the first; -1 for ever.</summary>
    [Authored]
    public int Loops { get; set; }

    [Authored]
    public List<AdvancedTween> Tweens { get; set; } = [];

    /// <summary>By the progress of the whole clip.</summary>
    [Authored]
    public List<AdvancedTweenEvent> TimeEvents { get; set; } = [];

    public bool IsPlaying => sequence is not null;

    /// <summary>Runs of tweens in this play.</summary>
    public int TotalTweensPlaying { get; private set; }

    /// <summary>Each run that has ended counts 1.</summary>
    public float ClipRatio
    {
        get => m_currentClipRatio;
        internal set
        {
            m_currentClipRatio = value;
            foreach (var timed in TimeEvents)
            {
                timed.InvokeEvent(m_previousClipRatio / TotalTweensPlaying, value / TotalTweensPlaying);
            }

            m_previousClipRatio = m_currentClipRatio;
        }
    }

    public void Play() => Play(false);

    /// <summary>Plays from the beginning; a loop goes on counting.</summary>
    public void Play(bool isLoop)
    {
        Stop();
        plays = isLoop ? plays : 0;
        sequence = QTween.CreateSequence(autoStart: false);
        sequence.SetOnEnd(OnClipComplete);
        for (var i = 0; i < Tweens.Count; i++)
        {
            if (i == active.Count)
            {
                active.Add(new ActiveTween(this, Tweens[i]));
            }

            startsGroup |= i == 0 || Tweens[i].PlayBehavior == AdvancedTween.PlayType.AfterPreviousTween;
            active[i].Init();
        }

        if (TotalTweensPlaying == 0)
        {
            sequence = null;
            return;
        }

        sequence.Start();
        ClipRatio = 0;
    }

    public void Stop()
    {
        (m_previousClipRatio, m_currentClipRatio, TotalTweensPlaying) = (0, 0, 0);
        sequence?.Reset();
        (sequence, group, startsGroup) = (null, null, false);
    }

    /// <summary>Puts targets back that return to their start. A hard reset also forgets what that was.</summary>
    public void ResetClip(bool isHardReset)
    {
        foreach (var tween in active)
        {
            tween.Reset();
            if (isHardReset)
            {
                tween.ClearInitialTweenValues();
            }
        }
    }

    /// <summary>The tweens that play together now; the next of them may begin anew.</summary>
    internal QTween.Group JoinGroup()
    {
        if (startsGroup)
        {
            (group, startsGroup) = (sequence!.AddGroup(), false);
        }

        TotalTweensPlaying++;
        return group!;
    }

    protected override void OnEnable()
    {
        if (PlayOnEnable)
        {
            Play(false);
        }
    }

    protected override void OnDisable()
    {
        ResetClip(false);
        Stop();
    }

    private void OnClipComplete(object? param)
    {
        plays++;
        ClipRatio = TotalTweensPlaying;
        if (Loops == -1 || Loops >= plays)
        {
            Play(true);
            return;
        }

        Stop();
        OnClipEnd?.Invoke();
        if (DestroyOnComplete)
        {
            SceneObject.Destroy();
        }
    }
}
