using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

public sealed class NameChangeViewModel : ViewModelBase
{
    /// <summary>For a city that has no name yet.</summary>
    private static readonly TextName[] Suggestions = [.. Enumerable.Range(1, 8).Select(static i => new TextName("Dialogs", $"CityName{i}"))];

    private NameChangeDialogController? controller;

    [Authored] public TextField? InputField { get; set; }

    public bool IsInputValid => !NameText.IsBlank(InputField?.Text);

    public void Initialize(NameChangeDialogController controller)
    {
        this.controller = controller;
        Initialize(null, null);

        if (CityNameViewModel.HasName)
        {
            // Often it is only a letter that is wrong.
            InputField?.Text = LocalPlayerInfo.Instance.Blob.PlayerName.Value!;
        }
        else
        {
            InputField?.Suggest(GameHelper.T(Suggestions[SharedRandom.Int(0, Suggestions.Length)]));
        }

        NotifyAllPropertiesChanged();
    }

    public void OnInputChanged() => NotifyPropertyChanged(nameof(IsInputValid));

    public void OnSubmit()
    {
        if (InputField is not { } field)
        {
            return;
        }

        if (!IsInputValid)
        {
            field.BeginEditing();
            return;
        }

        PlayerPrefsManager.Preferences.SetString(NameChangeDialogController.kNameChangePlayerPrefKey, field.Text.Trim());
        PlayerPrefsManager.Preferences.Save();
        field.Text = "";
        controller?.Close();
    }

    public void CloseDialog() => controller?.OnBackButton();

    /// <summary>Who can't leave without a name can type it at any time: no key and no tap beside the field ends that.</summary>
    protected override void OnLateUpdate()
    {
        if (InputField is { IsEditing: false } field && controller is NameSetDialogController && ToDoList.Controller == controller && Input.Touches.Length == 0)
        {
            field.BeginEditing();
        }
    }

    /// <summary>The player can type at once.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        StartRoutine(BeginTyping());
    }

    private IEnumerator BeginTyping()
    {
        yield return null;
        InputField?.BeginEditing();
    }
}
