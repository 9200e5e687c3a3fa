/*
 * Collects options through methods that change this same object and return it, so that calls can
 * be chained. No method takes a flag back, and the last SetPrefab wins.
 */
namespace Spirefold;

/// <summary>What a loading screen should look and sound like.</summary>
public sealed class TransitionArgs
{
    public string? Prefab { get; private set; }

    public bool IsMusicKept { get; private set; }

    public bool IsBlank { get; private set; }

    public bool IsPuzzle { get; private set; }

    public TransitionArgs SetPrefab(string name)
    {
        Prefab = name;
        return this;
    }

    public TransitionArgs KeepMusic()
    {
        IsMusicKept = true;
        return this;
    }

    public TransitionArgs UseBlackVersion()
    {
        IsBlank = true;
        return this;
    }

    public TransitionArgs UsePuzzleVersion()
    {
        IsPuzzle = true;
        return this;
    }
}
