using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Pins;

/// <summary>What a building has earned, a sign and an amount for each currency.</summary>
internal static class CollectPin
{
    public static ScreenContent Screen { get; } = new("BuildingCollectGuitarPick", Build);

    public static ScreenContent Icon { get; } = new("BuildingCollectIcon", BuildIcon);

    private static SceneObject Burst { get; } = Template.Author(BuildBurst);

    private static SceneObject Build()
    {
        var face = PinFaces.New<BuildingCollectViewModel>().Rimmed(Theme.Good);
        var icons = face.Row(16);
        var bubble = face.RootOf().Get<BuildingCollectViewModel>()!;
        (bubble.CellPrefab, bubble.CellAnchor, bubble.Burst) = (Icon.Template, icons, Burst);
        return face.RootOf();
    }

    private static SceneObject BuildBurst()
    {
        var root = new SceneObject("Burst");
        root.Add<SelfDestruct>().Seconds = 0.6f;
        var drops = root.Add<ParticleSystem>();
        (drops.Loops, drops.Duration, drops.Rate, drops.Bursts) = (false, 0.1f, 0, [new ParticleBurst(0, 12)]);
        (drops.Shape, drops.ShapeRadius, drops.StartSpeed, drops.Drag) = (ParticleShape.Disc, 24, new(260, 480), 3);
        (drops.StartLifetime, drops.StartSize, drops.SizeOverLifetime) = (new(0.25f, 0.45f), new(12, 26), Curve.Line(0, 1, 1, 0));
        return root;
    }

    private static SceneObject BuildIcon()
    {
        var row = CanvasRect.New("Icon").Fitted().AsRow(6, default, Align.Center);
        var icon = row.SceneObject.Add<BuildingCollectIconViewModel>();
        (icon.ScaleInCurve, icon.YOut, icon.IconAlphaOut) = (PinCurves.PopIn, PinCurves.Rise, PinCurves.Fade);
        row.SceneObject.Add<CanvasGroup>();
        row.SceneObject.Add<UIAlphaBinder>().BindProperty = nameof(BuildingCollectIconViewModel.GetIconAlpha);
        row.Picture(null, 48).Shows(nameof(BuildingCollectIconViewModel.GetIcon));
        icon.LabelParent = row.Line("", Theme.Value).Shows(nameof(BuildingCollectIconViewModel.GetAmount), "+{0:N0}").SceneObject;
        return row.SceneObject;
    }
}
