using Spirefold.Engine;

namespace Spirefold;

/// <summary>Shows one kind of stored buildings.</summary>
public sealed class BuildingStorageTabViewModel : ViewModelBase
{
    private BuildingStoragePanelViewModel? panelViewModel;
    private TabState state = TabState.NotSelected;

    public enum TabState
    {
        Selected = 0,
        NotSelected = 1,
        Locked = 2,
    }

    [Authored] public StorageCategory category;

    public TabState State => state;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        Unfollow();
        panelViewModel = parent as BuildingStoragePanelViewModel;
        if (panelViewModel is not null)
        {
            panelViewModel.OnCategoryChange += OnCategoryChange;
        }

        NotifyAllPropertiesChanged();
    }

    public void OnClick() => panelViewModel?.SelectCategory(category);

    protected override void OnDestroy()
    {
        Unfollow();
        base.OnDestroy();
    }

    private void Unfollow()
    {
        if (panelViewModel is not null)
        {
            panelViewModel.OnCategoryChange -= OnCategoryChange;
        }
    }

    private void OnCategoryChange(object? sender, BuildingStoragePanelViewModel.CategoryChangeEvent change) =>
        SetProperty(ref state, change.Category == category ? TabState.Selected : TabState.NotSelected, nameof(State));
}
