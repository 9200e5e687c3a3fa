using Spirefold.Engine;

namespace Spirefold;

/// <summary>One of the choices of a picker. It is selected until another one is.</summary>
public abstract class InspectPickerCell : ViewModelBase
{
    private bool _selected;

    [Authored] public Color SelectedBorderColor { get; set; } = Color.White;

    [Authored] public Color UnselectedBorderColor { get; set; }

    public Color BorderColor => _selected ? SelectedBorderColor : UnselectedBorderColor;

    protected InspectCakeViewModel? Picker => Parent as InspectCakeViewModel;

    public void OnSelect()
    {
        if (!_selected)
        {
            Tell();
            Select();
        }
    }

    public void OnDeselect()
    {
        Picker?.Deselect -= OnDeselect;
        _selected = false;
        NotifyPropertyChanged(nameof(BorderColor));
    }

    /// <summary>Lets the picker know.</summary>
    protected abstract void Tell();

    protected void Select()
    {
        Picker?.Deselect += OnDeselect;
        _selected = true;
        NotifyPropertyChanged(nameof(BorderColor));
    }

    protected override void OnDestroy()
    {
        Picker?.Deselect -= OnDeselect;
        base.OnDestroy();
    }
}
