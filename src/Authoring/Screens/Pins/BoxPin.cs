using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Pins;

/// <summary>Over a mystery box: the time until it opens, and then a call to open it.</summary>
internal static class BoxPin
{
    public static ScreenContent Screen { get; } = new("MysteryBoxTimer", static () =>
    {
        var face = PinFaces.New<MysteryBoxTimerViewModel>();
        face.Picture(Icons.Clock, 40, Icons.Clock.IsColored ? Color.White : Theme.Quiet).ShownWhen(nameof(MysteryBoxTimerViewModel.TimeLeftNonZero));
        face.Line("", Theme.Value).Shows(nameof(MysteryBoxTimerViewModel.TimeLeftFormatted)).ShownWhen(nameof(MysteryBoxTimerViewModel.TimeLeftNonZero));
        face.Picture(Icons.Gift, 44, Icons.Gift.IsColored ? Color.White : Theme.GoodText).ShownWhen(nameof(MysteryBoxTimerViewModel.TimeLeftNonZero), false);
        face.Line("", Theme.Value with { Color = Theme.GoodText }).Says("Open").ShownWhen(nameof(MysteryBoxTimerViewModel.TimeLeftNonZero), false);
        return face.RootOf();
    });
}
