using Spirefold.Authoring.Screens.Cards;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Store;

/// <summary>What a reward is.</summary>
internal static class StorePanelEntryPreviewTooltip
{
    public static ScreenContent Screen { get; } = new(nameof(StorePanelEntryPreviewTooltip), Build);

    private static SceneObject Build()
    {
        var bubble = GenericTooltip.Bubble<StorePanelEntryPreviewTooltipViewModel>(420);
        bubble.Text("", Theme.Value).Shows(nameof(StorePanelEntryPreviewTooltipViewModel.Name));
        var about = bubble.Row(14).ShownWhen(nameof(StorePanelEntryPreviewTooltipViewModel.HasDetails));
        var rarity = about.Line("").Shows(nameof(StorePanelEntryPreviewTooltipViewModel.Rarity));
        rarity.SceneObject.Add<UIColorBinder>().BindProperty = nameof(StorePanelEntryPreviewTooltipViewModel.Color);
        about.Line("", Theme.Body with { Color = Theme.Quiet }).Shows(nameof(StorePanelEntryPreviewTooltipViewModel.Level));
        bubble.Line("", Theme.Body)
            .Says("City score +{score}", new LocReplacement { ReplacementKey = "score", PropertyName = nameof(StorePanelEntryPreviewTooltipViewModel.CityScore), Type = ReplacementType.Number, StringFormat = "N0" })
            .ShownWhen(nameof(StorePanelEntryPreviewTooltipViewModel.AddsCityScore));
        return bubble.Parent!.SceneObject;
    }
}
