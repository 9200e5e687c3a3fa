namespace Spirefold;

/// <summary>Bars above and below the city, as in a film.</summary>
public sealed class ShowLetterbox : ProtoActionController
{
    private const string HudPart = "Letterbox";

    public override void Enter()
    {
        IsComplete = true;
        HUDTween.Show(HudPart);
        SeenOnce.Forget(SeenOnce.Letterbox);
        Controller.RegisterUndo(typeof(ShowLetterbox), static done =>
        {
            SeenOnce.Remember(SeenOnce.Letterbox);
            HUDTween.Hide(HudPart);
            done?.Invoke();
        });
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [];
}

public sealed class HideLetterbox : UndoAction<ShowLetterbox>;

/// <summary>What only the first lesson shows. The next start leaves it out, unless the lesson was left before its end.</summary>
internal static class SeenOnce
{
    public const string Letterbox = "DoneWithLetterbox";
    public const string BlackBackground = "DoneWithBlackBackground";

    public static void Forget(string key)
    {
        if (PlayerPrefsManager.Preferences.HasKey(key))
        {
            PlayerPrefsManager.Preferences.DeleteKey(key);
            PlayerPrefsManager.Preferences.Save();
        }
    }

    public static void Remember(string key)
    {
        PlayerPrefsManager.Preferences.SetString(key, "1");
        PlayerPrefsManager.Preferences.Save();
    }
}
