using Spirefold.Engine;

namespace Spirefold;

/// <summary>The HUD as a whole: which of its parts are there.</summary>
public sealed partial class UIRootViewModel : ViewModelBase
{
    private static readonly PerHost<UIRootViewModel?> Current = new(static () => null);

    /// <summary>Null until the interface is loaded.</summary>
    public static UIRootViewModel? Instance => Current.Value is { IsDestroyed: false } alive ? alive : null;

    /// <summary>Set by whoever has a city panel to go to.</summary>
    public Action? OnGoToCityPanel { get; set; }

    /// <summary>How many want the task assistant out of the way.</summary>
    public Observable<int> TaskAssistantHides { get; } = new();

    public void HideTaskAssistant() => TaskAssistantHides.Value++;

    public void ShowTaskAssistant() => TaskAssistantHides.Value--;

    public void ShowHUDPanel(string id) => HUDTween.Show(id);

    public void ShowCityPanel() => ShowHUDPanel("ProjectPanel");

    public void GoToCityPanel() => OnGoToCityPanel?.Invoke();

    protected override void OnAwake() => Current.Value = this;
}
