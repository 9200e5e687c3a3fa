using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Hud;

/// <summary>What the player owns, top left: a plate for each kind of money. Its sign is where rewards land.</summary>
internal static class Wealth
{
    public const string Landed = "landed";

    private const float Margin = 40;
    private const float Height = 96;

    private static readonly AnimationController Sign = MakeSign();

    /// <summary>The signs, by currency.</summary>
    public static Dictionary<string, SceneObject> AddTo(CanvasRect hud)
    {
        var row = hud.Row().At(Align.TopLeft, Margin, Margin);
        row.SceneObject.Name = "Wealth";
        row.SceneObject.Add<Locator>().type = LocatorType.TOP_BAR;
        var slide = row.SceneObject.Add<HUDTween>();
        (slide.id, slide.OffScreenDelta, slide.InSeconds, slide.OutSeconds) = ("TopBar", new Vector3(0, 300, 0), 0.25f, 0.2f);
        return new() { [Currencies.Coin] = AddCounter(row, Currencies.Coin, Icons.Coin), [Currencies.Cash] = AddCounter(row, Currencies.Cash, Icons.Gem) };
    }

    private static SceneObject AddCounter(CanvasRect row, string currency, Icon icon)
    {
        var plate = row.Panel(currency).AsRow(16, new Edges(18, 32, 0, 0)).Asking(height: Height);
        plate.SceneObject.Add<HudCurrencyTrackingViewModel>().CurrencyId = currency;
        plate.SceneObject.Add<ViewModelBinder>().SpawnEvent = BindEvents.Start;
        plate.SceneObject.Get<ViewModelBinder>()!.SelfInitialize = true;

        var sign = plate.Group("Sign").Asking(68, 68);
        sign.SceneObject.Add<Animator>().Controller = Sign;
        sign.Picture(icon, 68).At(Align.Center).SceneObject.Name = "Icon";
        AddSparks(sign, currency);

        var column = plate.Column(2, Align.Center);
        var line = column.Row(12);
        var number = line.Text("0", Theme.Number);
        (number.HasEvenDigits, number.Wraps) = (true, false);
        number.SceneObject.Add<Counter>().Label = number;
        number.SceneObject.Add<UICounterBinder>().BindProperty = nameof(CurrencyTrackingViewModel.CurrencyAmount);
        line.Line("", Theme.Note with { Color = Theme.GoodText }).Shows(nameof(CurrencyTrackingViewModel.CurrencyRate), "+{0:N0}/h")
            .ShownWhen(nameof(CurrencyTrackingViewModel.CurrencyHasRate));
        column.ProgressBar(0, Theme.Coin, 200, 8).Shows(nameof(CurrencyTrackingViewModel.CurrencyMaxPercent))
            .ShownWhen(nameof(CurrencyTrackingViewModel.CurrencyHasMax));
        return sign.SceneObject;
    }

    // They sprinkle out of the sign while money comes in.
    private static void AddSparks(CanvasRect sign, string currency)
    {
        var sparks = new SceneObject("Sparks", sign.SceneObject).Add<ParticleSystem>();
        (sparks.Rate, sparks.Shape, sparks.ShapeRadius) = (0, ParticleShape.Disc, 20);
        (sparks.StartSpeed, sparks.Gravity, sparks.StartLifetime) = (new(60, 200), 300, new(0.35f, 0.7f));
        (sparks.StartSize, sparks.SizeOverLifetime) = (new(8, 18), Curve.Through((0, 1), (0.6f, 0.9f), (1, 0)));
        sparks.StartColor = currency == Currencies.Coin ? Color.Rgb(0xFFD766) : Color.Rgb(0x9FE0F7);
        sparks.SceneObject.Add<ParticleRenderer>();
        var binder = sparks.SceneObject.Add<UIParticleBinder>();
        (binder.BindProperty, binder.Particles) = (nameof(HudCurrencyTrackingViewModel.GetCoinParticleRate), [sparks]);
    }

    // A quarter larger for a moment.
    private static AnimationController MakeSign()
    {
        var rest = new AnimationClip("rest");
        var swell = new AnimationClip("swell").Scale("Icon", Curve.Through((0, 1), (0.07f, 1.25f), (0.22f, 1)));
        var controller = new AnimationController("CounterSign").Trigger(Landed);
        controller.State("rest", rest);
        controller.State("swell", swell);
        controller.GoFromAny("swell").If(Landed);
        controller.Go("swell", "rest").AtEnd();
        return controller;
    }
}
