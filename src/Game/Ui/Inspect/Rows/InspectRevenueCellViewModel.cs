namespace Spirefold;

/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class InspectRevenueCellViewModel : ViewModelBase
{
    public string GetIcon => (Models?[0] as InspectRevenueViewModel.Amount)?.Icon ?? "";

    public float GetAmount => (Models?[0] as InspectRevenueViewModel.Amount)?.Number ?? 0;

    public bool GetRecalulating => false;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        NotifyAllPropertiesChanged();
    }
}
