using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Pins;

/// <summary>How the earnings of a building change, with a line for each item.</summary>
internal static class EconomyPin
{
    public static ScreenContent Screen { get; } = new("EconomyDeltaGuitarPick", static () => Build(height: 0.9f));

    public static ScreenContent Icon { get; } = new("EconomyDeltaIcon", BuildIcon);

    /// <param name="height">Over what it follows, in tiles: some handles stand on the ground.</param>
    public static SceneObject Build(float height)
    {
        var face = PinFaces.New<EconomyDeltaViewModel>(PinKind.Sum);
        var icons = face.Row(16);
        var bubble = face.RootOf().Get<EconomyDeltaViewModel>()!;
        (bubble.CellPrefab, bubble.CellAnchor) = (Icon.Template, icons);
        face.RootOf().Get<GuitarPick>()!.FollowOffset = new Vector3(0, height, 0);
        return face.RootOf();
    }

    private static SceneObject BuildIcon()
    {
        var row = CanvasRect.New("Icon").Fitted().AsRow(6, default, Align.Center);
        var icon = row.SceneObject.Add<BuildingEffectIconViewModel>();
        (icon.ScaleInCurve, icon.YOut, icon.IconAlphaOut) = (PinCurves.PopIn, PinCurves.Rise, PinCurves.Fade);
        row.SceneObject.Add<CanvasGroup>();
        row.SceneObject.Add<UIAlphaBinder>().BindProperty = nameof(BuildingEffectIconViewModel.GetIconAlpha);
        AddAmount(row, BuildingEffectIconViewModel.Sign.POSITIVE, Theme.GoodText);
        AddAmount(row, BuildingEffectIconViewModel.Sign.NEGATIVE, Theme.Warning);
        row.Picture(null, 48).Shows(nameof(BuildingEffectIconViewModel.GetIcon)).ShownWhen(nameof(BuildingEffectIconViewModel.GetSign), BuildingEffectIconViewModel.Sign.ICON_ONLY);
        return row.SceneObject;
    }

    private static void AddAmount(CanvasRect row, BuildingEffectIconViewModel.Sign sign, Color color) =>
        row.Line("", Theme.Value with { Color = color })
            .ShowsText(
                "Dialogs",
                nameof(BuildingEffectIconViewModel.GetLocKey),
                new LocReplacement { ReplacementKey = "num", PropertyName = nameof(BuildingEffectIconViewModel.GetAmount), Type = ReplacementType.Number, StringFormat = "#,0.##" },
                new LocReplacement { ReplacementKey = "sprite", PropertyName = nameof(BuildingEffectIconViewModel.GetSprite) },
                new LocReplacement { ReplacementKey = "thing", PropertyName = nameof(BuildingEffectIconViewModel.GetPerThing) })
            .ShownWhen(nameof(BuildingEffectIconViewModel.GetSign), sign);
}
