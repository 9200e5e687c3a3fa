using Spirefold.Engine;

namespace Spirefold;

/// <summary>A switch for developers. It reaches the disk with the next save.</summary>
public sealed class PlayerPrefsBoolSetting(string key, string label, bool defaultValue)
{
    public string Label { get; } = label;

    public bool Value
    {
        get => Preferences.GetInt(key, PlayerPrefsManager.BoolToInt(defaultValue)) != 0;
        set => Preferences.Set(key, PlayerPrefsManager.BoolToInt(value));
    }
}
