using Spirefold.Engine;

namespace Spirefold;

/// <summary>What each car brings to the building, and all of them together.</summary>
public sealed class InspectRevenueTooltipViewModel : InspectTooltipViewModel
{
    [Authored] public Transform[] VehicleAnchor { get; set; } = [];

    public float GetVehicleRate { get; private set; }

    public string GetDescriptionKey => "InspectRevenueTooltipTipDescription" + (IsFactory ? "Factory" : "");

    /// <summary>What each cell says.</summary>
    public IReadOnlyList<Earning> GetEarnings { get; private set; } = [];

    public void Initialize(string[] itemIds, float[] amounts, float times)
    {
        GetVehicleRate = times;
        GetEarnings = [.. itemIds.Zip(amounts, (item, amount) => new Earning(item, amount, times))];
        Array.ForEach(VehicleAnchor, static a => InspectRowViewModel.SpawnCar(a, Building?.CarType));
        NotifyAllPropertiesChanged();
    }

    public sealed record Earning(string CurrencyId, float Amount, float Times);
}
