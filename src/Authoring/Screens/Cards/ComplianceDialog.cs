using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>Why an account can't play, and whom to ask.</summary>
internal static class ComplianceDialog
{
    private static readonly RecordName<ProtoBuilding> PoliceStation = new("BuildingPoliceStation_1");

    public static ScreenContent Screen { get; } = new(nameof(ComplianceDialog), Build, static () => ComplianceDialogController.Show(ComplianceState.Suspend));

    private static SceneObject Build()
    {
        var card = DialogCards.New<ComplianceViewModel>(800);
        card.Place().ShowsBuilding(PoliceStation);
        card.Centred(Theme.Title).ShowsText("Dialogs", nameof(ComplianceViewModel.TitleLocKey));
        card.Centred(Theme.Body with { Color = Theme.Quiet }).ShowsText("Dialogs", nameof(ComplianceViewModel.BodyLocKey));
        var player = card.Group("Player").AsRow(Theme.Gap, new Edges(32, 24), Align.Center);
        player.Inlay(24).TakesInput = false;
        player.Line("", Theme.Body with { Color = Theme.Quiet }).Says("Your number");
        player.Line("", Theme.Value).Shows(nameof(ComplianceViewModel.Pid));
        var answers = card.Answers();
        answers.ButtonFace("…", ButtonLook.Soft).Calls(nameof(ComplianceViewModel.Leave)).Says("Leave the game");
        answers.ButtonFace("…", ButtonLook.Main).Calls(nameof(ComplianceViewModel.OnTap_CheckStatus)).Says("Ask about it").ShownWhen(nameof(ComplianceViewModel.HasPortal));
        return card.SceneObject;
    }
}
