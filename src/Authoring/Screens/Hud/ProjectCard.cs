using Spirefold.Authoring.Screens.Cards;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Hud;

/// <summary>An advisor's project on the HUD: what it brings, how many points are there, how many come in an hour. Five of them fit side by side in an upright window.</summary>
internal static class ProjectCard
{
    private const float FigureWidth = 88;
    private const float FigureHeight = 84;
    private const float TextWidth = 150;
    private const float SignSize = 40;
    private const float SignWidth = 30;

    /// <param name="panel">The row of cards.</param>
    /// <param name="schedule">The advisor's projects.</param>
    /// <param name="points">What they cost.</param>
    /// <param name="signs">Takes the place where these points land.</param>
    public static CanvasRect AddTo(CanvasRect panel, ProtoProjectSchedule schedule, PointKind points, Dictionary<string, SceneObject> signs)
    {
        var place = panel.Group().AsRow(0).Asking(height: HudParts.ToolHeight).ComesWith(points.Feature, $"Project{points.Id}");
        place.SceneObject.Get<HudCard>()!.Above = ProjectPanel.WordHeight + 8;
        var view = place.SceneObject.Add<HUDProjectCardViewModel>();
        view.ProjectScheduleId = schedule.id;
        var card = place.Group("Card").AsRow(0, new Edges(20, 12, 0, 0)).Asking(height: HudParts.ToolHeight);
        card.Plate(Theme.PanelColor);
        signs[points.Id] = AddProgress(card, points);

        // Where the bar leads to. What only the city score is missing for is no more than that, and says which, or what is enough for it.
        var goal = card.Column(0);
        view.Reward = RewardPicture.AddTo(goal.Group("Figure").Asking(FigureWidth, FigureHeight), FigureWidth);
        foreach (var step in ScoreSteps.All.Where(static s => s.Tag.Length > 0))
        {
            goal.Tag("", Theme.GoodPlate).Says(step.Tag).Transform.Parent!.ShownWhen(nameof(HUDProjectCardViewModel.Step), step.Kind);
        }

        var score = goal.Row(4).ShownWhen(nameof(HUDProjectCardViewModel.NeedsCityScore));
        score.Picture(Pictures.Cup, SignWidth);
        score.Line("", Theme.Note with { Weight = FontWeight.Bold, Color = Theme.Ink }).Shows(nameof(HUDProjectCardViewModel.RequiredCityScore));
        AddMarks(card, points);
        card.Calls(nameof(HUDProjectCardViewModel.OnProjectCardPressed)).SceneObject.Add<PressEffect>();
        return place;
    }

    /// <returns>The sign of the points.</returns>
    private static SceneObject AddProgress(CanvasRect card, PointKind points)
    {
        var side = card.Column(4, Align.Left).Asking(TextWidth).ShownWhen(nameof(HUDProjectCardViewModel.WaitsForCityScore), false);
        var progress = side.Column(4, Align.Left).ShownWhen(nameof(HUDProjectCardViewModel.HasProject));
        var ratio = progress.Line("", Theme.Note with { Weight = FontWeight.Bold, Color = Theme.Ink }).Shows(nameof(HUDProjectCardViewModel.ProgressText));
        ratio.MinFontSize = Theme.Note.Size - 4;
        ratio.Asking(TextWidth, 34);
        var sign = AddBar(progress, points);
        side.Line("", Theme.Note).Shows(nameof(HUDProjectCardViewModel.CurrencyRate), "+{0}/h").ShownWhen(nameof(HUDProjectCardViewModel.ShowCurrencyRate));
        side.Line("", Theme.Note with { Color = Theme.GoodText }).Says("Ready").ShownWhen(nameof(HUDProjectCardViewModel.CurrentState), ProjectMonitoringSystem.ProjectScheduleState.COMPLETE);
        side.Line("", Theme.Note).Says("All done").ShownWhen(nameof(HUDProjectCardViewModel.CurrentState), ProjectMonitoringSystem.ProjectScheduleState.ALL_COMPLETE);
        return sign;
    }

    /// <summary>The sign at its head tells what is counted, and swells when some more of that lands there.</summary>
    private static SceneObject AddBar(CanvasRect progress, PointKind points)
    {
        var place = progress.Group("Bar").Asking(TextWidth, SignSize);
        var bar = place.ProgressBar(0, Color.Rgb(Convert.ToUInt32(points.Color, 16)), TextWidth - (SignSize / 2), 14);
        bar.Shows(nameof(HUDProjectCardViewModel.SliderProgress));
        bar.At(Align.Right);
        var sign = CanvasRect.New("Sign", place).Sized(SignSize, SignSize).At(Align.Left);
        sign.SceneObject.Add<Animator>().Controller = Wealth.Sign;
        sign.SceneObject.Add<LandingChime>().SoundId = "PointLanding";
        sign.Picture(BuiltIn(points.Id), SignSize).At(Align.Center).SceneObject.Name = "Icon";

        // The city has to grow as well.
        place.Picture(Pictures.Cup, SignWidth).At(Align.Right, 4).ShownWhen(nameof(HUDProjectCardViewModel.LacksCityScoreToo));
        return sign.SceneObject;
    }

    private static void AddMarks(CanvasRect card, PointKind points)
    {
        // Low enough to leave the words over the cards free.
        card.ReadyMark().RectOf().At(Align.TopRight, -20, -6).ShownWhen(nameof(HUDProjectCardViewModel.ShowReadyBubble)).SceneObject.Name = $"Ready{points.Id}";
        var news = card.Badge("").Says("New");
        news.FontSize = Theme.Note.Size;
        ((CanvasRect)news.Transform.Parent!).At(Align.TopRight, -4, -16).Asking(height: 42).ShownWhen(nameof(HUDProjectCardViewModel.ShouldShowNotif));
        var frame = CanvasRect.New("Focus", card).Over();
        frame.Require<LayoutSize>().IsOutside = true;
        var line = frame.SceneObject.Add<Box>();
        (line.Color, line.Radius, line.LineWidth, line.LineColor, line.TakesInput) = (Color.White.WithAlpha(0), Theme.Radius, 6, Theme.Accent, false);
        frame.ShownWhen(nameof(HUDProjectCardViewModel.IsFocused));
    }

    private static Icon BuiltIn(string points) => Pictures.All.First(i => i.Name == $"icon_{points}");
}
