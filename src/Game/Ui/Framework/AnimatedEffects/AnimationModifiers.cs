namespace AnimatedEffects;

/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed record AnimationModifiers(float Delay = 0, bool BombedBlocksFallForward = false)
{
    public static AnimationModifiers CreateDelay(float delay) => new(delay);
}
