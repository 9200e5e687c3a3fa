namespace Spirefold;

/// <summary>How many people a home sends out, and how many of them thanks to its neighbours.</summary>
public sealed class InspectOutingsTooltipViewModel : InspectTooltipViewModel
{
    public float GetBaseCars => CityEconomy.Instance.GetTileModifierNoCombos(Coord.index, CityEconomy.CarVisit)?.Evaluate(0) ?? 0;

    public float GetExtraCars => (CityEconomy.Instance.GetTileModifier(Coord.index, CityEconomy.CarVisit)?.Evaluate(0) ?? 0) - GetBaseCars;

    public bool HasExtraCars => GetExtraCars > 0;

    public void Initialize() => NotifyAllPropertiesChanged();
}
