using Spirefold.Authoring.Screens.Cards;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Inspect;

/// <summary>Whether people like to live in a home, with the cars that this sends out.</summary>
internal static class InspectTooltips
{
    public static ScreenContent Happy { get; } = new("InspectHappinessTooltip", Build);

    public static ScreenContent Blighted { get; } = new("InspectBlightedTooltip", Build);

    private static SceneObject Build() => GenericTooltip.Build<InspectHappinessTooltipViewModel>(static bubble =>
    {
        var cars = bubble.Row(12).ShownWhen(nameof(InspectHappinessTooltipViewModel.HasExtraCars));
        cars.Picture(null, 48).Shows(nameof(InspectHappinessTooltipViewModel.GetCarIcon));
        cars.Line("", Theme.Value).Shows(nameof(InspectHappinessTooltipViewModel.GetExtraCars), "+{0:N0}");
    });
}
