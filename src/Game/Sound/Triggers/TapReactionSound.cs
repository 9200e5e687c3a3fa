using Spirefold.Engine;

namespace Spirefold;

/// <summary>Names another sound with each tap, one after the other or by chance.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class TapReactionSound : Component
{
    private static readonly PerHost<Action<string>?> playSound = new(static () => null);

    private int soundIndex;

    public static event Action<string>? OnPlaySound
    {
        add => playSound.Value += value;
        remove => playSound.Value -= value;
    }

    /// <summary>At least one.</summary>
    [Authored] public string[] SoundIDs { get; set; } = [];

    [Authored] public bool PlaySequential { get; set; } = true;

    public bool PlaySound()
    {
        soundIndex = PlaySequential ? soundIndex : SharedRandom.Int(0, SoundIDs.Length);
        playSound.Value?.Invoke(SoundIDs[soundIndex]);
        soundIndex = (soundIndex + 1) % SoundIDs.Length;
        return true;
    }
}
