using Spirefold.Engine;

namespace AnimatedEffects;

/// <summary>Lets another step begin later.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed class AnimatedDelay(IAnimatedEffect effectToDelay, float delay) : IAnimatedEffect
{
    private float delay = delay;

    public bool IsBlocking => true;

    public bool PreventsUserInteraction => effectToDelay.PreventsUserInteraction;

    public bool AffectsColumn(int column) => effectToDelay.AffectsColumn(column);

    public IAnimatedEffect? Update()
    {
        delay -= Clock.Delta;
        return delay > 0 ? this : effectToDelay;
    }

    public void FinishImmediately() => effectToDelay.FinishImmediately();
}
