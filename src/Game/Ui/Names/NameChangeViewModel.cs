using Spirefold.Engine;

namespace Spirefold;

public sealed class NameChangeViewModel : ViewModelBase
{
    private NameChangeDialogController? controller;

    [Authored] public TextField? InputField { get; set; }

    public bool IsInputValid => !string.IsNullOrEmpty(InputField?.Text);

    public void Initialize(NameChangeDialogController controller)
    {
        this.controller = controller;
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    public void OnInputChanged() => NotifyPropertyChanged(nameof(IsInputValid));

    public void OnSubmit()
    {
        if (InputField is not { } field)
        {
            return;
        }

        var name = field.Text;
        field.Text = "";
        if (!string.IsNullOrWhiteSpace(name))
        {
            PlayerPrefsManager.Preferences.SetString(NameChangeDialogController.kNameChangePlayerPrefKey, name);
            PlayerPrefsManager.Preferences.Save();
            controller?.Close();
        }
    }

    public void CloseDialog() => controller?.OnBackButton();
}
