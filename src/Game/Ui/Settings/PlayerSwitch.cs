using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// What the player switches on the settings page. A new one needs a declaration here and a place in <see cref="All"/>: the page has a row for each, the
/// preferences keep it, and code reads <see cref="IsOn"/>.
/// </summary>
public sealed class PlayerSwitch
{
    private readonly Func<bool> read;
    private readonly Action<bool> turn;

    /// <summary>Off until the player turns it on.</summary>
    private PlayerSwitch(Icon icon, string words, string key, Action<bool>? effect = null)
        : this(
            icon,
            words,
            () => PlayerPrefsManager.GetBool(key) == true,
            on =>
            {
                PlayerPrefsManager.SetBool(key, on);
                effect?.Invoke(on);
            })
    {
    }

    private PlayerSwitch(Icon icon, string words, Func<bool> read, Action<bool> turn) => (Icon, Words, this.read, this.turn) = (icon, words, read, turn);

    public static PlayerSwitch Music { get; } =
        new(Icons.Music, "Music", static () => PlayerPrefsManager.MuteMusic != true, static on => ModelRoot.Instance.GameSounds.SetMusicMuted(!on, "SettingsDialog"));

    public static PlayerSwitch Sounds { get; } =
        new(Icons.Sound, "Sounds", static () => PlayerPrefsManager.MuteSFX != true, static on => ModelRoot.Instance.GameSounds.SetSFXMuted(!on, "SettingsDialog"));

    public static PlayerSwitch FullScreen { get; } = new(Icons.Display, "Full screen", "full_screen", static on => Screen.IsFull = on);

    /// <summary>In the order of the page.</summary>
    public static IReadOnlyList<PlayerSwitch> All { get; } = [Music, Sounds, FullScreen];

    public Icon Icon { get; }

    /// <summary>In English.</summary>
    public string Words { get; }

    public bool IsOn
    {
        get => read();
        set
        {
            // A row takes the state that it finds, which is no choice of the player's.
            if (value != IsOn)
            {
                turn(value);
            }
        }
    }
}
