using System.Numerics;
using Spirefold.Authoring.Screens.Hud;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Season;

/// <summary>The season on one page: the way to its rewards, and below it what brings points today.</summary>
internal static class BattlePassDialog
{
    private const float Width = 2320;
    private const float Padding = 44;
    private const float Side = 330;
    private const float HeadHeight = 176;
    private const float GoalGap = 28;

    private static readonly Icon Pennant = new("pennant") { new Outline().Rounded(1, (1, 23), (23, 23), (12, 1)) };
    private static readonly uint[] Flags = [0xE2604A, 0xF7C948, 0x3F8FC0, 0xF08A4B, 0x5CA83F];

    public static ScreenContent Screen { get; } = new(
        nameof(BattlePassDialog), Build, static () => Samples.ShowSeason(points: 215), static () => Samples.ShowSeason(points: 215, showsTasks: true));

    private static SceneObject Build()
    {
        var screen = CanvasRect.New("BattlePassDialog").Over();
        var season = screen.SceneObject.Add<BattlePassDialogViewModel>();
        season.TierTemplate = SeasonTrack.Tier.Template;
        var slide = screen.SceneObject.Add<DialogTween>();
        (slide.InSeconds, slide.OutSeconds) = (0.25f, 0.2f);

        var page = CanvasRect.New("Page", screen).AsColumn(0, new Edges(Padding, Padding, 0, 36)).Fitted(width: false);
        var ground = page.Plate(Theme.CardColor, Theme.CardRadius);
        (ground.ShadowOffset, ground.ShadowSoftness) = (new Vector2(0, -14), 40);
        var shape = page.SceneObject.Add<SeasonShape>();
        (shape.WideTop, shape.UprightTop, shape.LargestWidth, shape.Padding) = (186, 320, Width, Padding);
        (shape.SideWidth, shape.GoalWidth) = (Side, SeasonTrack.Column + GoalGap);

        AddHead(page, season);
        AddRewards(page, season, shape);
        AddSeasonTasks(page, season, shape);
        AddDay(page, season, shape);
        AddBunting(page);
        season.TaskTooltip = SeasonTasks.AddTip(page);
        page.RoundFace(Icons.Close, ButtonLook.Plain, 92).At(Align.TopRight, -20, -36).Calls(nameof(BattlePassDialogViewModel.Close)).Require<LayoutSize>().IsOutside = true;
        return screen.SceneObject;
    }

    private static void AddHead(CanvasRect page, BattlePassDialogViewModel season)
    {
        var head = page.Group("Head").AsRow(28, new Edges(8, 70, 64, 0)).Asking(-1, HeadHeight);
        var words = head.Column(0, Align.Left);
        words.Line("", Theme.Title).Shows(nameof(BattlePassDialogViewModel.SeasonName));
        words.Line("", Theme.Note).Shows(nameof(BattlePassDialogViewModel.TimeLeftText)).ShownWhen(nameof(BattlePassDialogViewModel.IsEnding), false);
        words.Line("", Theme.Note with { Color = Theme.Warning, Weight = FontWeight.Bold }).Shows(nameof(BattlePassDialogViewModel.TimeLeftText)).ShownWhen(nameof(BattlePassDialogViewModel.IsEnding));
        head.RoundFace(Icons.Info, size: 72).Calls(nameof(BattlePassDialogViewModel.ShowIntroDialog));
        head.Space();

        var tabs = head.Tabs("Rewards", "Tasks");
        tabs.SceneObject.Add<UITabBinder>().BindProperty = nameof(BattlePassDialogViewModel.ChosenTab);
        foreach (var (tab, word, method) in tabs.Tabs.Zip(["Rewards", "Tasks"], [nameof(BattlePassDialogViewModel.ShowRewardsTab), nameof(BattlePassDialogViewModel.ShowTasksTab)]))
        {
            tab.RectOf().Says(word);
            tab.Clicked.Listen(season, method);
        }

        var ready = (CanvasRect)tabs.Tabs[1].Badge("").Shows(nameof(BattlePassDialogViewModel.SeasonTasksReady)).Transform.Parent!;
        ready.ShownWhen(nameof(BattlePassDialogViewModel.AnySeasonTaskReady));
        AddProgress(head, season);
    }

    /// <summary>Points land here while the way itself is out of sight.</summary>
    private static void AddProgress(CanvasRect head, BattlePassDialogViewModel season)
    {
        var place = head.Group("Progress").AsRow(14);
        var progress = season.Progress = place.SceneObject.Add<BattlePassProgressViewModel>();
        var sign = place.Group("Sign").Asking(68, 68);
        sign.SceneObject.Add<Animator>().Controller = Wealth.Sign;
        sign.Picture(SeasonTrack.Point, 68).At(Align.Center).SceneObject.Name = "Icon";
        progress.Sign = sign.SceneObject;
        var way = place.Column(2, Align.Left).Asking(170);
        way.Line("", Theme.Note).Says("Next reward").ShownWhen(nameof(BattlePassProgressViewModel.IsSeasonProgressComplete), false);
        way.Line("", Theme.Value).Shows(nameof(BattlePassProgressViewModel.ProgressText)).ShownWhen(nameof(BattlePassProgressViewModel.IsSeasonProgressComplete), false);
        way.Line("", Theme.Value with { Color = Theme.GoodText }).Says("Complete").ShownWhen(nameof(BattlePassProgressViewModel.IsSeasonProgressComplete));
        way.ProgressBar(0, Theme.Accent, 170, 14).Shows(nameof(BattlePassProgressViewModel.ProgressFill));
    }

    private static void AddRewards(CanvasRect page, BattlePassDialogViewModel season, SeasonShape shape)
    {
        var place = page.Group("Rewards").AsColumn(0);
        var rewards = season.Rewards = place.SceneObject.Add<BattlePassRewardsViewModel>();
        place.ShownWhen(nameof(BattlePassDialogViewModel.TabState), BattlePassDialogViewModel.BattlePassDialogTabState.Rewards);

        // Upright the pass has a line of its own.
        var top = place.Group("Top").AsRow(24, new Edges(0, 0, 16, 0));
        SeasonTrack.AddPass(top.Group("Place").Asking(-1, 130).Growing(), isWide: true);
        var forUpright = place.SceneObject.Add<ShapedPart>();
        (forUpright.Part, forUpright.IsForUpright) = (top.SceneObject, true);

        var row = place.Row(0, Align.TopLeft);
        var sides = row.Column(0, Align.Left).Asking(Side);
        place.SceneObject.Add<ShapedPart>().Part = sides.SceneObject;
        sides.Group("Gap").Asking(Side, SeasonTrack.Edge);
        SeasonTrack.AddPass(sides.Group("Place").Asking(Side, SeasonTrack.CellHeight), isWide: false);
        sides.Group("Gap").Asking(Side, SeasonTrack.PathHeight + 66);
        sides.Line("", Theme.Title).Says("Free");
        sides.Line("", Theme.Note).Says("for everyone");

        var track = shape.Track = CanvasRect.New("Track", row).Sized(1600, SeasonTrack.Height);
        track.SceneObject.Add<HitArea>();
        track.SceneObject.Add<ClipArea>();
        var scroll = rewards.Scroll = track.SceneObject.Add<ScrollView>();
        (scroll.Horizontal, scroll.Vertical) = (true, false);
        scroll.Content = track.Row(0, Align.TopLeft).At(Align.TopLeft);
        rewards.RewardTiersContainer = scroll.Content.SceneObject;
        (shape.Tiers, shape.TierWidth) = (scroll.Content.SceneObject.Get<HorizontalLayout>(), SeasonTrack.Column);

        row.Group("Gap").Asking(GoalGap, 10);
        rewards.LastTierContainer = row.Row(0, Align.TopLeft).Asking(SeasonTrack.Column, SeasonTrack.Height).SceneObject;
    }

    private static void AddSeasonTasks(CanvasRect page, BattlePassDialogViewModel season, SeasonShape shape)
    {
        var place = page.Group("SeasonTasks").AsColumn(0, new Edges(0, 0, SeasonTrack.Edge, 0));
        season.Season = place.SceneObject.Add<BattlePassSeasonViewModel>();
        place.ShownWhen(nameof(BattlePassDialogViewModel.TabState), BattlePassDialogViewModel.BattlePassDialogTabState.Tasks);
        var list = place.Scroll(Width - (2 * Padding), SeasonTrack.Height - SeasonTrack.Edge);
        var grid = list.Content!.Group("Grid").AsGrid(3, 700, SeasonTasks.Height, 16, new Edges(16, 16, 26, 26));
        (shape.SeasonList, shape.SeasonTasks) = (list.RectOf(), grid.SceneObject.Get<GridLayout>());
        season.Season.TaskViewModels = [.. Enumerable.Range(0, BattlePass.SeasonTasks).Select(_ => SeasonTasks.Add(grid))];
    }

    private static void AddDay(CanvasRect page, BattlePassDialogViewModel season, SeasonShape shape)
    {
        var place = page.Group("Day").AsColumn(12, new Edges(0, 0, 8, 0));
        season.Daily = place.SceneObject.Add<BattlePassDailyViewModel>();
        var top = place.Row(20).OnBaseline();
        AddWords(top);
        var forUpright = place.SceneObject.Add<ShapedPart>();
        (forUpright.Part, forUpright.IsForUpright) = (top.SceneObject, true);

        var row = place.Row(0);
        var side = row.Column(2, Align.Left).Asking(Side);
        AddWords(side);
        place.SceneObject.Add<ShapedPart>().Part = side.SceneObject;
        var grid = row.Group("Grid").AsGrid(3, 618, SeasonTasks.Height, 16);
        shape.DayTasks = grid.SceneObject.Get<GridLayout>();
        season.Daily.TaskViewModels = [.. Enumerable.Range(0, 3).Select(_ => SeasonTasks.Add(grid))];

        static void AddWords(CanvasRect parent)
        {
            parent.Line("", Theme.Title).Says("Today");
            parent.Line("", Theme.Note).Shows(nameof(BattlePassDailyViewModel.NewTasksText));
        }
    }

    // Flags on a line, as over a harbour. They hang where the page is, however wide that is.
    private static void AddBunting(CanvasRect page)
    {
        const int Count = 27;
        const float RoomForCross = 104;
        const int Span = 9;
        var line = CanvasRect.New("Bunting", page).Over(new Edges(20, RoomForCross, 0, 0));
        line.Require<LayoutSize>().IsOutside = true;
        for (var i = 0; i < Count; i++)
        {
            var way = ((i % Span) + 0.5f) / Span;
            var sag = 4 * way * (1 - way);
            var flag = line.Picture(Pennant, 76, Color.Rgb(Flags[i % Flags.Length])).RectOf();
            (flag.AnchorMin, flag.AnchorMax, flag.Pivot) = (new Vector2((i + 0.5f) / Count, 1), new Vector2((i + 0.5f) / Count, 1), new Vector2(0.5f, 1));
            flag.AnchoredPosition = new Vector2(0, 50 - (sag * 20));
            flag.LocalEulerAngles = new Vector3(0, 0, (way - 0.5f) * 22);
        }
    }
}
