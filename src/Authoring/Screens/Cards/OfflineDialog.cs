using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

internal static class OfflineDialog
{
    private static readonly RecordName<ProtoBuilding> Windmill = new("BuildingWindTurbine");

    public static ScreenContent Screen { get; } = new(nameof(OfflineDialog), Build, OfflineDialogController.Show);

    private static SceneObject Build()
    {
        var card = DialogCards.New<OfflineDialogViewModel>(800);
        card.Place().ShowsBuilding(Windmill);
        card.Centred(Theme.Title).Says("No connection");
        card.Centred(Theme.Body with { Color = Theme.Quiet }).Says("Your city goes on. Only this needs the network.");
        card.Answer(nameof(OfflineDialogViewModel.Close)).Says("Okay");
        return card.SceneObject;
    }
}
