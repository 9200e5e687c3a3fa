using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Pins;

/// <summary>Pins over the signs of land for sale.</summary>
internal static class LandPins
{
    private static readonly TextLook White = Theme.Value with { Color = Theme.CardColor };

    /// <summary>The city score that the next land asks for. A special parcel asks for nothing more.</summary>
    public static ScreenContent Price { get; } = new("SubdivisionSignPick", static () =>
    {
        var (special, later) = PinFaces.NewPair<SubdivisionSignPickViewModel>(nameof(SubdivisionSignPickViewModel.IsPremium));
        special.Calling().Picture(Icons.Check, 40, Theme.CardColor);
        var pin = special.RootOf().Get<GuitarPick>()!;
        (pin.GivesWay, pin.Words) = (true, special.Line("", White).Says("Take this land").SceneObject);
        later.Telling().Line("", White with { Weight = FontWeight.SemiBold }).Says("New land at");
        later.Picture(Pictures.Cup, 40);
        later.Line("", White).Shows(nameof(SubdivisionSignPickViewModel.SignText));
        return special.RootOf();
    });

    /// <summary>One tap, and it is the player's.</summary>
    public static ScreenContent Ready { get; } = new("UnlockGuitarPick", static () =>
    {
        var face = PinFaces.New().Calling();
        face.Picture(Icons.Check, 40, Theme.CardColor);
        face.RootOf().Get<GuitarPick>()!.Words = face.Line("", White).Says("Take this land").SceneObject;
        return face.RootOf();
    });
}
