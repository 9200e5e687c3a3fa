/*
 * Gives typed properties over one shared preference store. Setters pass their write to Change,
 * which runs it and then saves the store. On/off choices go through GetBool and SetBool, which
 * keep them as 1 or 0 and use the absence of the key as a third state.
 */
using System.Globalization;
using Quarn.Core.EngineUtil;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The player's own settings on this device. Every change is saved at once.</summary>
public static class PlayerPrefsManager
{
    /// <summary>Null, like every other switch here, as long as the player has never touched it.</summary>
    public static bool? MuteMusic
    {
        get => GetBool("mutemusic");
        set => SetBool("mutemusic", value);
    }

    public static bool? MuteSFX
    {
        get => GetBool("mutesfx");
        set => SetBool("mutesfx", value);
    }

    public static bool? GyroCamera
    {
        get => GetBool("gyrocam_enabled");
        set => SetBool("gyrocam_enabled", value);
    }

    public static bool? PreFilterChat
    {
        get => GetBool("filterChat");
        set => SetBool("filterChat", value);
    }

    public static bool? FTUEDisabled
    {
        get => GetBool("ftue_disabled");
        set => SetBool("ftue_disabled", value);
    }

    public static bool? HintsEnabled
    {
        get => GetBool("hints_enabled");
        set => SetBool("hints_enabled", value);
    }

    public static long NotifD1LaunchTime
    {
        get => Preferences.GetLong("notifD1LaunchTime");
        set => Change(() => Preferences.SetLong("notifD1LaunchTime", value));
    }

    public static long SoftPromptTimeLastViewed
    {
        get => Preferences.GetLong("softPromptLastViewed");
        set => Change(() => Preferences.SetLong("softPromptLastViewed", value));
    }

    public static int SoftPromptViews
    {
        get => Preferences.GetInt("softPromptTotalViews");
        set => Change(() => Preferences.SetInt("softPromptTotalViews", value));
    }

    public static string LocaleCode
    {
        get => Preferences.GetString("localeCode");
        set => Change(() => Preferences.SetString("localeCode", value));
    }

    public static string DebugLocaleCode
    {
        get => Preferences.GetString("DebugLocaleCode");
        set => Change(() => Preferences.SetString("DebugLocaleCode", value));
    }

    /// <summary>Zero when what is stored is no number.</summary>
    public static TimeSpan DebugTimeCheatOffset
    {
        get => new(long.TryParse(Preferences.GetString("DebugTimeCheatOffset"), CultureInfo.InvariantCulture, out var ticks) ? ticks : 0);
        // Kept as ticks of 100 nanoseconds, so an offset of one second is stored as 10000000.
        set => Change(() => Preferences.SetLong("DebugTimeCheatOffset", value.Ticks));
    }

    /// <summary>
    /// Writing here directly skips Change, so such a value waits until something calls Save, as
    /// with PlayerPrefsBoolSetting.
    /// </summary>
    public static EnginePreferences Preferences { get; } = new();

    /// <summary>
    /// The key is looked for first because the number alone could not tell a stored "off" from a
    /// choice never made.
    /// </summary>
    public static bool? GetBool(string key) => Preferences.HasKey(key) ? IntToBool(Preferences.GetInt(key)) : null;

    /// <summary>Null forgets the choice.</summary>
    public static void SetBool(string key, bool? value) => Change(() =>
    {
        if (value is { } chosen)
        {
            Preferences.SetInt(key, BoolToInt(chosen));
        }
        else
        {
            // Storing 0 instead would make GetBool answer false, not null.
            Preferences.DeleteKey(key);
        }
    });

    /// <summary>
    /// Any number but 0 counts as on, so a stored 2 reads as true although BoolToInt writes just 1
    /// or 0.
    /// </summary>
    public static bool IntToBool(int value) => value != 0;

    public static int BoolToInt(bool value) => value ? 1 : 0;

    /// <summary>
    /// The write must come before the save, or the new value would miss the disk until a later one.
    /// Nothing is caught here, so a failing save reaches the code that set the property, unlike in
    /// PlayerPrefsUtils.
    /// </summary>
    private static void Change(Action change)
    {
        change();
        Preferences.Save();
    }
}
