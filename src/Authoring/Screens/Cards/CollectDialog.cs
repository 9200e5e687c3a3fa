using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>What is about to be the player's: earned while away, won or bought. Collected, it flies to the counters.</summary>
internal static class CollectDialog
{
    private const float Width = 720;

    public static ScreenContent Row { get; } = new("CollectScore", BuildRow);

    public static ScreenContent Screen { get; } = new(nameof(CollectDialog), Build, static () =>
    {
        // The card thaws it when all has arrived.
        ModelRoot.Instance.GameboardModel.FreezeWallet();
        CollectGenericController.Show(new() { [Currencies.Coin] = 450, ["EPYellow"] = 8 });
    });

    private static SceneObject Build()
    {
        var card = DialogCards.New<CollectViewModel>(Width);
        card.Crown(260).Picture(CityIcons.Vault, 170).At(Align.Center);
        AddTitle(card, CollectViewModel.Mode.OFFLINE, "While you were away");
        AddTitle(card, CollectViewModel.Mode.MINIGAME, "You won");
        AddTitle(card, CollectViewModel.Mode.GENERIC, "Yours");
        var rows = card.Group("Rows").AsColumn(Theme.Gap, new Edges(40, 32), Align.Center);
        rows.Inlay(24).TakesInput = false;
        var viewModel = card.SceneObject.Get<CollectViewModel>()!;
        (viewModel.ScoreAnchor, viewModel.ScorePrefab) = (rows.SceneObject, Row.Template);
        card.Answer(nameof(CollectViewModel.OnCollect)).Says("Collect")
            .ShownWhen(nameof(CollectViewModel.GetState), CollectViewModel.State.READY);
        return card.SceneObject;
    }

    private static void AddTitle(CanvasRect card, CollectViewModel.Mode mode, string words) =>
        card.Centred(Theme.Title).Says(words).ShownWhen(nameof(CollectViewModel.GetMode), mode);

    private static SceneObject BuildRow()
    {
        var row = CanvasRect.New("Row").Fitted().AsRow(20, default, Align.Center);
        var score = row.SceneObject.Add<CollectScore>();
        var picture = row.Picture(null, 88).Shows(nameof(CollectScore.GetSprite));
        score.DooberAnchor = picture.SceneObject;
        row.Text("", Theme.Title).Shows(nameof(CollectScore.GetAmount), "{0:N0}").Wraps = false;
        return row.SceneObject;
    }
}
