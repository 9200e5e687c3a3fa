using Quarn.Content.QLocalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>What a building earns, with a cell for each currency.</summary>
public sealed class InspectRevenueViewModel : InspectRowViewModel
{
    private string? carId;
    private string[] itemIds = [];
    private float times;

    /// <summary>What each cell says.</summary>
    public IReadOnlyList<Amount> GetAmounts { get; private set; } = [];

    public string GetCarIcon { get; private set; } = "";

    public LocalizerToken GetCarName => CarName(carId, times);

    /// <summary>Icons without a number aren't shown.</summary>
    public void Initialize(
        string[] icons, float[] numbers, string[] itemIds, float times, string carIcon, string? carId, string infoLocKey, string headerKey, string tooltipKey)
    {
        (this.itemIds, this.times, GetCarIcon, this.carId) = (itemIds, times, carIcon, carId);
        GetAmounts = [.. icons.Zip(numbers, static (icon, number) => new Amount(icon, number))];
        Begin(infoLocKey, carId, headerKey, tooltipKey);
    }

    public void UpdateNumbers(float[] newNumbers, int? newTimes = null)
    {
        times = newTimes ?? times;
        GetAmounts = [.. GetAmounts.Zip(newNumbers, static (amount, number) => amount with { Number = number })];
        Refresh();
    }

    protected override void FillTooltip(SceneObject tooltip) =>
        tooltip.Get<InspectRevenueTooltipViewModel>()?.Initialize(itemIds, [.. GetAmounts.Select(static a => a.Number)], times);

    public sealed record Amount(string Icon, float Number);
}
