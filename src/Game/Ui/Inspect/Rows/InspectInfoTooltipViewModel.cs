namespace Spirefold;

/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class InspectInfoTooltipViewModel : TooltipViewModel
{
    public string GetIcon { get; private set; } = "";

    public void SetIcon(string icon)
    {
        GetIcon = icon;
        NotifyPropertyChanged(nameof(GetIcon));
    }
}
