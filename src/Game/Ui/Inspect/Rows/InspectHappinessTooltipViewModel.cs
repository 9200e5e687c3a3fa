namespace Spirefold;

public sealed class InspectHappinessTooltipViewModel : TooltipViewModel
{
    public int GetHappiness { get; private set; }

    public string GetCarIcon { get; private set; } = "";

    public int GetExtraCars { get; private set; }

    public bool HasExtraCars => GetExtraCars > 0;

    public void SetHappinessData(int happiness, string carIcon, int extraCars)
    {
        (GetHappiness, GetCarIcon, GetExtraCars) = (happiness, carIcon, extraCars);
        NotifyAllPropertiesChanged();
    }
}
