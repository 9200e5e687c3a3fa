using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Season;

/// <summary>What brings points, and what is to be known about it.</summary>
internal static class SeasonTasks
{
    public const float Height = 156;

    private const float BarWidth = 150;
    private const float BuildingSize = 180;
    private const float FarOutside = 10_000;

    public static ScreenContent RewardCell { get; } = new("TaskReward", BuildRewardCell);

    public static BattlePassTaskViewModel Add(CanvasRect grid)
    {
        var place = CanvasRect.New("Task", grid);
        var task = place.SceneObject.Add<BattlePassTaskViewModel>();
        var card = CanvasRect.New("Card", place).Over().AsRow(18, new Edges(22, 18, 0, 0));
        card.Fill(Theme.Inset, 32).TakesInput = true;
        var ready = CanvasRect.New("Ready", card).Over();
        ready.Require<LayoutSize>().IsOutside = true;
        var frame = ready.Fill(Theme.CardColor, 32);
        (frame.LineWidth, frame.LineColor) = (8, Theme.GoodPlate);
        ready.ShownWhen(nameof(BattlePassTaskViewModel.GetState), BattlePassTaskViewModel.State.READY);

        card.Picture(Icons.Gift, 92).Shows(nameof(BattlePassTaskViewModel.GetIcon));
        var words = card.Column(8, Align.Left).Growing();
        words.Text("", Theme.Body with { Size = 32 }).Shows(nameof(BattlePassTaskViewModel.FullTitle));
        var state = words.Row(14).ShownWhen(nameof(BattlePassTaskViewModel.IsCollected), false);
        state.ProgressBar(0, Theme.Accent, BarWidth, 16).Shows(nameof(BattlePassTaskViewModel.WayDone)).RectOf().Growing();
        state.Line("", Theme.Note).Shows(nameof(BattlePassTaskViewModel.ProgressText));
        words.Line("", Theme.Note).Says("Taken").ShownWhen(nameof(BattlePassTaskViewModel.IsCollected));
        var points = card.Group("Points").Asking(70, 96);
        points.Line("", Theme.Value, Align.Center).Over().Shows(nameof(BattlePassTaskViewModel.GetRewards));
        points.ShownWhen(nameof(BattlePassTaskViewModel.IsCollected), false);
        card.Picture(Icons.Check, 70, Theme.Quiet).ShownWhen(nameof(BattlePassTaskViewModel.IsCollected));
        card.TakeMark().ShownWhen(nameof(BattlePassTaskViewModel.GetState), BattlePassTaskViewModel.State.READY);
        card.Calls(nameof(BattlePassTaskViewModel.Tap)).SceneObject.Add<PressEffect>();
        return task;
    }

    /// <summary>Lies over the page while a task is asked about.</summary>
    public static BattlePassTaskTooltipViewModel AddTip(CanvasRect page)
    {
        var place = CanvasRect.New("TaskTip", page).Over();
        place.Require<LayoutSize>().IsOutside = true;
        var tip = place.SceneObject.Add<BattlePassTaskTooltipViewModel>();
        var shade = CanvasRect.New("Shade", place).Over();
        shade.Fill(Theme.Scrim, Theme.CardRadius);

        // A tap beside the page closes the tip too.
        CanvasRect.New("Around", shade).Over(new Edges(-FarOutside)).Calls(nameof(BattlePassTaskTooltipViewModel.HideToolTip)).SceneObject.Add<HitArea>();
        var card = CanvasRect.New("Card", shade).At(Align.Center).AsCard(800);
        var head = card.Row(24);
        head.Picture(Icons.Gift, 110).Shows(nameof(BattlePassTaskTooltipViewModel.TooltipIcon)).ShownWhen(nameof(BattlePassTaskTooltipViewModel.HasBuilding), false);
        var building = head.Group("Building").Asking(BuildingSize, BuildingSize).ShownWhen(nameof(BattlePassTaskTooltipViewModel.HasBuilding));
        CanvasRect.New("Model", building).Sized(BuildingSize, BuildingSize).At(Align.Center).ShowsBuilding(nameof(BattlePassTaskTooltipViewModel.BuildingId));
        building.LevelBadge("", Theme.Good, 64).Shows(nameof(BattlePassTaskTooltipViewModel.BuildingLevel)).RectOf().Parent!.RectOf().At(Align.BottomRight);
        head.Text("", Theme.KeyValue).Growing().Shows(nameof(BattlePassTaskTooltipViewModel.TooltipTitle));
        card.Text("", Theme.Body).Shows(nameof(BattlePassTaskTooltipViewModel.TooltipDescription));
        card.Row(24).Lists(nameof(BattlePassTaskTooltipViewModel.Rewards), RewardCell);
        var buttons = card.Buttons().ShownWhen(nameof(BattlePassTaskTooltipViewModel.CanShowTooltipCTA));
        var go = buttons.ButtonFace("…", ButtonLook.Main).Calls(nameof(BattlePassTaskTooltipViewModel.ConfirmTooltip));
        go.SceneObject.Name = "GoThere";
        go.Words().Shows(nameof(BattlePassTaskTooltipViewModel.TooltipCTA));
        shade.ShownWhen(nameof(BattlePassTaskTooltipViewModel.IsTooltipEnabled));
        return tip;
    }

    private static SceneObject BuildRewardCell()
    {
        var cell = CanvasRect.New("Reward").AsRow(8, default);
        cell.SceneObject.Add<DailyTaskRewardCellViewModel>();
        cell.Line("", Theme.Value).Shows(nameof(DailyTaskRewardCellViewModel.GetItemString));
        cell.Line("", Theme.Value).Shows(nameof(DailyTaskRewardCellViewModel.GetAmount), "+{0:N0}");
        return cell.SceneObject;
    }
}
