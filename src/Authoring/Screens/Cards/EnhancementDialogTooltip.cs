using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>What an advisor's points are for.</summary>
internal static class EnhancementDialogTooltip
{
    private const float ExampleSize = 200;

    public static ScreenContent Screen { get; } = new(nameof(EnhancementDialogTooltip), Build, static () => EnhancementDialogTooltipController.Show(Samples.Schedule));

    private static SceneObject Build()
    {
        var card = DialogCards.New<EnhancementDialogTooltipViewModel>(840);
        card.Crown(220).Picture(Icons.Star, 140).At(Align.Center).Shows(nameof(EnhancementDialogTooltipViewModel.ProjectPointIcon));
        card.Centred(Theme.Value).ShowsText("Dialogs", nameof(EnhancementDialogTooltipViewModel.TooltipKey));
        var examples = card.Row(Theme.Gap, Align.Center);
        AddExample(nameof(EnhancementDialogTooltipViewModel.Building1), nameof(EnhancementDialogTooltipViewModel.Name1));
        AddExample(nameof(EnhancementDialogTooltipViewModel.Building2), nameof(EnhancementDialogTooltipViewModel.Name2));
        AddExample(nameof(EnhancementDialogTooltipViewModel.Building3), nameof(EnhancementDialogTooltipViewModel.Name3));
        card.Centred(Theme.Note).Says("They wait in a bubble over the building that earned them: tap them there.");
        card.Answer(nameof(EnhancementDialogTooltipViewModel.CloseDialog)).Says("Got it");
        return card.SceneObject;

        void AddExample(string building, string name)
        {
            var example = examples.Group("Example").AsColumn(4, new Edges(8), Align.Center).Asking(ExampleSize + 24);
            example.Inlay(24).TakesInput = false;
            CanvasRect.New("Building", example).Sized(ExampleSize, ExampleSize).ShowsBuilding(building);
            example.Centred(Theme.Note).ShowsText("Building", name);
        }
    }
}
