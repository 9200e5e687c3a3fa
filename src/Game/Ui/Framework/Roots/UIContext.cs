using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Where things are attached: the roots, panels and cameras of the interface and the board. A <see cref="Locator"/> on each of them puts it here
/// when its scene loads; until then it is null.
/// </summary>
public sealed partial class UIContext(IProtoDatabase protoDB, LoadingScreenSystem loadingScreenSystem, SceneTransitionHelper sceneTransitionHelper)
{
    public static UIContext Instance => ModelRoot.Instance.UIContext;

    public IProtoDatabase ProtoDB { get; } = protoDB;

    public LoadingScreenSystem LoadingScreenSystem { get; } = loadingScreenSystem;

    public SceneTransitionHelper SceneTransitionHelper { get; } = sceneTransitionHelper;

    /// <summary>Texts and progress bars that rise over the city.</summary>
    public SceneObject? FlyoffRoot { get; set; }

    /// <summary>Every <see cref="GuitarPick"/>.</summary>
    public SceneObject? GuitarPickRoot { get; set; }

    public SceneObject? HUDRoot { get; set; }

    public SceneObject? PanelRoot { get; set; }

    /// <summary>Ordinary dialogs.</summary>
    public SceneObject? DialogRoot1 { get; set; }

    /// <summary>Dialogs over these: whether to quit, details of an offer, what was granted.</summary>
    public SceneObject? DialogRoot2 { get; set; }

    /// <summary>Dialogs about money: what was earned, bought, or is missing.</summary>
    public SceneObject? DialogRoot3 { get; set; }

    public SceneObject? TooltipRoot { get; set; }

    /// <summary>Icons of rewards on their way.</summary>
    public SceneObject? DooberRoot { get; set; }

    public SceneObject? BottomBar { get; set; }

    public SceneObject? TopBar { get; set; }

    public SceneObject? VisitBar { get; set; }

    /// <summary>Cars and citizens.</summary>
    public SceneObject? TrafficRoot { get; set; }

    /// <summary>Animals and balloons.</summary>
    public SceneObject? CritterRoot { get; set; }

    /// <summary>Buildings that are lifted off the board.</summary>
    public SceneObject? BuildingRoot { get; set; }

    public SceneObject? CompassRoot { get; set; }

    public SceneObject? EconomyDeltaRoot { get; set; }

    public SceneObject? ProjectPanel { get; set; }

    public SceneObject? CityPanel { get; set; }

    public SceneObject? AdvisorPopPanel { get; set; }

    public SceneObject? VisitPanel { get; set; }

    public SceneObject? MergePanel { get; set; }

    public SceneObject? InspectPanel { get; set; }

    public SceneObject? BuildTip { get; set; }

    public SceneObject? ComingSoon { get; set; }

    public SceneObject? Storage { get; set; }

    public SceneObject? EnhancementPanel { get; set; }

    /// <summary>Arrows and hints of the lessons.</summary>
    public SceneObject? HintRoot { get; set; }

    public SceneObject? RebuildTokenRoot { get; set; }

    public SceneObject? InspectCitizenHead { get; set; }

    public SceneObject? InspectCitizenFoot { get; set; }

    public SceneObject? InspectBuildingTop { get; set; }

    public SceneObject? InspectBuildingBottom { get; set; }

    public SceneObject? BuildButton { get; set; }

    public SceneObject? BattlePassHud { get; set; }

    /// <summary>On the board: its siblings are the markers' handles.</summary>
    public SceneObject? CityPlanning { get; set; }

    /// <summary>The player wants to learn more about accounts: the e-mail login opens with that.</summary>
    public bool QISLearnMore { get; set; }

    /// <summary>The player says that his city is elsewhere: an address without one is a mistake.</summary>
    public bool HasCityElsewhere { get; set; }

    /// <summary>Draws the interface's canvas.</summary>
    public Camera? UICamera { get; set; }

    /// <summary>The board's own.</summary>
    public Camera? CityCamera { get; set; }

    public Camera? PlanningCamera { get; set; }

    public Camera? FrostingCamera { get; set; }

    public Camera? SilhouetteCamera { get; set; }

    /// <summary>Puts what the player owns in front of the shade behind dialogs, until the handle is disposed.</summary>
    public IDisposable KeepTopBarBright()
    {
        var (bar, place) = (TopBar!.Transform, DialogRoot1!.Transform);
        var (home, position) = (bar.Parent, bar.SiblingIndex);
        bar.SetParent(place.Parent, keepWorldPose: false);
        bar.SiblingIndex = place.SiblingIndex;
        return new DisposableRefCounter(() =>
        {
            if (bar != null)
            {
                bar.SetParent(home, keepWorldPose: false);
                bar.SiblingIndex = position;
            }
        });
    }

    /// <summary>Where a dialog must go so that those which are open don't hide it. For what is no place of dialogs, that itself.</summary>
    public SceneObject? FindPlaceInFront(SceneObject? place)
    {
        SceneObject?[] places = [DialogRoot1, DialogRoot2, DialogRoot3];
        return places.Contains(place) ? places.Where(p => p == place || p?.Transform.Children.Count > 0).MaxBy(static p => p?.Transform.SiblingIndex) : place;
    }

    /// <summary>Where a point of the city is seen on the canvas.</summary>
    public Vector3 GroundToCanvas(Vector3 point) => UICamera!.ViewportToWorld(CityCamera!.WorldToViewport(point)) with { Z = 0 };

    /// <summary>What a part of the city covers on the canvas, by its lower left and upper right corners.</summary>
    public (Vector3 Low, Vector3 High) FindOnCanvas(Bounds part)
    {
        Span<Vector3> corners = stackalloc Vector3[8];
        for (var i = 0; i < corners.Length; i++)
        {
            var corner = new Vector3((i & 1) == 0 ? part.Min.X : part.Max.X, i < 4 ? part.Min.Y : part.Max.Y, (i & 2) == 0 ? part.Min.Z : part.Max.Z);
            corners[i] = UICamera!.ViewportToWorld(CityCamera!.WorldToViewport(corner));
        }

        var seen = Bounds.Around(corners);
        return (seen.Min, seen.Max);
    }
}
