using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Stays on what a lesson points at while that moves. When it is gone, or not there yet, the pointer hides and looks for the next one of that
/// name.
/// </summary>
public sealed class LessonPointer : Component
{
    /// <summary>Drawn over the whole interface.</summary>
    public const int HighlightLayer = 27;

    private Func<Transform?> findTarget = static () => null;
    private Vector3? ground;
    private Transform? target;

    private static UIContext Ui => UIContext.Instance;

    private bool HasTarget => target is { IsDestroyed: false, SceneObject.ActiveInHierarchy: true };

    /// <summary>Null when there is nothing to point with.</summary>
    /// <param name="templateId">The pointer's record.</param>
    /// <param name="locator">A part of the screen, or something in the city.</param>
    /// <param name="isHighlight">Whether it lies over everything else.</param>
    public static LessonPointer? Spawn(string? templateId, TransformLocator locator, bool isHighlight = false) =>
        Spawn(templateId, isHighlight, p => p.findTarget = () => locator.First);

    /// <summary>On one object only.</summary>
    public static LessonPointer? Spawn(string? templateId, Transform target) => Spawn(templateId, isHighlight: false, p => p.findTarget = () => target);

    /// <summary>On a point of the ground.</summary>
    public static LessonPointer? Spawn(string? templateId, Vector3 ground, bool isHighlight = false) =>
        Spawn(templateId, isHighlight, p => p.ground = ground);

    protected override void OnLateUpdate() => Place();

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
        aim(follower);
        follower.Place();
        return follower;
    }

    /// <summary>The middle of a rectangle, or where the city's camera sees a thing.</summary>
    private static Vector3 AnchorOf(Transform target)
    {
        if (target is not CanvasRect rect)
        {
            return OnScreen(target.Position);
        }

        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        return (corners[0] + corners[2]) / 2;
    }

    private static Vector3 OnScreen(Vector3 point) => Ui.UICamera!.ViewportToWorld(Ui.CityCamera!.WorldToViewport(point));

    private void Place()
    {
        target = HasTarget ? target : findTarget();
        var isSeen = (ground is not null || HasTarget) && ToDoList.OuterController is not FTUEController { IsAside: true };
        Transform.LocalScale = isSeen ? Vector3.One : Vector3.Zero;
        if (isSeen)
        {
            Transform.Position = ground is { } point ? OnScreen(point) : AnchorOf(target!);
            Transform.LocalPosition = Transform.LocalPosition with { Z = 0 };
            Transform.LocalEulerAngles = new Vector3(0, 0, FindAngle(Ui.UICamera!.WorldToViewport(Transform.Position)));
        }
    }

    /// <summary>Its hand comes from below on the right. At the lower edge it comes from above, out of the city.</summary>
    private static float FindAngle(Vector3 view) => view.Y > 0.2f ? 0 : view.X > 0.5f ? 180 : 90;
}
