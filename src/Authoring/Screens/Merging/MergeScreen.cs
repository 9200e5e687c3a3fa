using Spirefold.Authoring.Board;
using Spirefold.Authoring.Screens.Hud;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Merging;

/// <summary>While a building is held the city keeps the screen: a way out, and a word when there is something to say.</summary>
internal static class MergeScreen
{
    public static ScreenContent Screen { get; } = new("Merge", Build, MergeController.ShowStorage);

    public static ScreenContent Compass { get; } = new("MergeCompass", BuildCompass);

    private static SceneObject Build()
    {
        var screen = CanvasRect.New("Merge").Over();
        var mode = screen.SceneObject.Add<MergeModeViewModel>();
        (mode.storageHandlePrefab, mode.MergeCompassPrefab) = (MergeHandle.Handle.Template, Compass.Template);
        (mode.swoopVfxPrefab, mode.swoopVfxPrefabBonus) = (BoardEffects.MergeBurst, BoardEffects.ExtraBurst);
        (mode.buildingDragPower, mode.swoopOutSequenceDelay) = (0.3f, 0.16f);

        var bar = CanvasRect.New("Bar", screen).Over();
        bar.SceneObject.Add<MergeBarViewModel>();

        // Below the counters, whatever the purse holds. The row between is for their second one on a narrow screen, and for the signs to partners.
        var room = CanvasRect.New("Room", bar).Over(new Edges(0, 0, 2 * (HudParts.CounterHeight + Theme.Gap), 0));
        var words = room.Panel("Words").At(Align.Top, 0, Theme.Margin);
        words.Line("", Theme.Body).Shows(nameof(MergeBarViewModel.Text));
        words.ShownWhen(nameof(MergeBarViewModel.HasText));

        var close = CanvasRect.New("Close", screen).Sized(96, 96).At(Align.BottomRight, Theme.Margin, Theme.Margin);
        close.Plate(Theme.CardColor);
        close.SceneObject.Add<PressEffect>();
        close.Picture(Icons.Close, 56, Theme.Ink).At(Align.Center);
        close.Calls(nameof(MergeModeViewModel.OnCloseButton)).ShownWhen(nameof(MergeModeViewModel.ShowsClose));

        StorageTray.AddTo(screen);
        return screen.SceneObject;
    }

    private static SceneObject BuildCompass()
    {
        const float HalfWidth = 96;
        const float HalfHeight = 40;
        var root = CanvasRect.New("Compass").Sized(0, 0);
        var compass = root.SceneObject.Add<MergeCompassViewModel>();

        // Between the counters and the way out.
        const float Row = 96 + Theme.Gap;
        var (aside, inside) = (Theme.Margin + HalfWidth, Theme.Margin + Row + HalfHeight);
        compass._distanceFromEdgeOfScreen = new(aside, inside, aside, inside);
        compass._reach = new(HalfWidth, HalfHeight, 0);
        var pill = root.Group("Pill").AsRow(10, new Edges(24, 16, 0, 0), Align.Center).Asking(2 * HalfWidth, 2 * HalfHeight);
        pill.Plate(Theme.CardColor, HalfHeight);
        pill.Pivot = new(0.5f);
        pill.SceneObject.Add<PressEffect>();
        pill.Line("", Theme.Value).Shows(nameof(MergeCompassViewModel.GetCompassSign));
        pill.Line("", Theme.Value).Shows(nameof(MergeCompassViewModel.GetCompassNum));
        var arrow = CanvasRect.New("Arrow", pill).Sized(44, 44);
        arrow.Picture(Icons.Right, 44, Theme.Quiet).Over();
        compass._arrowPivot = arrow;
        pill.Calls(nameof(MergeCompassViewModel.OnClick)).ShownWhen(nameof(MergeCompassViewModel.ShouldShowCompass));
        return root.SceneObject;
    }
}
