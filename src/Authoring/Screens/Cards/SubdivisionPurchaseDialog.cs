using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>A special parcel that the city may take.</summary>
internal static class SubdivisionPurchaseDialog
{
    public static ScreenContent Screen { get; } = new(
        nameof(SubdivisionPurchaseDialog), Build, static () => SubdivisionPurchaseDialogController.Show(Samples.SpecialParcel));

    private static SceneObject Build()
    {
        var card = DialogCards.New<SubdivisionPurchaseViewModel>(800);
        card.Crown(300).Picture(CityIcons.Land, 190).At(Align.Center);
        card.Centred(Theme.Title).ShowsText("Dialogs", nameof(SubdivisionPurchaseViewModel.TitleKey));
        card.Centred(Theme.Body with { Color = Theme.Quiet }).ShowsText("Dialogs", nameof(SubdivisionPurchaseViewModel.DescKey));
        var buttons = card.Group("Buttons").AsRow(Theme.Gap, new Edges(0, 0, 16, 8), Align.Center);
        buttons.ButtonFace("…", ButtonLook.Soft).Says("Not now").Calls(nameof(SubdivisionPurchaseViewModel.CloseDialog));
        buttons.ButtonFace("…", ButtonLook.Main).Says("Open the land").Calls(nameof(SubdivisionPurchaseViewModel.Confirm));
        return card.SceneObject;
    }
}
