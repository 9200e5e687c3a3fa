using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

internal static class AdvisorScene
{
    public static ScreenContent Screen { get; } = new(nameof(AdvisorScene), Build, static () => AdvisorSceneController.Show(Samples.Quest, "hint"));

    private static SceneObject Build()
    {
        var card = DialogCards.New<AdvisorSceneViewModel>(800);
        card.Crown(300).Picture(Icons.Citizen, 250).At(Align.Center).Shows(nameof(AdvisorSceneViewModel.AdvisorImage));
        card.Centred(Theme.Body).ShowsText(
            "Dialogs", nameof(AdvisorSceneViewModel.Text), new LocReplacement { ReplacementKey = "time", PropertyName = nameof(AdvisorSceneViewModel.WaitForGame) });
        card.Answer(nameof(AdvisorSceneViewModel.OnButtonPressed)).Words().ShowsText("Dialogs", nameof(AdvisorSceneViewModel.ButtonText));
        return card.SceneObject;
    }
}
