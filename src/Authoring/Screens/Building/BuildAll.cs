using Spirefold.Authoring.Board;
using Spirefold.Engine;
using static Spirefold.BuildCostViewModel;

namespace Spirefold.Authoring.Screens.Building;

/// <summary>Laying roads: the plan and its price at the bottom, with what ends it on either side.</summary>
internal static class BuildAll
{
    private const float Height = 128;
    private const float FaceHeight = 104;

    public static ScreenContent Screen { get; } = new(nameof(BuildAll), Build, BuildAllController.Show, Samples.PlanRoads);

    private static SceneObject Build()
    {
        var screen = CanvasRect.New(nameof(BuildAll)).Over();
        var view = screen.SceneObject.Add<BuildModeViewModel>();
        var slide = screen.SceneObject.Add<DialogTween>();
        (slide.InSeconds, slide.OutSeconds) = (0.25f, 0.2f);

        AddArrows(screen);
        (view.FlyOffPrefab, view.ObstaclePrefab) = (CityFlyoffs.Amount, CityFlyoffs.Discovery);
        view.FlyOffParent = CanvasRect.New("Flyoffs", screen).Over();
        AddBar(screen);
        return screen.SceneObject;
    }

    private static void AddBar(CanvasRect screen)
    {
        var bar = screen.Panel("Roads").AsRow(28, new Edges(16, 12, 0, 0)).Asking(height: Height).At(Align.Bottom, 0, Theme.Margin);
        bar.RoundFace(Icons.Close, size: 96).Calls(nameof(BuildModeViewModel.OnCloseButton)).SceneObject.Name = "RoadCancel";

        var tip = bar.Column(2).ShownWhen(nameof(BuildModeViewModel.GetState), BuildModeViewModel.State.UNCHANGED);
        tip.Line("").Says("Drag on from a road");
        tip.Line("", Theme.Note).Says("or tap single tiles");

        var plan = bar.Row(28).OnBaseline().ShownWhen(nameof(BuildModeViewModel.GetState), BuildModeViewModel.State.CHANGES);
        plan.Picture(Icons.Road, 60, Theme.Ink);
        plan.Line("", Theme.KeyValue with { Color = Theme.GoodText }).Shows(nameof(BuildModeViewModel.NewRoads), "+{0:N0}").ShownWhen(nameof(BuildModeViewModel.HasNewRoads));
        plan.Line("", Theme.KeyValue with { Color = Theme.Warning }).Shows(nameof(BuildModeViewModel.RemovedRoads), "\u2212{0:N0}").ShownWhen(nameof(BuildModeViewModel.HasRemovedRoads));
        AddPrice(plan);
        plan.Line("", Theme.Note with { Color = Theme.Warning }).Says("It joins no other road").ShownWhen(nameof(BuildModeViewModel.HasLooseRoads));

        AddAccept(bar);
    }

    // It rolls, and tells what comes back from what is to be paid.
    private static void AddPrice(CanvasRect plan)
    {
        var price = plan.Group("Price").AsRow(12, default, Align.Center);
        price.SceneObject.Add<BuildCostViewModel>();
        price.SceneObject.Add<BuildCostBinder>().BindProperty = nameof(BuildModeViewModel.PlanningCost);
        price.Line("", Theme.Value with { Color = Theme.GoodText }).Says("Free").ShownWhen(nameof(BuildCostViewModel.GetCostState), CostState.FREE);
        AddAmount(price, CostState.CAN_AFFORD, Theme.Ink, "{0:N0}");
        AddAmount(price, CostState.CANNOT_AFFORD, Theme.Warning, "{0:N0}");
        AddAmount(price, CostState.REFUND, Theme.GoodText, "+{0:N0}");
    }

    private static void AddAmount(CanvasRect price, CostState state, Color color, string format)
    {
        var amount = price.Row(10).ShownWhen(nameof(BuildCostViewModel.GetCostState), state);
        amount.Picture(Icons.Coin, 52);
        amount.Line("", Theme.Value with { Color = color }).Shows(nameof(BuildCostViewModel.GetCost), format);
    }

    // Grey, and deaf, while there is nothing to build.
    private static void AddAccept(CanvasRect bar)
    {
        var accept = bar.Group("RoadAccept").AsRow(0, default, Align.Center);
        accept.SceneObject.Add<HitArea>();
        var disabler = accept.SceneObject.Add<ButtonDisablerNoPlanning>();
        disabler.EnabledIndicator = accept.ButtonFace("…", ButtonLook.Good, Icons.Check).Says("Build").Asking(height: FaceHeight)
            .Calls(nameof(BuildModeViewModel.OnApplyButton)).SceneObject;
        disabler.DisabledIndicator = accept.ButtonFace("…", ButtonLook.Soft, Icons.Check).Says("Build").Asking(height: FaceHeight).SceneObject;
        disabler.DisabledIndicator.Add<CanvasGroup>().Alpha = 0.5f;
    }

    private static void AddArrows(CanvasRect screen)
    {
        const float Size = 104;
        var place = CanvasRect.New("Arrows", screen).Over();
        var arrows = place.SceneObject.Add<RoadArrowsViewModel>();
        arrows.Arrows =
        [
            Arrow(nameof(RoadArrowsViewModel.ShowsX)),
            Arrow(nameof(RoadArrowsViewModel.ShowsX)),
            Arrow(nameof(RoadArrowsViewModel.ShowsZ)),
            Arrow(nameof(RoadArrowsViewModel.ShowsZ)),
        ];

        CanvasRect Arrow(string isShown)
        {
            var arrow = CanvasRect.New("Arrow", place).Sized(Size, Size).At(Align.Center);
            arrow.Picture(Icons.Right, Size, Theme.CardColor).At(Align.Center);
            return arrow.ShownWhen(isShown);
        }
    }
}
