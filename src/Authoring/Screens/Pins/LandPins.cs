using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Pins;

/// <summary>Pins over the signs of land for sale.</summary>
internal static class LandPins
{
    /// <summary>The city score that the land asks for.</summary>
    public static ScreenContent Price { get; } = new("SubdivisionSignPick", static () =>
    {
        var face = PinFaces.New<SubdivisionSignPickViewModel>();
        face.Line("", Theme.Body).Says("New land at").ShownWhen(nameof(SubdivisionSignPickViewModel.IsNext));
        face.Picture(Icons.Lock, 32, Theme.Quiet).ShownWhen(nameof(SubdivisionSignPickViewModel.IsLater));
        face.Picture(Pictures.Cup, 40).ShownWhen(nameof(SubdivisionSignPickViewModel.IsPremium), false);
        face.Picture(Icons.Gem, 40).ShownWhen(nameof(SubdivisionSignPickViewModel.IsPremium));
        face.Line("", Theme.Value).Shows(nameof(SubdivisionSignPickViewModel.SignText));
        return face.RootOf();
    });

    /// <summary>One tap, and it is the player's.</summary>
    public static ScreenContent Ready { get; } = new("UnlockGuitarPick", static () =>
    {
        var face = PinFaces.New().Calling();
        face.Picture(Icons.Check, 40, Theme.CardColor);
        face.Line("", Theme.Value with { Color = Theme.CardColor }).Says("Take this land");
        return face.RootOf();
    });
}
