using Spirefold.Engine;
using static Spirefold.ProjectCompleteDialogController;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>Every moment that is celebrated.</summary>
internal static class ProjectCompleteDialog
{
    private const float ModelSize = 330;

    public static ScreenContent Screen { get; } = new(
        nameof(ProjectCompleteDialog),
        Build,
        static () => ProjectCompleteDialogController.Show(AnnouncementType.BuildingDiscovered, "BuildingHomeBasic_6"),
        static () => ProjectCompleteDialogController.Show(Samples.Project),
        static () => ProjectCompleteDialogController.ShowTitle(Samples.Payment),
        static () => ProjectCompleteDialogController.Show(AnnouncementType.CitizenDiscovered, Samples.Hero),
        static () => ProjectCompleteDialogController.Show(AnnouncementType.EPDiscovered, "EPGreen"));

    private static SceneObject Build()
    {
        var card = DialogCards.New<ProjectCompleteViewModel>(800);
        var view = card.SceneObject.Get<ProjectCompleteViewModel>()!;
        var picture = card.Crown(460);
        AddConfetti(picture);
        var reward = CanvasRect.New("Project", picture).Over().ShownWhen(nameof(ProjectCompleteViewModel.ShowsReward));
        view.ProjectIcon = RewardPicture.AddTo(reward, 400);
        ((CanvasRect)reward.Tag("").Shows(nameof(ProjectCompleteViewModel.GetNumRewardedItems), "\u00d7{0}").Transform.Parent!).At(Align.BottomRight, 40, 30)
            .ShownWhen(nameof(ProjectCompleteViewModel.ShowMultipleItems));
        view.CritterAnchor = CanvasRect.New("Animal", picture).Over(new Edges(60));
        picture.Picture(Icons.Star, 250).At(Align.Center).Shows(nameof(ProjectCompleteViewModel.RewardIcon)).ShownWhen(nameof(ProjectCompleteViewModel.ShowsIcon));
        CanvasRect.New("Building", picture).Sized(ModelSize, ModelSize).At(Align.Center).ShowsBuilding(nameof(ProjectCompleteViewModel.BuildingId)).Turning(ModelSize);
        CanvasRect.New("Hero", picture).Over().ShowsHero(nameof(ProjectCompleteViewModel.CitizenId), nameof(ProjectCompleteViewModel.CitizenState));

        card.Centred(Theme.Title).Shows(nameof(ProjectCompleteViewModel.Headline));
        card.Centred(Theme.KeyValue).Shows(nameof(ProjectCompleteViewModel.DiscoveredName)).ShownWhen(nameof(ProjectCompleteViewModel.HasDiscoveredName));
        card.Centred(Theme.KeyValue).Shows(nameof(ProjectCompleteViewModel.Payment)).ShownWhen(nameof(ProjectCompleteViewModel.HasPayment));
        card.Centred(Theme.Body with { Color = Theme.Quiet }).Shows(nameof(ProjectCompleteViewModel.Story));
        card.Answer(nameof(ProjectCompleteViewModel.OnButtonPressed)).Words().Shows(nameof(ProjectCompleteViewModel.ButtonText));
        return card.SceneObject;
    }

    // It bursts out from behind the picture when the card has arrived.
    private static void AddConfetti(CanvasRect picture)
    {
        var confetti = new SceneObject("Confetti", picture.SceneObject).Add<ParticleSystem>();
        (confetti.Loops, confetti.Duration, confetti.StartDelay, confetti.Rate) = (false, 0.3f, 0.15f, 400);
        (confetti.Shape, confetti.ShapeRadius) = (ParticleShape.Disc, 120);
        (confetti.StartSpeed, confetti.Drag, confetti.Gravity, confetti.StartLifetime) = (new(700, 1700), 0.9f, 900, new(1.2f, 2.4f));
        (confetti.StartSize, confetti.StartTurn, confetti.Spin) = (new(24, 52), new(0, 360), new(-400, 400));
        confetti.StartColors = Gradient.Of(Theme.Coin, Theme.Warning, Theme.Good, Theme.Gem, Theme.Accent);
        confetti.SceneObject.Add<ParticleRenderer>();
    }
}
