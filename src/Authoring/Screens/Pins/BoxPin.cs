using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Pins;

/// <summary>Over a mystery box: the time until it opens, and then a call to open it.</summary>
internal static class BoxPin
{
    public static ScreenContent Screen { get; } = new("MysteryBoxTimer", static () =>
    {
        var (closed, ready) = PinFaces.NewPair<MysteryBoxTimerViewModel>(nameof(MysteryBoxTimerViewModel.TimeLeftNonZero));
        closed.Telling().Picture(Icons.Clock, 40, Theme.CardColor);
        closed.Line("", Theme.Value with { Color = Theme.CardColor }).Shows(nameof(MysteryBoxTimerViewModel.TimeLeftFormatted));
        ready.Calling().Picture(Icons.Gift, 40, Theme.CardColor);
        ready.RootOf().Get<GuitarPick>()!.Words = ready.Line("", Theme.Value with { Color = Theme.CardColor }).Says("Open").SceneObject;
        return closed.RootOf();
    });
}
