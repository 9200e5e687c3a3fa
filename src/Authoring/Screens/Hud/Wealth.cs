using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Hud;

/// <summary>What the player owns: a plate for each kind of money. Its sign is where rewards land.</summary>
internal static class Wealth
{
    public const string Landed = "landed";

    /// <summary>Lets the "Icon" below it swell when something lands there.</summary>
    public static readonly AnimationController Sign = MakeSign();

    // Long enough to be noticed beside a merge, and no wider than the plate.
    private static readonly Curve RateRises = Curve.Through((0, 1), (0.2f, 1.2f), (0.9f, 1.2f), (1.2f, 1));

    /// <summary>The signs, by currency.</summary>
    public static Dictionary<string, SceneObject> AddTo(CanvasRect bar)
    {
        var row = bar.Row().At(Align.TopLeft, Theme.Margin, Theme.Margin).SlidesAway("TopBar", HudParts.Up);
        row.SceneObject.Name = "Wealth";
        return new()
        {
            [Currencies.Coin] = AddCounter(row, Currencies.Coin, Icons.Coin, ProtoFeature.Coins),
            [Currencies.Cash] = AddCounter(row, Currencies.Cash, Icons.Gem, ProtoFeature.Cash),
        };
    }

    private static SceneObject AddCounter(CanvasRect row, string currency, Icon icon, ProtoFeature feature)
    {
        var plate = row.Panel(currency).AsRow(16, new Edges(18, 32, 0, 0)).Asking(height: HudParts.CounterHeight).ComesWith(feature, currency + "Counter");
        var counter = plate.SceneObject.Add<HudCurrencyTrackingViewModel>();
        (counter.CurrencyId, counter.HighlightScale) = (currency, RateRises);
        plate.SceneObject.Add<PressEffect>();
        plate.SceneObject.Add<BasicButton>().OnTap.Listen(counter, nameof(HudCurrencyTrackingViewModel.Ask));

        var sign = plate.Group("Sign").Asking(68, 68);
        sign.SceneObject.Add<Animator>().Controller = Sign;
        sign.SceneObject.Add<LandingChime>().SoundId = $"{currency}Landing";
        sign.Picture(icon, 68).At(Align.Center).SceneObject.Name = "Icon";

        // They sprinkle out of the sign while money comes in.
        AddSparks(sign, currency, 0, nameof(HudCurrencyTrackingViewModel.GetCoinParticleRate));

        var column = plate.Column(2, Align.Center);
        var line = column.Row(12).OnBaseline();
        var number = line.Text("0", Theme.Number);
        number.Wraps = false;
        number.SceneObject.Add<Counter>().Label = number;
        number.SceneObject.Add<UICounterBinder>().BindProperty = nameof(CurrencyTrackingViewModel.CurrencyAmount);
        var rate = line.Line("", Theme.Note with { Color = Theme.GoodText }).Shows(nameof(CurrencyTrackingViewModel.CurrencyRateText), "+{0}/h");
        rate.ShownWhen(nameof(CurrencyTrackingViewModel.CurrencyIsGrowing));
        // It swells away from the number.
        rate.Rect.Pivot = new Vector2(0, 0.5f);
        rate.SceneObject.Add<UITransformBinder>().Binds =
        [
            new(nameof(HudCurrencyTrackingViewModel.CurrencyRateScale), TransformComponent.Scale, VectorComponent.X),
            new(nameof(HudCurrencyTrackingViewModel.CurrencyRateScale), TransformComponent.Scale, VectorComponent.Y),
        ];
        line.Line("", Theme.Note with { Color = Theme.Warning }).Says("Full").ShownWhen(nameof(CurrencyTrackingViewModel.CurrencyIsFull));
        if (currency == Currencies.Coin)
        {
            counter.HighlightBankSpeedSoundId = "IncomeRises";
            AddSparks(CanvasRect.New("Rise", rate.Rect).Sized(1, 1).At(Align.Center), currency, 20, nameof(HudCurrencyTrackingViewModel.GetBankSpeedHighlightingParticles));
        }

        column.ProgressBar(0, Theme.Coin, 200, 8).Shows(nameof(CurrencyTrackingViewModel.CurrencyMaxPercent))
            .ShownWhen(nameof(CurrencyTrackingViewModel.CurrencyHasMax));
        return sign.SceneObject;
    }

    private static void AddSparks(CanvasRect place, string currency, float rate, string member)
    {
        var sparks = new SceneObject("Sparks", place.SceneObject).Add<ParticleSystem>();
        (sparks.Rate, sparks.PlaysWhenEnabled, sparks.Shape, sparks.ShapeRadius) = (rate, rate == 0, ParticleShape.Disc, 20);
        (sparks.StartSpeed, sparks.Gravity, sparks.StartLifetime) = (new(60, 200), 300, new(0.35f, 0.7f));
        (sparks.StartSize, sparks.SizeOverLifetime) = (new(8, 18), Curve.Through((0, 1), (0.6f, 0.9f), (1, 0)));
        sparks.StartColor = currency == Currencies.Coin ? Color.Rgb(0xFFD766) : Color.Rgb(0x9FE0F7);
        sparks.SceneObject.Add<ParticleRenderer>();
        var binder = sparks.SceneObject.Add<UIParticleBinder>();
        (binder.BindProperty, binder.Particles) = (member, [sparks]);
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
