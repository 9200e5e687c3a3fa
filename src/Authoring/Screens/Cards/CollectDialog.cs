using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>What is about to be the player's: earned while away, won or bought. Collected, it flies to the counters.</summary>
internal static class CollectDialog
{
    private const float Width = 800;

    private static readonly RecordName<ProtoBuilding> Bank = new("BuildingBank_1");

    public static ScreenContent Row { get; } = new("CollectScore", BuildRow);

    public static ScreenContent Cell { get; } = new("CollectPoints", BuildCell);

    /// <summary>What one of a game's currencies is for.</summary>
    public static ScreenContent Use { get; } = new("PointsUse", static () =>
    {
        var row = CanvasRect.New("Use").Fitted().AsRow(16);
        row.SceneObject.Add<PointsUse>();
        row.Row(0, Align.Center).Asking(72).Picture(null, 52).Shows(nameof(PointsUse.GetSprite));
        var topic = new LocReplacement { ReplacementKey = "topic", PropertyName = nameof(PointsUse.GetTopic) };
        var needed = new LocReplacement { ReplacementKey = "num", PropertyName = nameof(PointsUse.GetNeeded) };
        Add(PointsUse.Use.ANY).Says("Coins");
        Add(PointsUse.Use.PROJECTS).Says("{topic} needs {num}", topic, needed);
        Add(PointsUse.Use.COINS).Says("Become coins");
        Add(PointsUse.Use.PROJECTS_AND_COINS).Says("{topic} needs {num}. Others become coins", topic, needed);
        Add(PointsUse.Use.FULL).Says("{topic} is full. They become coins", topic);
        Add(PointsUse.Use.SEASON).Says("For a task of the season");
        return row.SceneObject;

        Label Add(PointsUse.Use use) => row.Text("", Theme.Note with { Color = Theme.Ink }).Growing().ShownWhen(nameof(PointsUse.GetUse), use);
    });

    public static ScreenContent Screen { get; } = new(nameof(CollectDialog), Build, static () =>
    {
        // The card thaws it when all has arrived.
        ModelRoot.Instance.GameboardModel.FreezeWallet();
        CollectGenericController.Show(new() { [Currencies.Coin] = 450, ["EPYellow"] = 8 });
    });

    private static SceneObject Build()
    {
        var card = DialogCards.New<CollectViewModel>(Width);
        var place = card.Place();
        AddBuilding(place, CollectViewModel.Mode.OFFLINE, Bank);
        CanvasRect.New("Arena", place).Over().ShowsBuilding(nameof(CollectViewModel.ArenaId)).ShownWhen(nameof(CollectViewModel.GetMode), CollectViewModel.Mode.MINIGAME);
        AddBuilding(place, CollectViewModel.Mode.GENERIC, Bank);
        var titles = card.Column(0).ShownWhen(nameof(CollectViewModel.GetState), CollectViewModel.State.READY);
        AddTitle(titles, CollectViewModel.Mode.OFFLINE, "While you were away");
        AddTitle(titles, CollectViewModel.Mode.MINIGAME, "You won");
        AddTitle(titles, CollectViewModel.Mode.GENERIC, "For your city");
        card.Centred(Theme.Title).Says("On its way to you").ShownWhen(nameof(CollectViewModel.GetState), CollectViewModel.State.COLLECTING);
        var sums = card.Group("Sums").AsColumn(Theme.Gap, new Edges(24, 28), Align.Center);
        var plate = sums.Inlay(24);
        (plate.Color, plate.TakesInput) = (Color.Rgb(0xFFF3D1), false);
        var (money, points) = (sums.Row(0, Align.Center), sums.Row(8, Align.Top));
        card.Centred(Theme.Note).Says("Your purse is full. Better buildings make it larger.").ShownWhen(nameof(CollectViewModel.IsPurseFull));
        card.Centred(Theme.Note).Says("Full projects take no more stars.").ShownWhen(nameof(CollectViewModel.IsProjectFull));
        var uses = card.Column(8);
        card.Centred(Theme.Note).Says("Finish the project first: what you won waits for you.").ShownWhen(nameof(CollectViewModel.ShouldWait));
        card.Centred(Theme.Note).Says("Or keep all stars for the next project.").ShownWhen(nameof(CollectViewModel.CanWait));
        var viewModel = card.SceneObject.Get<CollectViewModel>()!;
        (viewModel.ScoreAnchor, viewModel.ScorePrefab) = (money.SceneObject, Row.Template);
        (viewModel.PointAnchor, viewModel.PointPrefab) = (points.SceneObject, Cell.Template);
        (viewModel.UseAnchor, viewModel.UsePrefab) = (uses.SceneObject, Use.Template);
        var answers = card.Answers();
        answers.ButtonFace("…", ButtonLook.Soft).Says("Later").Calls(nameof(CollectViewModel.OnClose)).ShownWhen(nameof(CollectViewModel.CanWait));
        answers.ButtonFace("…", ButtonLook.Main).Says("Collect").Calls(nameof(CollectViewModel.OnCollect)).ShownWhen(nameof(CollectViewModel.ShouldWait), false);
        answers.ButtonFace("…", ButtonLook.Soft).Says("Collect").Calls(nameof(CollectViewModel.OnCollect)).ShownWhen(nameof(CollectViewModel.ShouldWait));
        answers.ButtonFace("…", ButtonLook.Main).Says("Later").Calls(nameof(CollectViewModel.OnClose)).ShownWhen(nameof(CollectViewModel.ShouldWait));
        return card.SceneObject;
    }

    private static void AddBuilding(CanvasRect place, CollectViewModel.Mode mode, RecordName<ProtoBuilding> id) =>
        CanvasRect.New(mode.ToString(), place).Over().ShowsBuilding(id).ShownWhen(nameof(CollectViewModel.GetMode), mode);

    private static void AddTitle(CanvasRect titles, CollectViewModel.Mode mode, string words) =>
        titles.Centred(Theme.Title).Says(words).ShownWhen(nameof(CollectViewModel.GetMode), mode);

    private static SceneObject BuildCell()
    {
        var cell = CanvasRect.New("Cell").Fitted().AsColumn(4, default, Align.Center).Asking(112);
        var score = cell.SceneObject.Add<CollectScore>();
        var picture = cell.Row(0, Align.Center).Picture(null, 72).Shows(nameof(CollectScore.GetSprite));
        score.DooberAnchor = picture.SceneObject;
        cell.Line("", Theme.Value, Align.Center).Shows(nameof(CollectScore.GetAmount), "{0:N0}").MinFontSize = Theme.Note.Size;
        cell.Line("", Theme.Note with { Color = Theme.Warning }, Align.Center).Says("Full").ShownWhen(nameof(CollectScore.IsFull));
        return cell.SceneObject;
    }

    private static SceneObject BuildRow()
    {
        var row = CanvasRect.New("Row").Fitted().AsRow(20, default, Align.Center);
        var score = row.SceneObject.Add<CollectScore>();
        var picture = row.Picture(null, 112).Shows(nameof(CollectScore.GetSprite));
        score.DooberAnchor = picture.SceneObject;
        row.Text("", Theme.Title with { Size = 68 }).Shows(nameof(CollectScore.GetAmount), "{0:N0}").Wraps = false;
        return row.SceneObject;
    }
}
