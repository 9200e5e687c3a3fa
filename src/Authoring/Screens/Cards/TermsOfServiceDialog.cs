using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>The terms, with links to read them.</summary>
internal static class TermsOfServiceDialog
{
    private static readonly RecordName<ProtoBuilding> CityHall = new("BuildingCityHall");

    public static ScreenContent Screen { get; } = new(nameof(TermsOfServiceDialog), Build, TermsOfServiceDialogController.Show);

    private static SceneObject Build()
    {
        var card = DialogCards.New<TermsOfServiceViewModel>(860);
        card.Place().ShowsBuilding(CityHall);
        card.Centred(Theme.Title).Shows(nameof(TermsOfServiceViewModel.Title));
        var body = card.Centred(Theme.Body).Shows(nameof(TermsOfServiceViewModel.BodyText));
        body.TakesInput = true;
        body.SceneObject.Add<ClickableLinkHandler>();
        var spinner = card.Centred(Theme.Note).Says("One moment…");
        card.SceneObject.Get<TermsOfServiceViewModel>()!.Spinner = spinner.SceneObject;
        var answers = card.Answers();
        answers.ButtonFace("…", ButtonLook.Soft).Calls(nameof(TermsOfServiceViewModel.Leave)).Says("Leave the game");
        answers.ButtonFace("…", ButtonLook.Main).Calls(nameof(TermsOfServiceViewModel.OnTap_Accept)).Says("I agree");
        return card.SceneObject;
    }
}
