using Spirefold.Engine;

namespace Spirefold;

/// <summary>What only the first lesson shows. The next start leaves it out, unless the lesson was left before its end.</summary>
internal static class SeenOnce
{
    public const string Letterbox = "DoneWithLetterbox";
    public const string BlackBackground = "DoneWithBlackBackground";

    public static void Forget(string key)
    {
        if (Preferences.Has(key))
        {
            Preferences.Delete(key);
            PlayerPrefsUtils.Save(nameof(SeenOnce));
        }
    }

    public static void Remember(string key)
    {
        if (!Preferences.Has(key))
        {
            Preferences.Set(key, "1");
            PlayerPrefsUtils.Save(nameof(SeenOnce));
        }
    }
}
