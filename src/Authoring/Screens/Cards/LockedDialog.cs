using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>A building that stands on land which is still closed.</summary>
internal static class LockedDialog
{
    public static ScreenContent Screen { get; } = new(nameof(LockedDialog), Build, static () => LockedBuildingDialogController.Show(Samples.TileOnLockedLand));

    private static SceneObject Build()
    {
        var card = DialogCards.New<LockedBuildingDialogViewModel>(720);
        card.Place(400).ShowsBuilding(nameof(LockedBuildingDialogViewModel.BuildingId), nameof(LockedBuildingDialogViewModel.PaletteId));
        card.Centred(Theme.Title).Shows(nameof(LockedBuildingDialogViewModel.BuildingName));
        card.Centred(Theme.Body with { Color = Theme.Quiet }).Says("It stands on land that isn't yours yet.").ShownWhen(nameof(LockedBuildingDialogViewModel.NeedsCityScore));
        var score = card.Group("Score").AsRow(16, new Edges(24, 20), Align.Center);
        score.Inlay(24).TakesInput = false;
        score.Picture(Icons.Lock, 52, Theme.Quiet);
        score.Line("", Theme.Body).Says("Opens at a city score of");
        score.Line("", Theme.KeyValue).Shows(nameof(LockedBuildingDialogViewModel.CityScoreNeeded), "{0:N0}");
        score.ShownWhen(nameof(LockedBuildingDialogViewModel.NeedsCityScore));
        card.Centred(Theme.Body with { Color = Theme.Quiet }).Says("Its land can be yours now. Tap the sign on it.").ShownWhen(nameof(LockedBuildingDialogViewModel.IsOffered));
        card.Answer(nameof(LockedBuildingDialogViewModel.CloseDialog)).Says("Got it");
        return card.SceneObject;
    }
}
