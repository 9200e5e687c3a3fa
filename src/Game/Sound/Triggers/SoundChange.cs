using Spirefold.Engine;

namespace Spirefold;

/// <summary>Changes what is heard, once: shortly after its object appears, when it goes, or when it ends.</summary>
public abstract class SoundChange : SoundTrigger
{
    // What appears together has begun its sounds by then.
    private const float LeastDelay = 0.1f;

    [Authored] public bool OnAppearing { get; set; } = true;

    [Authored] public bool OnDisabling { get; set; }

    [Authored] public bool OnDestroying { get; set; }

    /// <summary>Seconds.</summary>
    [Authored] public float Delay { get; set; }

    protected sealed override void OnEnable()
    {
        if (OnAppearing)
        {
            After(Delay + LeastDelay, Change);
        }
    }

    protected sealed override void OnHidden()
    {
        if (OnDisabling && !OnAppearing)
        {
            Change();
        }
    }

    protected sealed override void OnGone()
    {
        if (OnDestroying && !OnAppearing)
        {
            Change();
        }
    }

    protected abstract void Change();
}
