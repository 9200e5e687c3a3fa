namespace Spirefold;

/// <summary>The player names the city, whatever it was called on this device before.</summary>
public sealed class ShowSetCityName : PushGameController<NameSetDialogController>
{
    protected override void Open()
    {
        PlayerPrefsManager.Preferences.DeleteKey(NameChangeDialogController.kNameChangePlayerPrefKey);
        NameSetDialogController.Show();
    }
}
