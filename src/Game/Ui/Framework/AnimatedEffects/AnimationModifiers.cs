namespace AnimatedEffects;

public sealed record AnimationModifiers(float Delay = 0, bool BombedBlocksFallForward = false)
{
    public static AnimationModifiers CreateDelay(float delay) => new(delay);
}
