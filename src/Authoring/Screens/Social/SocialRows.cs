using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Social;

/// <summary>Players in the lists of the friends' panel.</summary>
internal static class SocialRows
{
    public const float Height = 112;
    public const float GameHeight = 176;

    private static readonly Color Own = Color.Rgb(0xFFF0D2);

    /// <summary>Place, name and points, and the way to the player's city or game.</summary>
    public static ScreenContent Standing { get; } = new("ContestRow", static () =>
    {
        var row = New(Height, 20);
        CanvasRect.New("Own", row).Over().Fill(Own, 28).Require<LayoutSize>().IsOutside = true;
        row.Children[0].ShownWhen(nameof(ChatMessageViewModel.IsSelf));
        row.Line("", Theme.KeyValue, Align.Center).Shows(nameof(ChatMessageViewModel.GetRank)).Asking(44);
        row.Face(88);
        var words = row.Column(0, Align.Left).Growing();
        words.PlayerName(Theme.Body);
        words.Line("", Theme.Note).Says("Last time: {rank}", new LocReplacement { ReplacementKey = "rank", PropertyName = nameof(ChatMessageViewModel.FormerRank) })
            .ShownWhen(nameof(ChatMessageViewModel.HasMoved));
        row.Line("", Theme.Value).Shows(nameof(ChatMessageViewModel.GetRep), "{0:N0}");
        AddWays(row);
        return row.Calls(nameof(ChatMessageViewModel.VisitCity)).SceneObject;
    });

    /// <summary>Who has a game, what it is, and what it pays.</summary>
    public static ScreenContent Game { get; } = new("GameRow", static () =>
    {
        var row = New(GameHeight, 24);
        row.Face(136);
        var words = row.Column(2, Align.Left).Growing();
        words.PlayerName(Theme.KeyValue);
        words.Line("", Theme.Note).Shows(nameof(ChatMessageViewModel.GetMinigameBuilding));
        words.Line("", Theme.Body).Shows(nameof(ChatMessageViewModel.PrizeText));
        var wait = row.Row(12).ShownWhen(nameof(ChatMessageViewModel.MustWait));
        wait.Picture(Icons.Clock, 40, Theme.Quiet);
        wait.Line("", Theme.Value with { Color = Theme.Quiet }).Shows(nameof(ChatMessageViewModel.CooldownText));
        row.ButtonFace("…", ButtonLook.Good, CityIcons.Ball).WithItsBall().Says("Play").Calls(nameof(ChatMessageViewModel.PlayTeamGame)).ShownWhen(nameof(ChatMessageViewModel.CanPlay));
        return row.Calls(nameof(ChatMessageViewModel.Open)).SceneObject;
    });

    /// <summary>What somebody wrote. No tag in it counts.</summary>
    public static ScreenContent Message { get; } = new("ChatRow", static () =>
    {
        var row = New(-1, 20).AsRow(20, new Edges(24, 18, 16, 16), Align.TopLeft);
        row.Face(88);
        var words = row.Column(2, Align.Left).Growing();
        var head = words.Row(12);
        head.PlayerName(Theme.Value);
        head.Line("", Theme.Note).Shows(nameof(ChatMessageViewModel.Time));
        words.Text("", Theme.Body).Shows(nameof(ChatMessageViewModel.Message)).HasTags = false;
        row.RoundFace(CityIcons.Pencil, ButtonLook.Plain).Calls(nameof(ChatMessageViewModel.OnEditPressed)).ShownWhen(nameof(ChatMessageViewModel.IsSelf));
        return row.SceneObject;
    });

    /// <summary>One of those who won the last contest.</summary>
    public static ScreenContent Winner { get; } = new("ContestWinner", static () =>
    {
        var winner = CanvasRect.New("Winner").Fitted().AsRow(10);
        winner.SceneObject.Add<ChatMessageViewModel>();
        winner.Face(64);
        winner.PlayerName(Theme.Note with { Color = Theme.Ink });
        return winner.SceneObject;
    });

    private static CanvasRect New(float height, float gap)
    {
        var row = CanvasRect.New("Row").AsRow(gap, new Edges(24, 18, 0, 0)).Asking(height: height);
        row.SceneObject.Add<ChatMessageViewModel>();
        row.Require<LayoutSize>().FlexibleWidth = 1;
        row.Inlay(28);
        return row;
    }

    /// <summary>Football or basketball.</summary>
    private static CanvasRect WithItsBall(this CanvasRect button)
    {
        button.SceneObject.GetBelow<Image>(includeInactive: true)!.Shows(nameof(ChatMessageViewModel.GetMinigameIcon));
        return button;
    }

    // The player's own row keeps the room, so that all points stand in one column.
    private static void AddWays(CanvasRect row)
    {
        row.RoundFace(CityIcons.Ball, ButtonLook.Good).WithItsBall().Calls(nameof(ChatMessageViewModel.PlayTeamGame)).ShownWhen(nameof(ChatMessageViewModel.CanPlay));
        row.RoundFace(Icons.Right, ButtonLook.Plain).Calls(nameof(ChatMessageViewModel.VisitCity)).ShownWhen(nameof(ChatMessageViewModel.HasOnlyCity));
        row.Group("Room").Asking(80, 80).ShownWhen(nameof(ChatMessageViewModel.IsSelf));
    }
}
