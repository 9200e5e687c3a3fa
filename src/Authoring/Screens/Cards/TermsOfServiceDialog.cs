using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>The terms, with links to read them.</summary>
internal static class TermsOfServiceDialog
{
    public static ScreenContent Screen { get; } = new(nameof(TermsOfServiceDialog), Build, TermsOfServiceDialogController.Show);

    private static SceneObject Build()
    {
        var card = DialogCards.New<TermsOfServiceViewModel>(860);
        card.Crown(260).Picture(CityIcons.Pencil, 140, Theme.Accent).At(Align.Center);
        card.Centred(Theme.Title).Shows(nameof(TermsOfServiceViewModel.Title));
        var body = card.Centred(Theme.Body).Shows(nameof(TermsOfServiceViewModel.BodyText));
        body.TakesInput = true;
        body.SceneObject.Add<ClickableLinkHandler>();
        var spinner = card.Centred(Theme.Note).Says("One moment…");
        card.SceneObject.Get<TermsOfServiceViewModel>()!.Spinner = spinner.SceneObject;
        card.Answer(nameof(TermsOfServiceViewModel.OnTap_Accept)).Says("I agree");
        return card.SceneObject;
    }
}
