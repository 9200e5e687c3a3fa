namespace Spirefold;

public sealed class InspectInfoTooltipViewModel : TooltipViewModel
{
    public string GetIcon { get; private set; } = "";

    public void SetIcon(string icon)
    {
        GetIcon = icon;
        NotifyPropertyChanged(nameof(GetIcon));
    }
}
