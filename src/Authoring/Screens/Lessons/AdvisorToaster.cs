using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Lessons;

/// <summary>An advisor's head and a few words: between the counters, or below them in an upright window. There they hide least of the city.</summary>
internal static class AdvisorToaster
{
    private const float Width = 1000;
    private const float Top = 24;
    private const float BelowCounters = 170;
    private const float Head = 190;
    private const float Rim = 20;

    /// <summary>How far down the screen the words reach.</summary>
    public const float WideBottom = Top + Head + (2 * Rim);

    public const float UprightBottom = BelowCounters + Head + (2 * Rim);

    private static readonly AnimationController Nod = MakeNod();

    public static void AddTo(CanvasRect place)
    {
        var room = CanvasRect.New("AdvisorRoom", place).Over();
        var inset = room.SceneObject.Add<ShapedInset>();
        (inset.Wide, inset.Upright) = (new Edges(0, 0, Top, 0), new Edges(0, 0, BelowCounters, 0));
        var toast = room.Group("AdvisorPop").AsRow(28, new Edges(Rim), Align.Left).Asking(Width).At(Align.Top);
        var slide = toast.SceneObject.Add<HUDTween>();
        (slide.id, slide.StartOffscreen, slide.OffScreenDelta) = ("FTUEToaster", true, new Vector3(0, 700, 0));
        (slide.InSeconds, slide.OutSeconds, slide.EaseInType) = (0.35f, 0.2f, QTween.Ease.EaseOutBack);
        toast.SceneObject.Add<Locator>().type = LocatorType.ADVISOR_POP_PANEL;
        toast.SceneObject.Add<AdvisorPopViewModel>();
        toast.SceneObject.Add<CanvasGroup>();
        // What lies below can still be touched.
        toast.Plate(Theme.CardColor, Theme.CardRadius).TakesInput = false;

        toast.SceneObject.Add<Animator>().Controller = Nod;

        AddHead(toast, nameof(AdvisorPopViewModel.LeftAdvisorImage), nameof(AdvisorPopViewModel.HasLeftAdvisorImage));
        var words = toast.Text("", Theme.Body with { Size = 42 }).Growing();
        words.ShowsText("FTUE", nameof(AdvisorPopViewModel.Text), new LocReplacement { ReplacementKey = "city", PropertyName = nameof(AdvisorPopViewModel.CityName) });
        AddHead(toast, nameof(AdvisorPopViewModel.RightAdvisorImage), nameof(AdvisorPopViewModel.HasRightAdvisorImage));
        toast.RoundFace(Icons.Right, ButtonLook.Main, 104).Calls(nameof(AdvisorPopViewModel.OnNextClicked)).ShownWhen(nameof(AdvisorPopViewModel.HasNextButton));
    }

    // The head comes after the words.
    private static AnimationController MakeNod()
    {
        const string Trigger = "in_from_down";
        var controller = new AnimationController("AdvisorNod").Trigger(Trigger);
        controller.State("rest");
        controller.State("nod", new AnimationClip("nod").Scale("Head", Curve.Through((0, 0.5f), (0.2f, 0.5f), (0.4f, 1.12f), (0.5f, 1))));
        controller.GoFromAny("nod").If(Trigger);
        return controller;
    }

    private static void AddHead(CanvasRect toast, string image, string isThere)
    {
        var disc = toast.Group("Head").Asking(Head, Head);
        disc.Inlay(Head / 2).TakesInput = false;
        disc.Picture(null, Head - 12).At(Align.Center).Shows(image);
        disc.ShownWhen(isThere);
    }
}
