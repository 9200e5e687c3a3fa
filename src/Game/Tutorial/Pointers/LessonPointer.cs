using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Stays on what a lesson points at while that moves. When it is gone, or not there yet, the pointer hides and looks for the next one of that
/// name: in the city, one that the player sees.
/// </summary>
public sealed class LessonPointer : Component
{
    /// <summary>Drawn over the whole interface.</summary>
    public const int HighlightLayer = 27;

    private const float LowerEdge = 0.2f;

    // Of the way from the middle of a rectangle to its edge.
    private const float HandShare = 0.6f;

    // Of something in the city, which must be seen beside the hand.
    private const float HalfOfThing = 25;

    private const float MiddleBelowWords = 0.4f;
    private const float AtEdge = 0.5f;

    private const float JumpSeconds = 0.4f;
    private const float JumpScale = 0.5f;

    /// <summary>What drives away is followed only when the player has looked elsewhere for a while.</summary>
    private const float SecondsElsewhere = 2.5f;

    private readonly KeepInSight sight = new(SecondsElsewhere);
    private Func<Transform?> findTarget = static () => null;
    private Vector3? ground;
    private Transform? target;
    private TileCoordinates? seenAt;
    private bool isHand;
    private float jump;

    private static UIContext Ui => UIContext.Instance;

    private bool HasTarget => target is { IsDestroyed: false, SceneObject.ActiveInHierarchy: true } && DistanceFromMiddle(target) < AtEdge && !IsHidden(target);

    /// <summary>Null when there is nothing to point with.</summary>
    /// <param name="templateId">The pointer's record.</param>
    /// <param name="locator">A part of the screen, or something in the city.</param>
    /// <param name="isHighlight">Whether it lies over everything else.</param>
    public static LessonPointer? Spawn(string? templateId, TransformLocator locator, bool isHighlight = false) =>
        Spawn(templateId, isHighlight, p => p.findTarget = () => locator.All.MinBy(FindRank));

    /// <summary>On one object only.</summary>
    public static LessonPointer? Spawn(string? templateId, Transform target) => Spawn(templateId, isHighlight: false, p => p.findTarget = () => target);

    /// <summary>On a point of the ground.</summary>
    public static LessonPointer? Spawn(string? templateId, Vector3 ground, bool isHighlight = false) =>
        Spawn(templateId, isHighlight, p => p.ground = ground);

    protected override void OnDestroy()
    {
        QuestHints.WantedCar = null;
        base.OnDestroy();
    }

    /// <summary>A press anywhere makes the hand jump: who looked elsewhere finds it then.</summary>
    protected override void OnLateUpdate()
    {
        jump = MathF.Max(0, jump - (Clock.Delta / JumpSeconds));
        foreach (var touch in Input.Touches)
        {
            jump = isHand && touch.Phase == TouchPhase.Began ? 1 : jump;
        }

        jump = isHand && Input.WentDown(Key.Escape) ? 1 : jump;

        Place();
    }

    private static LessonPointer? Spawn(string? templateId, bool isHighlight, Action<LessonPointer> aim)
    {
        if (GameHelper.AddChild(Ui.HintRoot, Hints.Load(templateId)) is not { } pointer)
        {
            return null;
        }

        if (isHighlight)
        {
            GameHelper.SetLayer(pointer, HighlightLayer);
        }

        var follower = pointer.Add<LessonPointer>();
        follower.isHand = !isHighlight;
        aim(follower);
        follower.Place();
        return follower;
    }

    /// <summary>The middle of a rectangle and the way to its upper right corner, or where the city's camera sees a thing.</summary>
    private static (Vector3 Middle, Vector3 Half) Measure(Transform target)
    {
        if (target is not CanvasRect rect)
        {
            return (OnScreen(target.Position), new Vector3(HalfOfThing, HalfOfThing, 0));
        }

        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        return ((corners[0] + corners[2]) / 2, (corners[2] - corners[0]) / 2);
    }

    /// <summary>First what the player sees, then what no house hides, then what is nearest to the middle.</summary>
    private static (bool IsOutside, bool IsHidden, float Distance) FindRank(Transform target)
    {
        var distance = DistanceFromMiddle(target);
        return (distance >= AtEdge, IsHidden(target), distance);
    }

    /// <summary>Of things in the city: 0 in the middle of what is seen below the words, half at its edge.</summary>
    private static float DistanceFromMiddle(Transform target)
    {
        if (target is CanvasRect)
        {
            return 0;
        }

        var view = Ui.CityCamera!.WorldToViewport(target.Position);
        return view.Z > 0 ? MathF.Max(MathF.Abs(view.X - 0.5f), MathF.Abs(view.Y - MiddleBelowWords) * 0.5f / MiddleBelowWords) : float.MaxValue;
    }

    /// <summary>A car behind a house drives on, and is pointed at when it comes out.</summary>
    private static bool IsHidden(Transform target) => target.SceneObject.GetAbove<CarViewModel>() is not null && ClearView.IsHidden(target.Position);

    private static Vector3 OnScreen(Vector3 point) => Ui.UICamera!.ViewportToWorld(Ui.CityCamera!.WorldToViewport(point));

    /// <summary>The player has lost it: he is led back to where he saw one, or else to the nearest.</summary>
    private TileCoordinates? FindLost() =>
        seenAt is { } place && !CameraMoves.IsInSight(place) ? place
        : target is { IsDestroyed: false } and not CanvasRect ? target.ToTileCoordinates()
        : null;

    private void Place()
    {
        var hasTarget = HasTarget;
        if (!hasTarget)
        {
            target = findTarget();
            hasTarget = HasTarget;
        }

        var isSeen = (ground is not null || hasTarget) && !FTUEController.ArePointersHidden;
        QuestHints.WantedCar = null;
        if (isSeen && target is not (null or CanvasRect) && target.ToTileCoordinates() is var place && CameraMoves.IsInSight(place))
        {
            (seenAt, QuestHints.WantedCar) = (place, target.SceneObject.GetAbove<CarViewModel>());
        }
        else if (!isSeen && !FTUEController.ArePointersHidden && ToDoList.Controller is null && FindLost() is { } lost)
        {
            sight.Watch(lost);
        }

        Transform.LocalScale = isSeen ? new Vector3(1 + (JumpScale * jump)) : Vector3.Zero;
        if (!isSeen)
        {
            return;
        }

        // A hand comes from below on the right; at the lower edge from above, out of the city. It stays near that side, to hide little.
        var (middle, half) = ground is { } point ? (OnScreen(point), Vector3.Zero) : Measure(target!);
        var view = Ui.UICamera!.WorldToViewport(middle);
        var (side, angle) = view switch
        {
            { Y: > LowerEdge } => (new Vector3(1, -1, 0), 0),
            { X: > 0.5f } => (Vector3.UnitY, 180),
            _ => (Vector3.UnitY, 90),
        };
        Transform.Position = middle + (isHand ? half * side * HandShare : Vector3.Zero);
        Transform.LocalPosition = Transform.LocalPosition with { Z = 0 };
        Transform.LocalEulerAngles = new Vector3(0, 0, angle);
    }
}
