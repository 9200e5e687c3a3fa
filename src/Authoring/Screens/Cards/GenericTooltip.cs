using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>A bubble with a few words; its tail points at what they are about.</summary>
internal static class GenericTooltip
{
    private const float Width = 560;
    private const float Distance = 64;
    private const float Tail = 48;

    public static ScreenContent Screen { get; } = new(nameof(GenericTooltip), static () => Build<TooltipViewModel>());

    /// <param name="fill">What else stands in the bubble.</param>
    public static SceneObject Build<T>(Action<CanvasRect>? fill = null)
        where T : TooltipViewModel, new()
    {
        var bubble = Bubble<T>();
        var root = bubble.Parent!.SceneObject;
        root.Add<ViewportFollower>();
        bubble.Text("", Theme.Value).ShowsText("Dialogs", nameof(TooltipViewModel.GetHeaderLocKey)).ShownWhen(nameof(TooltipViewModel.GetState), 0);
        bubble.Text("", Theme.Note with { Size = 32 }).ShowsText("Dialogs", nameof(TooltipViewModel.GetBodyLocKey));
        fill?.Invoke(bubble);
        return root;
    }

    /// <summary>An empty bubble, whose parent stands where its tail points to, with the view model on it.</summary>
    public static CanvasRect Bubble<T>(float width = Width)
        where T : ViewModelBase, new()
    {
        var root = CanvasRect.New("Tooltip").Sized(0, 0).At(Align.Center);
        root.SceneObject.Add<T>();
        root.SceneObject.Add<Tooltip>();
        var place = root.SceneObject.Add<TooltipPositioner>();

        var tip = CanvasRect.New("Tip", root).Sized(0, 0).At(Align.Center);
        var point = CanvasRect.New("Tail", tip).Sized(Tail, Tail).At(Align.Center, Distance, 0);
        point.LocalEulerAngles = new(0, 0, 45);
        var box = point.SceneObject.Add<Box>();
        (box.Color, box.Radius, box.TakesInput) = (Theme.CardColor, 8, false);
        var anchor = CanvasRect.New("Anchor", tip).Sized(0, 0).At(Align.Center, Distance, 0);

        var bubble = CanvasRect.New("Bubble", root).At(Align.Center).AsColumn(8, new Edges(32, 24)).Fitted(width: false).Asking(width);
        bubble.Width = width;
        bubble.Plate(Theme.CardColor).ShadowSoftness = 16;
        (place.Tip, place.Anchor90, place.Anchor45, place.Bubble) = ([tip], anchor, anchor, [bubble]);
        return bubble;
    }
}
