using System.Numerics;
using Spirefold.Authoring.Screens.Hud;
using Spirefold.Authoring.Screens.Inspect;
using Spirefold.Authoring.Screens.Lessons;
using Spirefold.Authoring.Screens.Visits;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens;

/// <summary>The canvas over the city, with the places where screens go. What comes later lies in front.</summary>
internal static class Interface
{
    private const int Layer = 5;
    private const int InFrontOfCity = 50;

    public static ScreenContent Screen { get; } = new(nameof(Interface), Build);

    private static SceneObject Build()
    {
        var canvas = CanvasRect.New("Canvas").SceneObject.Add<Canvas>();
        canvas.SceneObject.Add<UIRootViewModel>();
        canvas.Camera = AddCamera(canvas.SceneObject);
        AddPlace(canvas, "Pins", LocatorType.GUITAR_PICK_ROOT);
        AddPlace(canvas, "Compass", LocatorType.COMPASS_ROOT);
        AddPlace(canvas, "Flyoffs", LocatorType.FLYOFF_ROOT);
        var hud = AddPlace(canvas, "Hud", LocatorType.HUD_ROOT);
        HoldRing.AddTo(hud);
        BalloonCompass.AddTo(hud);
        var bar = HudParts.Cover(hud, "TopBar", LocatorType.TOP_BAR);
        var counters = Wealth.AddTo(bar);
        Rank.AddTo(bar);
        var projects = ProjectPanel.AddTo(hud);
        var season = Tools.AddTo(HudParts.Cover(hud, "BottomBar", LocatorType.BOTTOM_BAR));
        VisitHud.AddTo(hud);
        Refusals.AddTo(hud);
        HeroReward.AddTo(hud);
        AddInspectRoom(canvas);
        AddPlace(canvas, "Panels", LocatorType.PANEL_ROOT).SceneObject.Add<BuildPanelScrim>();
        Letterbox.AddTo(CanvasRect.New("Film", canvas.Transform).Over());
        AdvisorToaster.AddTo(CanvasRect.New("Advisors", canvas.Transform).Over());
        AddScrim(canvas);
        AddPlace(canvas, "Dialogs", LocatorType.DIALOG_ROOT1);
        AddPlace(canvas, "Earnings", LocatorType.DIALOG_ROOT3);
        AddPlace(canvas, "Questions", LocatorType.DIALOG_ROOT2);
        Flights.AddTo(AddPlace(canvas, "Doobers", LocatorType.DOOBER_ROOT), counters.Concat(projects).Append(new(Currencies.BattlePassPoint, season)));
        AddPlace(canvas, "Hints", LocatorType.HINT_ROOT).SceneObject.Add<QuestHints>();
        AddPlace(canvas, "Tooltips", LocatorType.TOOLTIP_ROOT);
        canvas.SceneObject.SetLayerBelow(Layer);
        return canvas.SceneObject;
    }

    private static Camera AddCamera(SceneObject canvas)
    {
        var camera = new SceneObject("Camera", canvas).Add<Camera>();
        camera.Transform.LocalPosition = new Vector3(0, 0, -1000);
        (camera.FarPlane, camera.ClearMode, camera.CullingMask, camera.Order) = (2000, ClearMode.Depth, 1 << Layer, InFrontOfCity);
        camera.SceneObject.Add<Locator>().type = LocatorType.UI_CAMERA;
        camera.Overlays.Add(AddHighlights(camera.SceneObject));
        return camera;
    }

    /// <summary>Sees what lessons point with, when that must lie over everything else.</summary>
    private static Camera AddHighlights(SceneObject eye)
    {
        var camera = new SceneObject("Highlights", eye).Add<Camera>();
        (camera.FarPlane, camera.ClearMode, camera.CullingMask) = (2000, ClearMode.Depth, 1 << LessonPointer.HighlightLayer);
        return camera;
    }

    private static CanvasRect AddPlace(Canvas canvas, string name, LocatorType type)
    {
        var place = CanvasRect.New(name, canvas.Transform).Over();
        place.SceneObject.Add<Locator>().type = type;
        return place;
    }

    /// <summary>A building that the player looks at stands between these marks, beside its panel or above it.</summary>
    private static void AddInspectRoom(Canvas canvas)
    {
        const float PanelHeight = 800;
        var room = CanvasRect.New("InspectRoom", canvas.Transform).Over();
        var inset = room.SceneObject.Add<ShapedInset>();
        (inset.Wide, inset.Upright) = (new Edges(0, BuildingInspectDialog.Width + Theme.Margin, 0, 0), new Edges(0, 0, 0, PanelHeight));
        CanvasRect.New("Top", room).Sized(1, 1).At(Align.Center, 0, 280).SceneObject.Add<Locator>().type = LocatorType.BUILDING_INSPECT_TOP;
        CanvasRect.New("Bottom", room).Sized(1, 1).At(Align.Center, 0, -280).SceneObject.Add<Locator>().type = LocatorType.BUILDING_INSPECT_BOTTOM;
    }

    private static void AddScrim(Canvas canvas)
    {
        var scrim = CanvasRect.New("Scrim", canvas.Transform).Over();
        scrim.SceneObject.Add<DialogScrim>();
        var shade = CanvasRect.New("Shade", scrim).Over().SceneObject.Add<Box>();
        shade.Color = Theme.Scrim.WithAlpha(0);
        var fade = shade.SceneObject.Add<UIAlphaBinder>();
        (fade.BindProperty, fade.Scale, fade.DisableWhenTransparent) = (nameof(DialogScrim.GetRatio), Theme.Scrim.A, true);
    }
}
