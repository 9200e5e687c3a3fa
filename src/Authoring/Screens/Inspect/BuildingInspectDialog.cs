using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Inspect;

/// <summary>The panel beside a building that the player looks at. Upright it lies at the lower edge.</summary>
internal static class BuildingInspectDialog
{
    public const float Width = 720;

    private const float Padding = 24;

    public static ScreenContent Screen { get; } = new(
        nameof(BuildingInspectDialog),
        Build,
        static () => GameboardInputSystem.Instance.Inspect(Samples.Home),
        static () => GameboardInputSystem.Instance.Inspect(Samples.Shop));

    private static SceneObject Build()
    {
        var screen = CanvasRect.New("Screen").Over();
        screen.SceneObject.Add<InspectBuildingViewModel>();
        var slide = screen.SceneObject.Add<DialogTween>();
        (slide.TweenDirection, slide.InSeconds, slide.OutSeconds) = (DialogTween.eTweenDirection.Left, 0.25f, 0.2f);

        var card = screen.Group("Card").AsCard(Width, Padding);
        card.SceneObject.Add<InputBlocker>();
        var place = card.SceneObject.Add<ShapedPlace>();
        (place.Wide, place.Upright, place.Margin) = (Align.Right, Align.Bottom, Theme.Margin);
        AddHead(card);
        AddFoot(card, nameof(InspectBuildingViewModel.HasNoRoad)).Text("", Theme.Note with { Color = Theme.Warning }).Growing().Says("Cars need a road. They bring coins to tap.");
        AddFoot(card, nameof(InspectBuildingViewModel.WorksOffRoad)).Text("", Theme.Note).Growing().Says("It helps its neighbors. A road would bring visitors, too.");
        card.Column(12).Lists(nameof(InspectBuildingViewModel.GetCards), InspectCard.Card);
        AddNextLevel(card);
        return screen.SceneObject;
    }

    /// <summary>How the building becomes a better one, and what that costs.</summary>
    private static void AddNextLevel(CanvasRect card)
    {
        var level = new LocReplacement { ReplacementKey = "level", PropertyName = nameof(InspectBuildingViewModel.NextLevel) };
        var gain = AddFoot(card, nameof(InspectBuildingViewModel.CanMerge));
        gain.Line("", Theme.Note).Says("Merging adds");
        gain.Picture(Pictures.Cup, 40);
        gain.Line("", Theme.Note with { Weight = FontWeight.Bold, Color = Theme.Ink }).Shows(nameof(InspectBuildingViewModel.MergeGain), "+{0:N0}");
        var merge = card.ButtonFace("…", ButtonLook.Main);
        merge.Words().Says("Merge to level {level}", level);
        merge.Picture(Icons.Coin, 48);
        merge.Line("", Theme.Value with { Color = Theme.CardColor }).Shows(nameof(InspectBuildingViewModel.MergeCost), "{0:N0}");
        merge.Calls(nameof(InspectBuildingViewModel.OnMergeButton)).ShownWhen(nameof(InspectBuildingViewModel.CanMerge));

        var later = AddFoot(card, nameof(InspectBuildingViewModel.MergesLater));
        later.Line("", Theme.Note).Says("Level {level}: merge two for", level);
        later.Picture(Icons.Coin, 40);
        later.Line("", Theme.Note with { Weight = FontWeight.Bold, Color = Theme.Ink }).Shows(nameof(InspectBuildingViewModel.MergeCost), "{0:N0}");
        AddFoot(card, nameof(InspectBuildingViewModel.MergesLater)).Text("", Theme.Note).Growing().Says("Merges cost more as your city grows");
        AddFoot(card, nameof(InspectBuildingViewModel.NeedsTwin)).Text("", Theme.Note).Growing().Says("Level {level}: merge it, once you have another", level);
        AddFoot(card, nameof(InspectBuildingViewModel.GrowsByAnimals)).Text("", Theme.Note).Growing().Says("Level {level}: tap animals, they come to live here", level);
    }

    private static CanvasRect AddFoot(CanvasRect card, string isShown) =>
        card.Group("Foot").AsRow(12, new Edges(Padding, Padding, 0, 0)).ShownWhen(isShown);

    private static void AddHead(CanvasRect card)
    {
        var head = card.Row().Asking(height: 96);
        var level = head.LevelBadge("", Theme.Good).Shows(nameof(InspectBuildingViewModel.LevelNum));
        level.Transform.Parent!.SceneObject.Add<UIColorBinder>().BindProperty = nameof(InspectBuildingViewModel.RarityColorBackground);
        var names = head.Column(0).Growing();
        names.Line("", Theme.Title).Says("{name}", Token("name", nameof(InspectBuildingViewModel.BuildingName))).MinFontSize = Theme.Note.Size;
        names.Line("", Theme.Note).Says(
            "{kind} · City score +{score}",
            Token("kind", nameof(InspectBuildingViewModel.ZoneName)),
            new LocReplacement { ReplacementKey = "score", PropertyName = nameof(InspectBuildingViewModel.CityScore), Type = ReplacementType.Number, StringFormat = "N0" });
        head.RoundFace(Icons.Close).Calls(nameof(InspectBuildingViewModel.OnCloseButton));
    }

    private static LocReplacement Token(string key, string member) => new() { ReplacementKey = key, PropertyName = member, Type = ReplacementType.Token };
}
