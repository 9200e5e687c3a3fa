namespace AnimatedEffects;

/// <summary>Calls back once.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class AnimatedCallback(Action callback) : IAnimatedEffect
{
    private bool isStarted;

    public bool IsBlocking { get; set; }

    public bool PreventsUserInteraction => true;

    /// <summary>Stays in the chain until this is false.</summary>
    public bool NeedToWait { get; set; }

    public bool AffectsColumn(int column) => false;

    public IAnimatedEffect? Update()
    {
        FinishImmediately();
        return NeedToWait ? this : null;
    }

    public void FinishImmediately()
    {
        if (!isStarted)
        {
            isStarted = true;
            callback();
        }
    }
}
