namespace AnimatedEffects;

/// <summary>A step of a chain. Whoever runs the chain asks it each frame what comes next.</summary>
public interface IAnimatedEffect
{
    bool IsBlocking { get; }

    bool PreventsUserInteraction { get; }

    bool AffectsColumn(int column);

    /// <summary>Moves on by a frame. Returns itself while it goes on, the step to go on with, or null at the end.</summary>
    IAnimatedEffect? Update();

    /// <summary>Comes to its end at once.</summary>
    void FinishImmediately();
}
