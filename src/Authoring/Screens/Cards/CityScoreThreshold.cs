using Spirefold.Engine;
using static Spirefold.CityScoreThresholdViewModel;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>A city score that opens something, and with the same face a message with one button.</summary>
internal static class CityScoreThreshold
{
    public static ScreenContent Screen { get; } = new(
        nameof(CityScoreThreshold), Build, static () => CityScoreThresholdController.Show("Dialogs", "Announcement_CityScore", "Announcement_CityScore_Completion", ["Zone_Office_name", "Zone_Park_name"]));

    public static ScreenContent Message { get; } = new(
        "GenericForcedDialog",
        Build,
        static () => GenericForcedDialogController.Show(null, "ForcedDialog_SubdivisionReady_Title", "ForcedDialog_SubdivisionReady_Desc", "ShowMe", "icon_expansion_ready"));

    public static ScreenContent Line { get; } = new("CityScoreThresholdCell", BuildLine);

    private static SceneObject Build()
    {
        var card = DialogCards.New<CityScoreThresholdViewModel>(800);
        var picture = card.Crown(300);
        picture.Picture(Pictures.Cup, 180).At(Align.Center).ShownWhen(nameof(CityScoreThresholdViewModel.GetState), State.Features);
        picture.Picture(Icons.Star, 180).At(Align.Center).Shows(nameof(CityScoreThresholdViewModel.Icon)).ShownWhen(nameof(CityScoreThresholdViewModel.GetState), State.LandExpansion);
        card.Centred(Theme.Title).ShowsTextOf(nameof(CityScoreThresholdViewModel.LocPackage), nameof(CityScoreThresholdViewModel.Title));
        card.Centred(Theme.Body).ShowsTextOf(nameof(CityScoreThresholdViewModel.LocPackage), nameof(CityScoreThresholdViewModel.CityScore)).ShownWhen(nameof(CityScoreThresholdViewModel.GetState), State.Features);
        card.Centred(Theme.Body with { Color = Theme.Quiet }).ShowsText("Dialogs", nameof(CityScoreThresholdViewModel.Description)).ShownWhen(nameof(CityScoreThresholdViewModel.GetState), State.LandExpansion);
        card.Column(12).Lists(nameof(CityScoreThresholdViewModel.GetContents), Line);
        card.Answer(nameof(CityScoreThresholdViewModel.CloseDialog)).Words().ShowsText("Dialogs", nameof(CityScoreThresholdViewModel.Button));
        return card.SceneObject;
    }

    private static SceneObject BuildLine()
    {
        var line = CanvasRect.New("Line").Fitted().AsRow(20, new Edges(24, 16)).Asking(height: 88);
        line.SceneObject.Add<CityScoreThresholdCellViewModel>();
        line.Inlay(24).TakesInput = false;
        line.Picture(Icons.Check, 44, Theme.GoodText);
        line.Line("", Theme.Value).ShowsTextOf(nameof(CityScoreThresholdCellViewModel.LocPackage), nameof(CityScoreThresholdCellViewModel.LocKey));
        return line.SceneObject;
    }
}
