using Spirefold.Authoring.Screens.Season;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Hud;

/// <summary>The season among the tools: the last step that was reached, and the way to the next one around it. A finished task shows its plate above.</summary>
internal static class SeasonTool
{
    private const float Width = 136;
    private const float RingSize = 76;
    private const float PlateWidth = 740;
    private const float PlateHeight = 116;

    private const float ProjectsHeight = HudParts.ToolHeight + 80;

    /// <returns>Where points land.</returns>
    public static SceneObject AddTo(CanvasRect row, CanvasRect bar)
    {
        // It is always there, since it lets seasons begin.
        var place = row.Group("Season").AsRow(0);
        place.SceneObject.Add<BattlePassHudViewModel>();
        AddPlate(place, bar);
        var contents = place.Group().AsRow(0).ComesWith(ProtoFeature.BattlePass, "BattlePassHudContents");
        var tool = contents.Group().AsColumn(2, new Edges(0, 0, 10, 12), Align.Center).Asking(Width, HudParts.ToolHeight).ComesWith(ProtoFeature.BattlePass, "BattlePassHud");
        tool.Plate(Theme.PanelColor);
        var frame = tool.Group("Way").Asking(Width, RingSize - 6);
        frame.SceneObject.Add<Animator>().Controller = Wealth.Sign;
        var ring = CanvasRect.New("Icon", frame).Sized(RingSize, RingSize).At(Align.Center);
        var way = ring.Dial(0, RingSize, Theme.Accent);
        way.SceneObject.Add<UIFillBinder>().BindProperty = nameof(BattlePassHudViewModel.WayToNextStep);
        ((CanvasRect)way.Transform.Parent!).At(Align.Center);
        ring.Line("", Theme.Value, Align.Center).Over().Shows(nameof(BattlePassHudViewModel.Step)).ShownWhen(nameof(BattlePassHudViewModel.HasStep));
        ring.Picture(SeasonTrack.Point, 44).At(Align.Center).ShownWhen(nameof(BattlePassHudViewModel.HasStep), false);
        tool.Line("", Theme.Note with { Color = Theme.Ink }, Align.Center).Says("Season");
        tool.SceneObject.Add<PressEffect>();
        tool.Calls(nameof(BattlePassHudViewModel.OpenBattlePassDialog));
        ((CanvasRect)tool.Badge("").Shows(nameof(BattlePassHudViewModel.BadgeCount)).Transform.Parent!).ShownWhen(nameof(BattlePassHudViewModel.HasBadge));
        LetShake(ring);
        return frame.SceneObject;
    }

    /// <summary>It stands above the tools, and where they have no room side by side, above the projects too.</summary>
    private static void AddPlate(CanvasRect place, CanvasRect bar)
    {
        var above = CanvasRect.New("Announcement", bar).Over();
        var shape = above.SceneObject.Add<ShapedInset>();
        (shape.Wide, shape.Upright, shape.Narrow) = (Above(0), Above(ProjectsHeight), HudParts.NarrowScreen);
        var plate = CanvasRect.New("Plate", place).Sized(PlateWidth, PlateHeight).AsRow(18, new Edges(20, 28, 0, 0));
        plate.Plate(Theme.CardColor);
        plate.SceneObject.Add<CanvasGroup>();
        plate.ComesUp("BattlePassToast");
        plate.Picture(SeasonTrack.Point, 76).ShownWhen(nameof(BattlePassHudViewModel.IsReminding));
        plate.Picture(Icons.Check, 56, Theme.GoodText).ShownWhen(nameof(BattlePassHudViewModel.IsReminding), false);
        var words = plate.Column(0, Align.Left).Growing();
        words.Line("", Theme.Note).Says("Task complete").ShownWhen(nameof(BattlePassHudViewModel.IsReminding), false);
        words.Text("", Theme.Value with { Size = 32 }).ShowsText(
            "BattlePass",
            nameof(BattlePassHudViewModel.GetToastLocKey),
            new LocReplacement { ReplacementKey = "num", PropertyName = nameof(BattlePassHudViewModel.GetToastTaskTargetProgress), Type = ReplacementType.Number, StringFormat = "#,0" },
            new LocReplacement { ReplacementKey = "level", PropertyName = nameof(BattlePassHudViewModel.GetToastTaskLevel) },
            Token("item", nameof(BattlePassHudViewModel.GetToastTaskItemToken)),
            Token("building", nameof(BattlePassHudViewModel.GetToastTaskBuildingToken)),
            Token("critter", nameof(BattlePassHudViewModel.GetToastTaskCritterToken)),
            Token("type", nameof(BattlePassHudViewModel.GetToastTaskTypeToken)));

        // The prize stands beside the word that takes it.
        var points = plate.Group("Points").Asking(76, 96).ShownWhen(nameof(BattlePassHudViewModel.IsReminding), false);
        points.Line("", Theme.Value, Align.Center).Over().Shows(nameof(BattlePassHudViewModel.ToastRewards));
        plate.Tag("", Theme.GoodPlate).Says("Take");
        plate.SceneObject.Add<PressEffect>();
        plate.Calls(nameof(BattlePassHudViewModel.TakeTask));
        place.SceneObject.Get<BattlePassHudViewModel>()!.Plate = plate.SceneObject;

        // It goes on showing what the tool knows.
        foreach (var binder in plate.SceneObject.GetAllBelow<UIBinderBase>(includeInactive: true))
        {
            binder.HostViewModel = place.SceneObject.Get<BattlePassHudViewModel>();
        }

        plate.SetParent(above, keepWorldPose: false);
        plate.At(Align.BottomRight, Theme.Margin, 0);

        static Edges Above(float others) => new(0, 0, 0, Theme.Margin + HudParts.ToolHeight + Theme.Gap + others);

        static LocReplacement Token(string name, string member) => new() { ReplacementKey = name, PropertyName = member, Type = ReplacementType.Token };
    }

    /// <summary>Now and then, while points wait.</summary>
    private static void LetShake(CanvasRect ring)
    {
        var hud = ring.SceneObject.GetAbove<UIRootViewModel>()!;
        hud.QuestShakeDuration = 0.7f;
        hud.QuestShakeRotZ = Curve.Through((0, 0), (0.12f, 12), (0.32f, -10), (0.55f, 7), (0.78f, -4), (1, 0));
        hud.QuestShakeScale = Curve.Through((0, 1), (0.2f, 1.16f), (0.8f, 1.1f), (1, 1));
        var shake = ring.SceneObject.Add<BuildToolShakeBinder>();
        (shake.HostViewModel, shake.BindProperty) = (hud, nameof(UIRootViewModel.GetDailyQuestShake));
    }
}
