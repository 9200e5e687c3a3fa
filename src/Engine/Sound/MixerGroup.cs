namespace Spirefold.Engine;

/// <summary>Sounds whose volume is set together, on top of the volumes of the groups around them.</summary>
public sealed class MixerGroup : EngineObject
{
    private float start;
    private float target;

    [Authored]
    public MixerGroup? Outer { get; init; }

    [Authored]
    public float Volume { get; set; } = 1;

    /// <summary>The names from the outermost group on: "Master/Music".</summary>
    public string Path => Outer is null ? Name : $"{Outer.Path}/{Name}";

    internal float FullVolume => Volume * (Outer?.FullVolume ?? 1);

    internal void SetTarget(float volume) => (start, target) = (Volume, volume);

    internal void Approach(float progress) => Volume = start + ((target - start) * progress);
}
