using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>A building that stands on land which is still closed.</summary>
internal static class LockedDialog
{
    public static ScreenContent Screen { get; } = new(nameof(LockedDialog), Build, static () => LockedBuildingDialogController.Show(Samples.HomeOnLockedLand));

    private static SceneObject Build()
    {
        var card = DialogCards.New<LockedBuildingDialogViewModel>(800);
        card.Place(400).ShowsBuilding(nameof(LockedBuildingDialogViewModel.BuildingId), nameof(LockedBuildingDialogViewModel.PaletteId));
        card.Centred(Theme.Title).Shows(nameof(LockedBuildingDialogViewModel.BuildingName));
        card.Centred(Theme.Body with { Color = Theme.Quiet }).Says("It stands on land that isn't yours yet.").ShownWhen(nameof(LockedBuildingDialogViewModel.NeedsCityScore));
        var score = card.Group("Score").AsRow(16, new Edges(24, 20), Align.Center);
        score.Inlay(24).TakesInput = false;
        score.Picture(Icons.Lock, 52, Theme.Quiet);
        score.Line("", Theme.Body).Says("Opens at a city score of");
        score.Line("", Theme.KeyValue).Shows(nameof(LockedBuildingDialogViewModel.CityScoreNeeded), "{0:N0}");
        score.ShownWhen(nameof(LockedBuildingDialogViewModel.NeedsCityScore));
        card.Centred(Theme.Body with { Color = Theme.Quiet }).Says("It stands on land that you can have now.").ShownWhen(nameof(LockedBuildingDialogViewModel.IsOffered));
        var answers = card.Answers();
        answers.ButtonFace("…", ButtonLook.Main).Calls(nameof(LockedBuildingDialogViewModel.CloseDialog)).Says("Got it").ShownWhen(nameof(LockedBuildingDialogViewModel.NeedsCityScore));
        answers.ButtonFace("…", ButtonLook.Soft).Calls(nameof(LockedBuildingDialogViewModel.CloseDialog)).Says("Not now").ShownWhen(nameof(LockedBuildingDialogViewModel.IsOffered));
        answers.ButtonFace("…", ButtonLook.Main).Calls(nameof(LockedBuildingDialogViewModel.GoToSign)).Says("Show me").ShownWhen(nameof(LockedBuildingDialogViewModel.IsOffered));
        return card.SceneObject;
    }
}
