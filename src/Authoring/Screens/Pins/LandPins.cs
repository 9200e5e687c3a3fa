using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Pins;

/// <summary>Pins over the signs of land for sale.</summary>
internal static class LandPins
{
    /// <summary>The city score that the land asks for.</summary>
    public static ScreenContent Price { get; } = new("SubdivisionSignPick", static () =>
    {
        var face = PinFaces.New<SubdivisionSignPickViewModel>();
        face.Picture(Pictures.Cup, 40).ShownWhen(nameof(SubdivisionSignPickViewModel.IsPremium), false);
        face.Picture(Icons.Gem, 40).ShownWhen(nameof(SubdivisionSignPickViewModel.IsPremium));
        face.Line("", Theme.Value).Shows(nameof(SubdivisionSignPickViewModel.SignText));
        return face.RootOf();
    });

    /// <summary>One tap, and it is the player's.</summary>
    public static ScreenContent Ready { get; } = new("UnlockGuitarPick", static () =>
    {
        var face = PinFaces.New();
        face.Picture(CityIcons.Land, 48);
        face.Line("", Theme.Value with { Color = Theme.GoodText }).Says("New land");
        return face.RootOf();
    });
}
