using Spirefold.Engine;
using static Spirefold.ProjectCompleteDialogController;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>Every moment that is celebrated.</summary>
internal static class ProjectCompleteDialog
{
    public static ScreenContent Screen { get; } = new(
        nameof(ProjectCompleteDialog),
        Build,
        static () => ProjectCompleteDialogController.Show(AnnouncementType.BuildingDiscovered, "BuildingHomeBasic_6"),
        static () => ProjectCompleteDialogController.Show(Samples.Project),
        static () => ProjectCompleteDialogController.Show(AnnouncementType.CityPopulationMilestone),
        static () => ProjectCompleteDialogController.Show(AnnouncementType.CitizenDiscovered, Samples.Hero),
        static () => ProjectCompleteDialogController.Show(AnnouncementType.EPDiscovered, "EPGreen"));

    private static SceneObject Build()
    {
        var card = DialogCards.New<ProjectCompleteViewModel>(800);
        var picture = card.Crown(460);
        picture.Picture(Icons.Star, 250).At(Align.Center).Shows(nameof(ProjectCompleteViewModel.RewardIcon)).ShownWhen(nameof(ProjectCompleteViewModel.ShowsIcon));
        CanvasRect.New("Building", picture).Over().ShowsBuilding(nameof(ProjectCompleteViewModel.BuildingId));
        CanvasRect.New("Hero", picture).Over().ShowsHero(nameof(ProjectCompleteViewModel.CitizenId), nameof(ProjectCompleteViewModel.CitizenState));

        card.Centred(Theme.Title).Shows(nameof(ProjectCompleteViewModel.Headline));
        card.Centred(Theme.KeyValue).Shows(nameof(ProjectCompleteViewModel.DiscoveredName)).ShownWhen(nameof(ProjectCompleteViewModel.HasDiscoveredName));
        card.Centred(Theme.Body with { Color = Theme.Quiet }).Shows(nameof(ProjectCompleteViewModel.Story));
        card.Answer(nameof(ProjectCompleteViewModel.OnButtonPressed)).Words().Shows(nameof(ProjectCompleteViewModel.ButtonText));
        return card.SceneObject;
    }
}
