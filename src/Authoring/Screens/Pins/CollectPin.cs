using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Pins;

/// <summary>What a building has earned, a sign and an amount for each currency.</summary>
internal static class CollectPin
{
    public static ScreenContent Screen { get; } = new("BuildingCollectGuitarPick", Build);

    public static ScreenContent Icon { get; } = new("BuildingCollectIcon", BuildIcon);

    private static SceneObject Build()
    {
        var face = PinFaces.New<BuildingCollectViewModel>();
        var icons = face.Row(16);
        var bubble = face.RootOf().Get<BuildingCollectViewModel>()!;
        (bubble.CellPrefab, bubble.CellAnchor) = (Icon.Template, icons);
        return face.RootOf();
    }

    private static SceneObject BuildIcon()
    {
        var row = CanvasRect.New("Icon").Fitted().AsRow(6, default, Align.Center);
        var icon = row.SceneObject.Add<BuildingCollectIconViewModel>();
        (icon.ScaleInCurve, icon.YOut, icon.IconAlphaOut) = (PinCurves.PopIn, PinCurves.Rise, PinCurves.Fade);
        row.SceneObject.Add<CanvasGroup>();
        row.SceneObject.Add<UIAlphaBinder>().BindProperty = nameof(BuildingCollectIconViewModel.GetIconAlpha);
        row.Picture(null, 48).Shows(nameof(BuildingCollectIconViewModel.GetIcon));
        icon.LabelParent = row.Line("", Theme.Value).Shows(nameof(BuildingCollectIconViewModel.GetAmount), "{0:N0}").SceneObject;
        return row.SceneObject;
    }
}
