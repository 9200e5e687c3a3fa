using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

internal static class PopulationInfoDialog
{
    public static ScreenContent Screen { get; } = new(nameof(PopulationInfoDialog), Build, PopulationInfoDialogController.Show);

    private static SceneObject Build()
    {
        var card = DialogCards.New<PopulationInfoDialogViewModel>(800);
        card.Place().ShowsBuilding(nameof(PopulationInfoDialogViewModel.FinestHome));
        AddName(card);
        card.Centred(Theme.Body with { Color = Theme.Quiet }).Says("The title of your city");
        card.Centred(Theme.Title).ShowsText("Dialogs", nameof(PopulationInfoDialogViewModel.CurrentCityTitleLocKey));
        var people = card.Group("People").AsColumn(16, new Edges(32, 28));
        people.Inlay(24).TakesInput = false;
        var row = people.Row(20);
        row.Picture(Icons.Citizen, 72, Theme.Ink);
        row.Line("", Theme.Number).Shows(nameof(PopulationInfoDialogViewModel.Population), "{0:N0}");
        row.Line("", Theme.Note).Says("people live here").Growing();
        people.ProgressBar(0, Theme.Good).Shows(nameof(PopulationInfoDialogViewModel.WayToNext));
        var next = people.Row(12);
        next.Picture(Icons.Gift, 44, Theme.Accent);
        next.Line("", Theme.Note).Says(
            "{num} more {people} for the title {rank}",
            new LocReplacement { ReplacementKey = "num", PropertyName = nameof(PopulationInfoDialogViewModel.MissingPeople), Type = ReplacementType.Number, StringFormat = "N0" },
            new LocReplacement { ReplacementKey = "people", PropertyName = nameof(PopulationInfoDialogViewModel.People), Type = ReplacementType.Token },
            new LocReplacement { ReplacementKey = "rank", PropertyName = nameof(PopulationInfoDialogViewModel.NextCityTitle) });
        next.ShownWhen(nameof(PopulationInfoDialogViewModel.HasNextPopulation));
        card.Centred(Theme.Body with { Color = Theme.Quiet }).Says("People come with every new home, and with every merge.");
        card.Answer(nameof(PopulationInfoDialogViewModel.Close)).Says("Got it");
        return card.SceneObject;
    }

    private static void AddName(CanvasRect card)
    {
        var row = card.Group("City").AsRow(16, default, Align.Center).ShownWhen(nameof(PopulationInfoDialogViewModel.HasCityName));
        row.SceneObject.Add<CityNameViewModel>();
        row.Line("", Theme.KeyValue).Shows(nameof(CityNameViewModel.CityName)).HasTags = false;
        row.RoundFace(CityIcons.Pencil, size: 64).Calls(nameof(CityNameViewModel.Change));
    }
}
