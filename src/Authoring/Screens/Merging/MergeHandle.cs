using Spirefold.Authoring.Board;
using Spirefold.Authoring.Models;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Merging;

/// <summary>What holds a building over the board, and how buildings move when they merge. Curves run over seconds.</summary>
internal static class MergeHandle
{
    public static ScreenContent Handle { get; } = new("MergeHandlePrefab", Build);

    private static SceneObject Build()
    {
        var root = new SceneObject("MergeHandle") { Layer = 18 };
        root.Add<BoxCollider>();
        var handle = root.Add<MergeHandleViewModel>();
        (handle.footprintPrefab, handle.footprintAnchor) = (GroundMarks.Footprint.Template, new SceneObject("Footprints", root).Transform);
        handle.footprintAnchor.LocalPosition = new(-0.5f, 0, -0.5f);
        handle.HolePlugPrefab = Templates.Plain("Clod", SiteModels.Clod());
        (handle.MergeEffectPrefab, handle.LandingEffectPrefab) = (BoardEffects.MergeFlash, BoardEffects.Landing);
        handle.GroundCheckerColorProfile = GroundMarks.Lawns;

        // They draw back a little, then fall into one another.
        handle.xzCurve = Curve.Through((0, 0), (0.14f, -0.07f), (0.42f, 1));
        handle.yCurve = Curve.Ease(0, 0, 0.42f, 1);
        handle.tossCurve = Curve.Through((0, 0), (0.2f, 0.55f), (0.42f, 0));
        handle.scaleCurve = Curve.Through((0, 1), (0.14f, 1.1f), (0.3f, 0.9f), (0.42f, 0.3f));
        handle.xzCurveResult = Curve.Ease(0, 0, 0.34f, 1);
        handle.scaleCurveResult = Curve.Through((0, 0.2f), (0.3f, 1.45f), (0.44f, 0.9f), (0.56f, 1.06f), (0.66f, 1));
        return root;
    }
}
