using Spirefold.Authoring.Screens.Cards;
using Spirefold.Engine;
using static Spirefold.ContestResultsViewModel;

namespace Spirefold.Authoring.Screens.Social;

/// <summary>Who won, and where the player came in. The winner sees his tower.</summary>
internal static class ContestResultsDialog
{
    public static ScreenContent Screen { get; } = new(nameof(ContestResultsDialog), Build, static () => Samples.ShowContestResult(wins: true), static () => Samples.ShowContestResult(wins: false));

    private static SceneObject Build()
    {
        var card = DialogCards.New<ContestResultsViewModel>(1096);
        var result = card.SceneObject.Get<ContestResultsViewModel>()!;
        var stage = CanvasRect.New("Stage", card).Asking(1016, 600);
        result.Podium = ContestStage.AddTo(stage, -160);
        CanvasRect.New("Prize", stage).Sized(260, 430).At(Align.BottomRight, 30, 60).ShowsBuilding(nameof(ContestResultsViewModel.PrizeBuilding));
        card.Centred(Theme.Title).ShowsText("Dialogs", nameof(ContestResultsViewModel.GetRankLocKey));
        card.Centred(Theme.Body).Says("You won the contest, and this tower.").ShownWhen(nameof(ContestResultsViewModel.GetMode), Mode.PRIZE);
        card.Centred(Theme.Body).Says("Place {rank} of {count}. The next contest has begun!", Number("rank", nameof(ContestResultsViewModel.GetRank)), Number("count", nameof(ContestResultsViewModel.CountPlayers)))
            .ShownWhen(nameof(ContestResultsViewModel.GetMode), Mode.NO_PRIZE);
        var answers = card.Answers();
        var place = answers.ButtonFace("…", ButtonLook.Main, Icons.Build).Says("Place the tower").Calls(nameof(ContestResultsViewModel.OnButtonPressed));
        place.ShownWhen(nameof(ContestResultsViewModel.GetMode), Mode.PRIZE).SceneObject.Name = "PlaceTower";
        answers.ButtonFace("…", ButtonLook.Main).Says("Okay").Calls(nameof(ContestResultsViewModel.OnButtonPressed)).ShownWhen(nameof(ContestResultsViewModel.GetMode), Mode.NO_PRIZE);
        return card.SceneObject;
    }

    private static LocReplacement Number(string key, string member) => new() { ReplacementKey = key, PropertyName = member };
}
