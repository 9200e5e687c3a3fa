using System.Numerics;
using Spirefold.Authoring.Board;
using Spirefold.Authoring.Screens.Hud;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>A page for each advisor, above the cards of the HUD that lead there.</summary>
internal static class EnhancementDialog
{
    private const float Width = 1060;
    private const float Height = 1000;
    private const float Padding = 40;
    private const float TipHeight = 56;
    private const float GainWidth = 350;
    private const float PictureSize = 240;
    private const float NeedsWidth = Width - (2 * Padding) - GainWidth - 40;

    // What the player saves for.
    private static readonly (StepKind Kind, string Words)[] LaterSteps =
    [
        (StepKind.Merge, "{names} merge for {coins} coins more, in {time}: +{score}"),
        (StepKind.Crate, "{names} for {coins} coins more, in {time}: +{score} or more"),
    ];

    private static readonly Curve Pop = Curve.Through((0, 0.7f), (0.14f, 1.08f), (0.24f, 1));
    private static readonly AnimationController Moves = MakeMoves();

    public static ScreenContent Screen { get; } = new(nameof(EnhancementDialog), Build, Samples.ShowReadyProject, Samples.ShowNextProject);

    private static SceneObject Build()
    {
        var screen = CanvasRect.New(nameof(EnhancementDialog)).Over();
        var slide = screen.SceneObject.Add<DialogTween>();
        (slide.InSeconds, slide.OutSeconds) = (0.25f, 0.2f);
        var place = CanvasRect.New("Place", screen).Over();
        var shape = place.SceneObject.Add<ShapedInset>();
        (shape.Upright, shape.Narrow) = (new Edges(0, 0, 0, HudParts.ToolHeight + Theme.Gap), HudParts.NarrowScreen);

        var view = CanvasRect.New("Pages", place).Sized(Width, Height).At(Align.BottomLeft, Theme.Margin, Theme.Margin + HudParts.ToolHeight + ProjectPanel.WordHeight + Theme.Gap);
        view.Plate(Theme.CardColor, Theme.CardRadius);
        view.SceneObject.Add<ClipArea>().Radius = Theme.CardRadius;
        view.SceneObject.Add<EnhancementDialogViewModel>();

        // The pages find their places when it has a size.
        var content = CanvasRect.New("Content", view).At(Align.Center);
        content.Size = Vector2.Zero;
        content.Fitted();
        var grid = content.SceneObject.Add<GridLayout>();
        (grid.Rows, grid.CellSize) = (1, new Vector2(Width, Height));
        var scroll = view.SceneObject.Add<CustomScrollRect>();
        (scroll.m_Content, scroll.m_Vertical) = (content, false);
        foreach (var schedule in Projects.Schedules)
        {
            AddPage(content, schedule);
        }

        return screen.SceneObject;
    }

    private static void AddPage(CanvasRect content, ProtoProjectSchedule schedule)
    {
        var page = CanvasRect.New(schedule.id, content).AsColumn(20, new Edges(Padding, Padding, 32, 32));
        page.SceneObject.Add<CanvasGroup>();
        var view = page.SceneObject.Add<EnhancementContentViewModel>();
        view.ProjectScheduleId = schedule.id;

        AddAdvisor(page);
        AddSpeech(page);
        AddProject(page, view);
        AddFarewell(page);
        page.Space();
        AddButtons(page, view);
    }

    private static void AddAdvisor(CanvasRect page)
    {
        var head = page.Row(24).Asking(height: 112);
        head.Picture(Icons.Citizen, 112).Shows(nameof(EnhancementContentViewModel.AdvisorPicture));
        var names = head.Column(2).Growing();
        names.Line("", Theme.KeyValue).ShowsText("Dialogs", nameof(EnhancementContentViewModel.AdvisorName));
        names.Line("", Theme.Note).ShowsText("Dialogs", nameof(EnhancementContentViewModel.AdvisorJob));
        head.RoundFace(Icons.Close).Calls(nameof(EnhancementContentViewModel.CloseDialog));
    }

    private static void AddSpeech(CanvasRect page)
    {
        var speech = page.Group("Speech").AsRow(0, new Edges(28, 18));
        speech.Inlay(28).TakesInput = false;
        speech.Text("", Theme.Body with { Color = Theme.Quiet }).Growing().ShowsText("Enhancements", nameof(EnhancementContentViewModel.ShownSpeechKey));
    }

    // On the left what it brings, on the right what it takes.
    private static void AddProject(CanvasRect page, EnhancementContentViewModel view)
    {
        page.Text("", Theme.Title).ShowsText("Enhancements", nameof(EnhancementContentViewModel.ShownTitleKey)).ShownWhen(nameof(EnhancementContentViewModel.HasProject));
        var row = page.Group("Project").AsRow(40, default, Align.TopLeft).ShownWhen(nameof(EnhancementContentViewModel.HasProject));
        AddGain(row.Column(10).Asking(GainWidth), view);
        var side = row.Column(14, Align.Left).Asking(NeedsWidth);
        side.Line("", Theme.Note).Says("It takes");
        var needs = side.Column(14, Align.Left).ShownWhen(nameof(EnhancementContentViewModel.IsPreviewing), false);
        AddPoints(needs);
        AddScore(needs);
        AddNextNeeds(side.Column(14, Align.Left).ShownWhen(nameof(EnhancementContentViewModel.IsPreviewing)));
    }

    private static void AddGain(CanvasRect side, EnhancementContentViewModel view)
    {
        side.Line("", Theme.Note, Align.Center).Says("You get");
        var picture = side.Group("Picture").Asking(GainWidth, PictureSize);
        picture.SceneObject.Add<Animator>().Controller = Moves;
        var ground = CanvasRect.New("Ground", picture).Over().SceneObject.Add<Box>();
        (ground.Color, ground.Radius, ground.TakesInput) = (Color.Rgb(0xD6EEF4), Theme.CardRadius, false);
        var figure = CanvasRect.New("Figure", picture).Over();
        view.ProjectIcon = AddReward("Now", isPreview: false);
        view.ProjectIconPreview = AddReward("Next", isPreview: true);
        side.Centred(Theme.Value).Asking(GainWidth).Shows(nameof(EnhancementContentViewModel.Rewards));

        EnhancementInfoIconViewModel AddReward(string name, bool isPreview)
        {
            var place = CanvasRect.New(name, figure).Over().ShownWhen(nameof(EnhancementContentViewModel.IsPreviewing), isPreview);
            return RewardPicture.AddTo(place, PictureSize);
        }
    }

    private static void AddNextNeeds(CanvasRect side)
    {
        var points = side.Row();
        points.Picture(Icons.Star, 52).Shows(nameof(EnhancementContentViewModel.ProjectPointPicture));
        points.Line("", Theme.Value).Shows(nameof(EnhancementContentViewModel.NextPoints), "{0:N0}");
        var score = side.Row();
        score.Picture(Pictures.Cup, 52);
        score.Line("", Theme.Value).Says("City score {score}", Value("score", nameof(EnhancementContentViewModel.NextCityScore)));
    }

    // In the place of a project, when none is left.
    private static void AddFarewell(CanvasRect page)
    {
        var place = page.Column(24, Align.Center).ShownWhen(nameof(EnhancementContentViewModel.HasProject), false);
        place.Picture(Icons.Citizen, 330).Shows(nameof(EnhancementContentViewModel.AdvisorPicture));
        place.Line("", Theme.Title, Align.Center).Says("All of these projects are done");
        place.Line("", Theme.Body with { Color = Theme.Quiet }, Align.Center).Says("What they brought goes on working for your city.");
    }

    // How many points there are, and when the others will be.
    private static void AddPoints(CanvasRect side)
    {
        var points = AddNeed(side, nameof(EnhancementContentViewModel.EPCurrent), nameof(EnhancementContentViewModel.EPMax), nameof(EnhancementContentViewModel.EPSliderProgress), nameof(EnhancementContentViewModel.MeetsEPRequirements));
        points.Picture(Icons.Star, 52).Shows(nameof(EnhancementContentViewModel.ProjectPointPicture)).Transform.SiblingIndex = 0;
        points.RoundFace(Icons.Info, size: 64).Calls(nameof(EnhancementContentViewModel.ShowTooltip));
        AddWait(side, nameof(EnhancementContentViewModel.EPEstimate)).ShownWhen(nameof(EnhancementContentViewModel.MeetsEPRequirements), false);
        side.Line("", Theme.Note).Says("Faster with {hero}", Value("hero", nameof(EnhancementContentViewModel.HeroForPoints)))
            .ShownWhen(nameof(EnhancementContentViewModel.CanHeroHelp));
    }

    private static void AddScore(CanvasRect side)
    {
        var score = AddNeed(side, nameof(EnhancementContentViewModel.CityScoreCurrent), nameof(EnhancementContentViewModel.CityScoreMax), nameof(EnhancementContentViewModel.CityScoreSliderProgress), nameof(EnhancementContentViewModel.MeetsCityScoreRequirements));
        score.Picture(Pictures.Cup, 52).Transform.SiblingIndex = 0;
        score.ShownWhen(nameof(EnhancementContentViewModel.AsksForCityScore));

        foreach (var step in ScoreSteps.All.Where(static s => s.Line.Length > 0))
        {
            side.Text("", Theme.Note).Asking(NeedsWidth).Says(step.Line, StepValues).ShownWhen(nameof(EnhancementContentViewModel.Step), step.Kind);
        }

        side.Text("", Theme.Note).Asking(NeedsWidth).Says("You can have all of it now, step by step.").ShownWhen(nameof(EnhancementContentViewModel.HasMoreSteps));
        foreach (var (kind, words) in LaterSteps)
        {
            side.Text("", Theme.Note).Asking(NeedsWidth).Says(
                    words,
                    Value("names", nameof(EnhancementContentViewModel.LaterNames)),
                    Value("score", nameof(EnhancementContentViewModel.LaterGain)),
                    Value("coins", nameof(EnhancementContentViewModel.LaterCoins)),
                    Value("time", nameof(EnhancementContentViewModel.LaterWait)))
                .ShownWhen(nameof(EnhancementContentViewModel.Later), kind);
        }

        side.Text("", Theme.Note).Asking(NeedsWidth)
            .Says("{score} to go in all", Value("score", nameof(EnhancementContentViewModel.MissingScore)))
            .ShownWhen(nameof(EnhancementContentViewModel.NeedsMore));
        AddTip(side.Group("Hint").Asking(NeedsWidth, TipHeight).ShownWhen(nameof(EnhancementContentViewModel.CanAskForScore)));
    }

    private static CanvasRect AddWait(CanvasRect side, string time)
    {
        var wait = side.Row(10);
        wait.Picture(Icons.Clock, 32, Theme.Quiet);
        wait.Line("", Theme.Note).Shows(time);
        return wait;
    }

    private static LocReplacement[] StepValues =>
    [
        Value("names", nameof(EnhancementContentViewModel.StepNames)),
        Value("score", nameof(EnhancementContentViewModel.StepGain)),
        Value("price", nameof(EnhancementContentViewModel.StepPrice)),
    ];

    private static LocReplacement Value(string key, string property) => new() { ReplacementKey = key, PropertyName = property };

    // A question that turns over to its answer.
    private static void AddTip(CanvasRect place)
    {
        var card = CanvasRect.New("Tip", place).Over();
        var tip = card.SceneObject.Add<EnhancementTipViewModel>();
        tip.SnapOnComplete = true;
        var turning = CanvasRect.New("Turning", card).Over();
        turning.Inlay(TipHeight / 2);
        tip.Container = turning;
        AddSide("How does the city score grow?", EnhancementTipViewModel.State.NORMAL);
        AddSide("Merge buildings, or open crates.", EnhancementTipViewModel.State.TOOLTIP).LocalEulerAngles = new Vector3(180, 0, 0);
        turning.Calls(nameof(EnhancementTipViewModel.Flip));

        CanvasRect AddSide(string words, EnhancementTipViewModel.State state) =>
            turning.Line("", Theme.Note, Align.Center).Says(words).Over().ShownWhen(nameof(EnhancementTipViewModel.GetState), state).RectOf();
    }

    private static CanvasRect AddNeed(CanvasRect side, string current, string most, string share, string isMet)
    {
        var need = side.Row(16);
        var column = need.Column(6, Align.Left);
        var numbers = column.Row(0);
        numbers.Line("", Theme.Value).Shows(current, "{0:N0}");
        numbers.Line("", Theme.Value with { Color = Theme.Quiet }).Shows(most, " / {0:N0}");
        column.ProgressBar(0, Theme.Good, 330, 18).Shows(share);
        need.Picture(Icons.Check, 44, Theme.Good).ShownWhen(isMet);
        return need;
    }

    private static void AddButtons(CanvasRect page, EnhancementContentViewModel view)
    {
        var row = page.Buttons().Asking(height: 120);
        row.ButtonFace("…", ButtonLook.Soft).Says("What comes next?").Calls(nameof(EnhancementContentViewModel.StartPreviewProject))
            .ShownWhen(nameof(EnhancementContentViewModel.ShowPreviewButton));
        row.ButtonFace("…", ButtonLook.Soft, Icons.Left).Says("Back").Calls(nameof(EnhancementContentViewModel.StopPreviewProject))
            .ShownWhen(nameof(EnhancementContentViewModel.IsPreviewing));

        var rush = row.ButtonFace("…", ButtonLook.Plain, Icons.Coin).Calls(nameof(EnhancementContentViewModel.TryRushProject))
            .ShownWhen(nameof(EnhancementContentViewModel.CanRushProject));
        rush.Words().Says(
            "{points} points for {cost}",
            Value("points", nameof(EnhancementContentViewModel.RushPoints)),
            Value("cost", nameof(EnhancementContentViewModel.RushCost)));
        view.CantAffordFlyOffPrefab = CityFlyoffs.Amount;
        view.CantAffordFlyOffTransform = rush;

        foreach (var step in ScoreSteps.All)
        {
            var face = row.ButtonFace("…", ButtonLook.Main, step.Icon).Calls(nameof(EnhancementContentViewModel.TakeStep)).ShownWhen(nameof(EnhancementContentViewModel.Step), step.Kind);
            face.SceneObject.Name = $"{step.Kind}ForScore";
            face.Words().Says(step.Button, StepValues);
        }

        row.ButtonFace("…", ButtonLook.Main, Icons.Check).Says("Complete it").Calls(nameof(EnhancementContentViewModel.TryCompleteProject))
            .ShownWhen(nameof(EnhancementContentViewModel.ShowCompleteButton)).SceneObject.Name = "CompleteProject";
    }

    // What the project brings hops when its page comes, and shrinks back when it goes.
    private static AnimationController MakeMoves()
    {
        var moves = new AnimationController("ProjectPage");
        moves.State("rest", new AnimationClip("rest"));
        Add(EnhancementDialogViewModel.FromDown, Pop);
        Add(EnhancementDialogViewModel.FromLeft, Pop);
        Add(EnhancementDialogViewModel.FromRight, Pop);
        Add(EnhancementDialogViewModel.Out, Curve.Through((0, 1), (0.12f, 0.9f)), isKept: true);
        Add(EnhancementDialogViewModel.Cancel, Curve.Through((0, 0.9f), (0.12f, 1)));
        return moves;

        void Add(string trigger, Curve scale, bool isKept = false)
        {
            moves.Trigger(trigger);
            moves.State(trigger, new AnimationClip(trigger).Scale("Figure", scale));
            moves.GoFromAny(trigger).If(trigger);
            if (!isKept)
            {
                moves.Go(trigger, "rest").AtEnd();
            }
        }
    }
}
