using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Hud;

/// <summary>How rewards fly to where they are counted: up and aside first, then ever faster, and they land from below.</summary>
internal static class Flights
{
    private const float Seconds = 0.6f;
    private const float IconSize = 48;

    private static DooberMotionParameters Motion { get; } = new()
    {
        PositionCurve = new Curve(new CurveKey(0, 0, 0.6f, 0.6f), new CurveKey(Seconds, 1, 2.6f, 2.6f)),
        ScaleCurve = Curve.Through((0, 0.6f), (0.15f, 1.15f), (0.45f, 1), (Seconds, 0.75f)),
        ControlPoints = [new(0.25f, 0.45f, -0.55f, -0.2f)],
    };

    // A short streak of light.
    private static SceneObject Tail { get; } = Template.Author(static () =>
    {
        var root = new SceneObject("Tail");
        var trail = root.Add<TrailRenderer>();
        (trail.Lifetime, trail.Step, trail.StartWidth, trail.EndWidth) = (0.1f, 10, 32, 0);
        (trail.StartColor, trail.EndColor) = (Color.Rgb(0xFFF3C4, 0.4f), Color.Rgb(0xFFF3C4, 0));
        return root;
    });

    /// <summary>An icon for each currency that flies, under the name that its flight asks for.</summary>
    public static IEnumerable<SceneObject> Icons => Currencies.All.OfType<ProtoCurrency>().Select(static money => Template.Author(() =>
    {
        var icon = CanvasRect.New(NameOf(money.id)).SceneObject.Add<Image>();
        (icon.Sprite, icon.KeepsAspect, icon.TakesInput) = (Pictures.All.First(p => p.Name == money.Icon), true, false);
        return icon.Sized(IconSize, IconSize).SceneObject;
    }));

    /// <param name="place">Where rewards fly.</param>
    /// <param name="signs">Where each currency lands.</param>
    public static void AddTo(CanvasRect place, IEnumerable<KeyValuePair<string, SceneObject>> signs) =>
        place.SceneObject.Add<DooberParamContainer>().NamedDooberParams = [.. signs.Select(static sign => To(sign.Key, sign.Value))];

    private static DooberParamsAndString To(string currency, SceneObject counter) => new(currency, new DooberParams
    {
        AuthoredTargeting = new() { EndTarget = counter, TriggerNameToSendToEndTarget = Wealth.Landed },
        DooberMotion = Motion,
        PrefabPath = NameOf(currency),
        Tail = Tail,
    });

    private static string NameOf(string currency) => $"Flying{currency}";
}
