/*
 * Publishes scene objects to the shared UIContext, so that other code can reach them there without
 * searching the scene. The authored type selects a setter from a static table, and that setter
 * receives the context together with the object that carries this component. The types for an
 * inspected citizen register on each enabling, the others on awaking, after which some panels are
 * switched off. UIContext.Instance must be available by then. Nothing here clears an entry, so it
 * keeps its object until something else is assigned.
 */
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Puts its object, or the object's camera, into the <see cref="UIContext"/>. Some panels are hidden at once.</summary>
public sealed class Locator : Component
{
    /// <summary>
    /// Each setter gets the context as an argument and captures nothing, so one table serves every
    /// instance. Camera types store the result of Get&lt;Camera&gt;(), which is null if the object
    /// has no camera; the other types store the object itself. A new type needs an entry here,
    /// since one without is passed over silently.
    /// </summary>
    private static readonly Dictionary<LocatorType, Action<UIContext, SceneObject>> Fields = new()
    {
        [LocatorType.PANEL_ROOT] = static (ui, o) => ui.PanelRoot = o,
        [LocatorType.DIALOG_ROOT1] = static (ui, o) => ui.DialogRoot1 = o,
        [LocatorType.DOOBER_ROOT] = static (ui, o) => ui.DooberRoot = o,
        [LocatorType.TOOLTIP_ROOT] = static (ui, o) => ui.TooltipRoot = o,
        [LocatorType.UI_CAMERA] = static (ui, o) => ui.UICamera = o.Get<Camera>(),
        [LocatorType.CITY_CAMERA] = static (ui, o) => ui.CityCamera = o.Get<Camera>(),
        [LocatorType.BOTTOM_BAR] = static (ui, o) => ui.BottomBar = o,
        [LocatorType.TOP_BAR] = static (ui, o) => ui.TopBar = o,
        [LocatorType.PLANNING_CAMERA] = static (ui, o) => ui.PlanningCamera = o.Get<Camera>(),
        [LocatorType.SILHOUETTE_CAMERA] = static (ui, o) => ui.SilhouetteCamera = o.Get<Camera>(),
        [LocatorType.FROSTING_CAMERA] = static (ui, o) => ui.FrostingCamera = o.Get<Camera>(),
        [LocatorType.CITY_PLANNING] = static (ui, o) => ui.CityPlanning = o,
        [LocatorType.HUD_ROOT] = static (ui, o) => ui.HUDRoot = o,
        [LocatorType.GUITAR_PICK_ROOT] = static (ui, o) => ui.GuitarPickRoot = o,
        [LocatorType.TRAFFIC_ROOT] = static (ui, o) => ui.TrafficRoot = o,
        [LocatorType.VISIT_BAR] = static (ui, o) => ui.VisitBar = o,
        [LocatorType.CRITTER_ROOT] = static (ui, o) => ui.CritterRoot = o,
        [LocatorType.BUILDING_ROOT] = static (ui, o) => ui.BuildingRoot = o,
        [LocatorType.BUILD_BUTTON] = static (ui, o) => ui.BuildButton = o,
        [LocatorType.FLYOFF_ROOT] = static (ui, o) => ui.FlyoffRoot = o,
        [LocatorType.COMPASS_ROOT] = static (ui, o) => ui.CompassRoot = o,
        [LocatorType.CITIZEN_INSPECT_HEAD] = static (ui, o) => ui.InspectCitizenHead = o,
        [LocatorType.CITIZEN_INSPECT_FOOT] = static (ui, o) => ui.InspectCitizenFoot = o,
        [LocatorType.ECONOMY_DELTA_ROOT] = static (ui, o) => ui.EconomyDeltaRoot = o,
        [LocatorType.PROJECT_PANEL] = static (ui, o) => ui.ProjectPanel = o,
        [LocatorType.CITY_PANEL] = static (ui, o) => ui.CityPanel = o,
        [LocatorType.ADVISOR_POP_PANEL] = static (ui, o) => ui.AdvisorPopPanel = o,
        [LocatorType.VISIT_PANEL] = static (ui, o) => ui.VisitPanel = o,
        [LocatorType.MERGE_PANEL] = static (ui, o) => ui.MergePanel = o,
        [LocatorType.INSPECT_PANEL] = static (ui, o) => ui.InspectPanel = o,
        [LocatorType.BUILD_TIP] = static (ui, o) => ui.BuildTip = o,
        [LocatorType.COMING_SOON] = static (ui, o) => ui.ComingSoon = o,
        [LocatorType.STORAGE] = static (ui, o) => ui.Storage = o,
        [LocatorType.ENHANCEMENT_PANEL] = static (ui, o) => ui.EnhancementPanel = o,
        [LocatorType.DIALOG_ROOT2] = static (ui, o) => ui.DialogRoot2 = o,
        [LocatorType.HINT_ROOT] = static (ui, o) => ui.HintRoot = o,
        [LocatorType.REBUILD_TOKEN_ROOT] = static (ui, o) => ui.RebuildTokenRoot = o,
        [LocatorType.BATTLE_PASS_HUD] = static (ui, o) => ui.BattlePassHud = o,
        [LocatorType.DIALOG_ROOT3] = static (ui, o) => ui.DialogRoot3 = o,
        [LocatorType.BUILDING_INSPECT_TOP] = static (ui, o) => ui.InspectBuildingTop = o,
        [LocatorType.BUILDING_INSPECT_BOTTOM] = static (ui, o) => ui.InspectBuildingBottom = o,
    };

    [Authored] public LocatorType type;

    /// <summary>
    /// Must have no type in common with FollowsEnabling: OnAwake would switch such an object off
    /// without having registered it.
    /// </summary>
    private bool BeginsHidden => type is LocatorType.CITY_PANEL or LocatorType.VISIT_PANEL or LocatorType.MERGE_PANEL
        or LocatorType.INSPECT_PANEL or LocatorType.COMING_SOON or LocatorType.STORAGE or LocatorType.ENHANCEMENT_PANEL;

    // These come and go with their view: the one that is shown counts.
    private bool FollowsEnabling => type is LocatorType.CITIZEN_INSPECT_HEAD or LocatorType.CITIZEN_INSPECT_FOOT;

    protected override void OnAwake()
    {
        if (!FollowsEnabling)
        {
            Register();
        }

        // Comes after registering, so the context already holds the panel while it is hidden, and
        // whoever wants to show it can find it there.
        if (BeginsHidden)
        {
            SceneObject.Active = false;
        }
    }

    protected override void OnEnable()
    {
        // Of two objects with the same type, the one enabled last is in the context; disabling it
        // doesn't bring the other back.
        if (FollowsEnabling)
        {
            Register();
        }
    }

    /// <summary>
    /// The lookup gives null for a type without a setter, and then the context isn't even fetched.
    /// </summary>
    private void Register() => Fields.GetValueOrDefault(type)?.Invoke(UIContext.Instance, SceneObject);
}
