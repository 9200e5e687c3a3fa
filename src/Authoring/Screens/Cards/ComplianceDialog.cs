using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>Why an account can't play, and whom to ask.</summary>
internal static class ComplianceDialog
{
    public static ScreenContent Screen { get; } = new(nameof(ComplianceDialog), Build, static () => ComplianceDialogController.Show(ComplianceState.Suspend));

    private static SceneObject Build()
    {
        var card = DialogCards.New<ComplianceViewModel>(800);
        card.Crown(260).Picture(Icons.Lock, 140, Theme.Quiet).At(Align.Center);
        card.Centred(Theme.Title).ShowsText("Dialogs", nameof(ComplianceViewModel.TitleLocKey));
        card.Centred(Theme.Body with { Color = Theme.Quiet }).ShowsText("Dialogs", nameof(ComplianceViewModel.BodyLocKey));
        card.Centred(Theme.Note).Shows(nameof(ComplianceViewModel.Pid), "Player {0}");
        card.Answer(nameof(ComplianceViewModel.OnTap_CheckStatus)).Says("Ask about it").ShownWhen(nameof(ComplianceViewModel.HasPortal));
        return card.SceneObject;
    }
}
