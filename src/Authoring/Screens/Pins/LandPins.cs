using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Pins;

/// <summary>Pins over the signs of land for sale.</summary>
internal static class LandPins
{
    /// <summary>The city score that the next land asks for.</summary>
    public static ScreenContent Price { get; } = new("SubdivisionSignPick", static () =>
    {
        var white = Theme.Value with { Color = Theme.CardColor };
        var face = PinFaces.New<SubdivisionSignPickViewModel>(PinKind.Sign).Telling();
        face.Line("", white with { Weight = FontWeight.SemiBold }).Says("New land at");
        face.Picture(Pictures.Cup, 40);
        face.Line("", white).Shows(nameof(SubdivisionSignPickViewModel.SignText));
        return face.RootOf();
    });

    /// <summary>One tap, and it is the player's. There are few of them, and none matters more: they are larger than other pins.</summary>
    public static ScreenContent Ready { get; } = new("UnlockGuitarPick", static () =>
    {
        var face = PinFaces.New(PinKind.Call).Rimmed(Theme.Good);
        var pin = face.RootOf().Get<GuitarPick>()!;
        (pin.MinZoomScale, pin.MaxZoomScale, pin.WordsFrom) = (1, 1.3f, 0.2f);
        face.Picture(CityIcons.Land, 52);
        pin.Words = face.Line("", Theme.Value with { Color = Theme.GoodText }).Says("New land").SceneObject;
        return face.RootOf();
    });
}
