using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>What an advisor's points are for.</summary>
internal static class EnhancementDialogTooltip
{
    private const float ExampleSize = 200;

    public static ScreenContent Screen { get; } = new(nameof(EnhancementDialogTooltip), Build, static () => EnhancementDialogTooltipController.Show(Samples.Schedule));

    private static SceneObject Build()
    {
        var card = DialogCards.New<EnhancementDialogTooltipViewModel>(760);
        card.Crown(220).Picture(Icons.Star, 140).At(Align.Center).Shows(nameof(EnhancementDialogTooltipViewModel.ProjectPointIcon));
        card.Centred(Theme.Body).ShowsText("Dialogs", nameof(EnhancementDialogTooltipViewModel.TooltipKey));
        var examples = card.Row(Theme.Gap, Align.Center).Asking(height: ExampleSize);
        AddExample(nameof(EnhancementDialogTooltipViewModel.Building1));
        AddExample(nameof(EnhancementDialogTooltipViewModel.Building2));
        AddExample(nameof(EnhancementDialogTooltipViewModel.Building3));
        card.Answer(nameof(EnhancementDialogTooltipViewModel.CloseDialog)).Says("I see");
        return card.SceneObject;

        void AddExample(string building) => CanvasRect.New("Example", examples).Sized(ExampleSize, ExampleSize).ShowsBuilding(building);
    }
}
