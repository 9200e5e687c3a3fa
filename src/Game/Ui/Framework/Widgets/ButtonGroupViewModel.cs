using Spirefold.Engine;

namespace Spirefold;

/// <summary>Buttons with the same group are choices: one of them is selected.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class ButtonGroupViewModel : ViewModelBase, IPointerClickHandler
{
    private static readonly PerHost<Dictionary<string, Observable<string?>>> selectedButtons = new(static () => []);

    private Observable<string?>? selectedButton;

    [Authored] public string group = "";

    [Authored] public string id = "";

    [Authored] public bool defaultToSelected;

    public enum State
    {
        UNSELECTED = 0,
        SELECTED = 1,
    }

    public State GetState => selectedButton?.Value == id ? State.SELECTED : State.UNSELECTED;

    /// <summary>Selects a button of a group, also before there is one.</summary>
    public static void Force(string group, string id) => SelectedOf(group).Value = id;

    public void OnPointerClick(PointerEvent data) => selectedButton?.Value = id;

    protected override void OnStart()
    {
        Initialize(null, null);
        if (group.Length == 0)
        {
            NotifyAllPropertiesChanged();
            Destroy();
            return;
        }

        selectedButton = SelectedOf(group);
        selectedButton.Changed += OnSelected;
        if (defaultToSelected)
        {
            selectedButton.Value = id;
        }

        NotifyAllPropertiesChanged();
    }

    protected override void OnDestroy()
    {
        selectedButton?.Changed -= OnSelected;
        base.OnDestroy();
    }

    private static Observable<string?> SelectedOf(string group) =>
        selectedButtons.Value.TryGetValue(group, out var selected) ? selected : selectedButtons.Value[group] = new Observable<string?>();

    private void OnSelected(object? sender, EventArgs? args) => NotifyPropertyChanged(nameof(GetState));
}
