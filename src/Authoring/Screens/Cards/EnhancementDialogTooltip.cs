using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>What an advisor's points are for.</summary>
internal static class EnhancementDialogTooltip
{
    public static ScreenContent Screen { get; } = new(nameof(EnhancementDialogTooltip), Build, static () => EnhancementDialogTooltipController.Show(Samples.Schedule));

    private static SceneObject Build()
    {
        var card = DialogCards.New<EnhancementDialogTooltipViewModel>(680);
        card.Crown(220).Picture(Icons.Star, 140).At(Align.Center).Shows(nameof(EnhancementDialogTooltipViewModel.Icon));
        card.Centred(Theme.Body).ShowsText("Dialogs", nameof(EnhancementDialogTooltipViewModel.TextKey));
        card.Answer(nameof(EnhancementDialogTooltipViewModel.Close)).Says("I see");
        return card.SceneObject;
    }
}
