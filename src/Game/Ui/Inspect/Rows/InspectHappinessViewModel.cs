using Spirefold.Engine;

namespace Spirefold;

/// <summary>Whether people like to live there, and how many more of them that sends out.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class InspectHappinessViewModel : InspectRowViewModel
{
    private static readonly RecordName<ProtoPrefab> HappyTooltip = new("InspectHappinessTooltip");
    private static readonly RecordName<ProtoPrefab> BlightedTooltip = new("InspectBlightedTooltip");

    private bool blighted;

    public enum State
    {
        BLIGHTED_NO_EXTRA_CARS = 0,
        BLIGHTED_EXTRA_CARS = 1,
        NORMAL_NO_EXTRA_CARS = 2,
        NORMAL_EXTRA_CARS = 3,
    }

    public State GetState => (blighted, GetExtraCars > 0) switch
    {
        (true, false) => State.BLIGHTED_NO_EXTRA_CARS,
        (true, true) => State.BLIGHTED_EXTRA_CARS,
        (false, false) => State.NORMAL_NO_EXTRA_CARS,
        _ => State.NORMAL_EXTRA_CARS,
    };

    public int GetHappiness { get; private set; }

    public string GetCarIcon { get; private set; } = "";

    public int GetExtraCars { get; private set; }

    public void Initialize(bool blighted, int number, string carIcon, int extraCars, string headerKey, string tooltipKey)
    {
        (this.blighted, GetHappiness, GetCarIcon, GetExtraCars) = (blighted, number, carIcon, extraCars);
        Begin("", null, headerKey, tooltipKey, blighted ? BlightedTooltip : HappyTooltip);
    }

    protected override void FillTooltip(SceneObject tooltip) =>
        tooltip.Get<InspectHappinessTooltipViewModel>()?.SetHappinessData(GetHappiness, GetCarIcon, GetExtraCars);
}
