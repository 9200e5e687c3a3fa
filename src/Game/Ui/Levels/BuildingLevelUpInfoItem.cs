using Spirefold.Engine;

namespace Spirefold;

/// <summary>A row of the level-up dialog: one thing that is different now.</summary>
public sealed class BuildingLevelUpInfoItem : ViewModelBase
{
    public enum InfoMode
    {
        CoinLimit = 0,
        VehicleCurrencyReturnRate = 1,
        VisitationCurrencyReturnRate = 2,
        VehicleCount = 3,
        CityScore = 4,
    }

    /// <summary>Which of the changes it shows.</summary>
    [Authored] public int ComparisonDataIndex { get; set; }

    public ComparisonData? StatData { get; private set; }

    public InfoMode GetMode => StatData?.Mode ?? default;

    public string? Title => StatData?.Title;

    public string? GetIcon => StatData?.Icon;

    public string? GetIcon2 => StatData?.Icon2;

    public float GetBeforeAmount => StatData?.BeforeAmount ?? 0;

    public float GetAfterAmount => StatData?.AfterAmount ?? 0;

    /// <summary>Without a change the row goes away.</summary>
    public void Initialize(ComparisonData? data)
    {
        StatData = data;
        SceneObject.Active = data is not null;
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    /// <param name="Mode">What changed.</param>
    /// <param name="Title">In the player's language.</param>
    /// <param name="Icon">What it is measured in.</param>
    /// <param name="Icon2">Who brings it, if anybody.</param>
    /// <param name="BeforeAmount">At the old level.</param>
    /// <param name="AfterAmount">At the new one.</param>
    public sealed record ComparisonData(InfoMode Mode, string Title, string? Icon, string? Icon2, float BeforeAmount, float AfterAmount);
}
