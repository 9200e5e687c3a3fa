namespace Spirefold.Engine;

/// <summary>The ear of the scene: sounds with a place are heard from its object.</summary>
public sealed class SoundListener : Component
{
    /// <summary>The one that was enabled last.</summary>
    public static SoundListener? Current { get; private set; }

    protected override void OnEnable() => Current = this;

    protected override void OnDisable()
    {
        if (ReferenceEquals(Current, this))
        {
            Current = null;
        }
    }
}
