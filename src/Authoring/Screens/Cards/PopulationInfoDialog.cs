using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

internal static class PopulationInfoDialog
{
    public static ScreenContent Screen { get; } = new(nameof(PopulationInfoDialog), Build, PopulationInfoDialogController.Show);

    private static SceneObject Build()
    {
        var card = DialogCards.New<PopulationInfoDialogViewModel>(800);
        card.Crown(300).Picture(CityIcons.House, 220).At(Align.Center).Shows(nameof(PopulationInfoDialogViewModel.CityIcon));
        card.Centred(Theme.Title).ShowsText("Dialogs", nameof(PopulationInfoDialogViewModel.CurrentCityTitleLocKey));
        var people = card.Group("People").AsColumn(16, new Edges(32, 28));
        people.Inlay(24).TakesInput = false;
        var row = people.Row(20);
        row.Picture(Icons.Citizen, 72, Theme.Ink);
        row.Line("", Theme.Number).Shows(nameof(PopulationInfoDialogViewModel.Population), "{0:N0}");
        row.Line("", Theme.Note).Says("people live here").Growing();
        row.Line("", Theme.Value with { Color = Theme.Quiet }).Shows(nameof(PopulationInfoDialogViewModel.NextPopulation)).ShownWhen(nameof(PopulationInfoDialogViewModel.HasNextPopulation));
        people.ProgressBar(0, Theme.Good).Shows(nameof(PopulationInfoDialogViewModel.FillPercent));
        card.Centred(Theme.Body with { Color = Theme.Quiet }).Says("Homes bring people. More people give the city a better name, and every name brings presents.");
        card.Answer(nameof(PopulationInfoDialogViewModel.Close)).Says("Lovely");
        return card.SceneObject;
    }
}
