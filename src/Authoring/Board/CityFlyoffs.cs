using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Authoring.Board;

/// <summary>Words on a white plate that pop up over a point of the city, rise, and are gone.</summary>
internal static class CityFlyoffs
{
    private const string Texts = "Dialogs";

    // Above what they belong to.
    private const float Lift = 60;

    public static SceneObject Amount => Make<FlyoffTextSimple>("CityFlyoff", static words => words.ShowsText(
        Texts,
        nameof(Flyoff.GetLocKey),
        new LocReplacement { ReplacementKey = "num", PropertyName = nameof(FlyoffTextSimple.GetAmount), Type = ReplacementType.Number, StringFormat = "N0" }));

    public static SceneObject Discovery => Make<FlyoffTextLocToken>("DiscoveryFlyoff", static words => words.ShowsText(
        Texts,
        nameof(Flyoff.GetLocKey),
        new LocReplacement { ReplacementKey = "name", PropertyName = nameof(FlyoffTextLocToken.GetLocToken), Type = ReplacementType.Token },
        new LocReplacement { ReplacementKey = "num", PropertyName = nameof(FlyoffTextLocToken.GetInteger), Type = ReplacementType.Number, StringFormat = "N0" }));

    /// <summary>All that a heart brings: there is time to read who left it.</summary>
    public static SceneObject Visitor => Make<FlyoffTextVisitor>("VisitorFlyoff", static words => words.ShowsText(
        Texts,
        nameof(Flyoff.GetLocKey),
        new LocReplacement { ReplacementKey = "name", PropertyName = nameof(FlyoffTextVisitor.GetVisitorName), Type = ReplacementType.Token }), seconds: 3);

    public static SceneObject Relocation => Make<FlyoffTextSimple>("RelocateFlyoff", static words => words.Says(new TextName(Texts, "RelocateFlyoff")));

    public static SceneObject Progress => Template.Author(static () =>
    {
        var plate = Begin<FlyOffProgressBar>("ProgressFlyoff", nameof(FlyOffProgressBar.Alpha), out var bar);
        (bar.DurationSeconds, bar.BarAnimDurationSeconds, bar.AlphaCurve) = (2, 0.8f, Curve.Through((0, 0), (0.08f, 1), (0.85f, 1), (1, 0)));

        // It hangs from its place, so that what rises from there is seen.
        plate.AsColumn(10, new Edges(28, 16), Align.Top).Pivot = Align.Top.Point();
        plate.Line("", Theme.Value, Align.Center).ShowsText(
            Texts,
            nameof(FlyOffProgressBar.LocKey),
            new LocReplacement { ReplacementKey = "num1", PropertyName = nameof(FlyOffProgressBar.CurrentValue), Type = ReplacementType.Number, StringFormat = "N0" },
            new LocReplacement { ReplacementKey = "num2", PropertyName = nameof(FlyOffProgressBar.MaxValue), Type = ReplacementType.Number, StringFormat = "N0" },
            new LocReplacement { ReplacementKey = "sprite", PropertyName = nameof(FlyOffProgressBar.SpriteTag) });
        plate.ProgressBar(0, Theme.Good, 220, 18).Shows(nameof(FlyOffProgressBar.Ratio));
        return plate.Root();
    });

    private static SceneObject Make<T>(string name, Action<Label> say, float seconds = 1.8f)
        where T : Flyoff, new() => Template.Author(() =>
    {
        var plate = Begin<T>(name, nameof(Flyoff.GetAlpha), out var view);
        view.DurationSeconds = seconds;
        view.ScaleCurve = Curve.Through((0, 0.3f), (0.08f, 1.12f), (0.15f, 1), (1, 1));
        view.RiseCurve = Curve.Through((0, 0), (1, 110));
        view.AlphaCurve = Curve.Through((0, 0), (0.06f, 1), (0.8f, 1), (1, 0));
        plate.AsRow(0, new Edges(30, 14), Align.Center);
        say(plate.Line("", Theme.Value, Align.Center));
        return plate.Root();
    });

    // What follows the place, in it what moves, in that what fades.
    private static CanvasRect Begin<T>(string name, string alphaMember, out T view)
        where T : ViewModelBase, new()
    {
        var root = CanvasRect.New(name).Sized(1, 1);
        root.SceneObject.Add<ViewportFollower>();
        var mover = CanvasRect.New("Mover", root).Sized(1, 1).At(Align.Center, 0, Lift);
        view = mover.SceneObject.Add<T>();
        var plate = mover.Group("Plate").At(Align.Center);
        plate.Plate(Theme.PanelColor).TakesInput = false;
        plate.SceneObject.Add<CanvasGroup>().TakesInput = false;
        plate.SceneObject.Add<UIAlphaBinder>().BindProperty = alphaMember;
        return plate;
    }

    private static SceneObject Root(this CanvasRect plate) => plate.Parent!.Parent!.SceneObject;
}
