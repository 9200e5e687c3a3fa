using Quarn.Content.QLocalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A number, and what each car of it brings.</summary>
public class InspectInfoViewModel : InspectRowViewModel
{
    private string? carId;
    private string[] itemIds = [];
    private float[] perCarNumbers = [];

    public string GetIcon { get; private set; } = "";

    public float GetNumber { get; private set; }

    /// <summary>Numbers are always there at once.</summary>
    public bool IsRecalculating => false;

    public LocalizerToken GetCarName => CarName(carId, GetNumber);

    public void Initialize(string icon, string? carId, float number, string[] itemIds, float[] perCarNumbers, string infoLocKey, string headerKey, string tooltipKey)
    {
        (GetIcon, this.carId, GetNumber, this.itemIds, this.perCarNumbers) = (icon, carId, number, itemIds, perCarNumbers);
        Begin(infoLocKey, carId, headerKey, tooltipKey);
    }

    public void UpdateNumber(int number) => UpdateRates(number, perCarNumbers);

    public void UpdateRates(int number, float[] newPerCarNumbers)
    {
        (GetNumber, perCarNumbers) = (number, newPerCarNumbers);
        Refresh();
    }

    protected override void FillTooltip(SceneObject tooltip)
    {
        tooltip.Get<InspectOutingsTooltipViewModel>()?.Initialize();
        tooltip.Get<InspectArrivalsTooltipViewModel>()?.Initialize(GetNumber);
        tooltip.Get<InspectRevenueTooltipViewModel>()?.Initialize(itemIds, perCarNumbers, GetNumber);
    }
}
