namespace Spirefold.Engine;

/// <summary>Volumes that groups can be brought to together, by their names. Groups that are not named go back to 1.</summary>
public sealed class MixerSnapshot(string name, params (string Group, float Volume)[] volumes)
{
    private readonly string name = name;
    private readonly (string Group, float Volume)[] volumes = volumes;

    public string Name => name;

    internal float VolumeOf(MixerGroup group)
    {
        var index = Array.FindIndex(volumes, v => v.Group == group.Name);
        return index < 0 ? 1 : volumes[index].Volume;
    }
}
