namespace Spirefold;

public sealed class InspectPaintCell : InspectPickerCell
{
    public BuildingColorPalette? Palette { get; private set; }

    public void Initialize(InspectCakeViewModel parent, BuildingColorPalette palette)
    {
        base.Initialize(parent, null);
        Palette = palette;
        if (palette.Colors.Length > 0 && palette == parent.SelectedPalette)
        {
            Select();
        }

        NotifyAllPropertiesChanged();
    }

    protected override void Tell() => Picker?.OnPaintSelect(this);
}
