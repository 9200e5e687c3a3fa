using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Pins;

/// <summary>Pins over heroes and animals who want something of the player.</summary>
internal static class InhabitantPins
{
    /// <summary>He would earn something for the player.</summary>
    public static ScreenContent Ready { get; } = new("CitizenGuitarPick", static () =>
    {
        var face = PinFaces.New<HeroOfferPickViewModel>().Rimmed(Theme.Good);
        var offer = face.Row(12);
        offer.Picture(Icons.Chat, 40, Theme.Ink);
        offer.Line("+", Theme.Value);
        face.RootOf().Get<GuitarPick>()!.Words = offer.SceneObject;
        face.Picture(null, 44).Shows(nameof(HeroOfferPickViewModel.GetRewardIcon));
        return face.RootOf();
    });

    /// <summary>A hero has risen, or a building can. The arrow belongs to merging.</summary>
    public static ScreenContent LevelUp { get; } = new("LevelUpGuitarPick", static () =>
    {
        var face = PinFaces.New().Rimmed(Theme.Coin);
        face.Picture(Icons.Star, 48);
        face.RootOf().Get<GuitarPick>()!.Words = face.Line("", Theme.Value).Says("New level").SceneObject;
        return face.RootOf();
    });

    /// <summary>It wants several taps, and says how many.</summary>
    public static ScreenContent Animal { get; } = new("CritterGuitarPick", static () =>
    {
        var face = PinFaces.New<AnimalPickViewModel>();
        face.Picture(CityIcons.Paw, 44, Theme.Accent);
        face.Line("", Theme.Value).Shows(nameof(AnimalPickViewModel.TapsLeft));
        return face.RootOf();
    });

    /// <summary>It is full of coins.</summary>
    public static ScreenContent Balloon { get; } = new("BalloonGuitarPick", static () =>
    {
        var face = PinFaces.New().Rimmed(Theme.Good);
        face.Picture(Icons.Coin, 44);
        return face.RootOf();
    });

    public static ScreenContent Bubble { get; } = new("HeroBubble", static () =>
    {
        var face = PinFaces.New<HeroBubbleViewModel>();
        face.Line("", Theme.Body).ShowsText("Heroes", nameof(HeroBubbleViewModel.GetHeroBubbleText));
        return face.RootOf();
    });
}
