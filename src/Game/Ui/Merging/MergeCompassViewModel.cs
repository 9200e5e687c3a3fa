using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>An arrow at the edge of the screen: how many partners of the held building stand beyond it, and where. It leads to the nearest.</summary>
public sealed class MergeCompassViewModel : ViewModelBase
{
    private const float SecondsToLook = 0.6f;

    // By direction. One loop writes them; each compass reads its own.
    private static readonly PerHost<(int Count, Vector3 Average, Vector3 Nearest)[]> Targets = new(static () => new (int, Vector3, Vector3)[4]);

    // Those at the upper and lower edge leave the corners to the others.
    private const float Corner = 2.5f;

    private Direction direction;
    private int shownCount = -1;

    public enum Direction
    {
        TOP = 0,
        BOTTOM = 1,
        LEFT = 2,
        RIGHT = 3,
    }

    /// <summary>Canvas units that it keeps from the edges: left, bottom, right, top.</summary>
    [Authored] public Vector4 _distanceFromEdgeOfScreen;

    /// <summary>Half its width and height, in canvas units.</summary>
    [Authored] public Vector3 _reach;

    /// <summary>Turned towards what it points at.</summary>
    [Authored] public Transform? _arrowPivot;

    public bool ShouldShowCompass => GetCompassNum > 0;

    public bool ShouldShowCompassNum => ShouldShowCompass;

    /// <summary>0 as soon as the building in the hand has found its group.</summary>
    public int GetCompassNum => MergeHandleViewModel.activeHandle is { IsCommitting: true } or { notIsHoveringAndCanMerge.Value: false } ? 0 : Targets.Value[(int)direction].Count;

    /// <summary>Of what they are.</summary>
    public string GetCompassSign => MergingToolViewModel.SignOf(ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoBuilding>(BuildModeModel.Instance.LastTargetBuildingId ?? ""));

    /// <summary>Finds out on which side of the screen each partner lies.</summary>
    public static void BucketTargets(IReadOnlyList<Vector3> targets)
    {
        if (UIContext.Instance.CityCamera is not { } camera)
        {
            return;
        }

        var sides = Targets.Value;
        Array.Clear(sides);
        var focus = GameboardCameraSystem.Instance.FocusPoint.Value;
        for (var i = 0; i < targets.Count; i++)
        {
            var view = camera.WorldToViewport(targets[i]);
            if (FindSide(new Vector2(view.X, view.Y)) is { } direction)
            {
                ref var side = ref sides[(int)direction];
                side.Nearest = side.Count == 0 || Distance(targets[i]) < Distance(side.Nearest) ? targets[i] : side.Nearest;
                (side.Count, side.Average) = (side.Count + 1, side.Average + targets[i]);
            }
        }

        foreach (ref var side in sides.AsSpan())
        {
            side.Average /= Math.Max(1, side.Count);
        }

        float Distance(Vector3 target) => Vector2.DistanceSquared(new Vector2(target.X, target.Z), focus);
    }

    /// <summary>Null for what is on the screen. The screen measures 1 in both directions.</summary>
    internal static Direction? FindSide(Vector2 view)
    {
        if (view is { X: >= 0 and <= 1, Y: >= 0 and <= 1 })
        {
            return null;
        }

        var away = view - new Vector2(0.5f);
        return MathF.Abs(away.X) < MathF.Abs(away.Y)
            ? away.Y > 0 ? Direction.TOP : Direction.BOTTOM
            : away.X > 0 ? Direction.RIGHT : Direction.LEFT;
    }

    /// <summary>Compasses are used again.</summary>
    public void SetDirection(Direction value)
    {
        (direction, shownCount) = (value, -1);
        Initialize(null, null);
    }

    public void OnClick()
    {
        if (Targets.Value[(int)direction] is { Count: > 0, Nearest: var nearest })
        {
            GameboardCameraSystem.Instance.LookAtMe(new Vector2(nearest.X, nearest.Z), SecondsToLook);
        }
    }

    protected override void OnLateUpdate()
    {
        if (shownCount != GetCompassNum)
        {
            shownCount = GetCompassNum;
            NotifyAllPropertiesChanged();
        }

        if (shownCount > 0 && UIContext.Instance is { CityCamera: { } city, UICamera: { } canvas })
        {
            Place(city.WorldToViewport(Targets.Value[(int)direction].Average), canvas);
        }
    }

    private void Place(Vector3 view, Camera canvas)
    {
        var aim = canvas.ViewportToWorld(view);
        var (low, high) = (canvas.ViewportToWorld(Vector3.Zero), canvas.ViewportToWorld(new Vector3(1, 1, 0)));
        var edge = _distanceFromEdgeOfScreen;
        if (direction is Direction.TOP or Direction.BOTTOM)
        {
            (edge.X, edge.Z) = (edge.X * Corner, edge.Z * Corner);
        }

        var place = new Vector3(Math.Clamp(aim.X, low.X + edge.X, high.X - edge.Z), Math.Clamp(aim.Y, low.Y + edge.Y, high.Y - edge.W), 0);
        place.Y += HudCard.FindWayOut(place - _reach, place + _reach);

        // At the lower edge the tools of the building in the hand may lie there.
        place.Y += direction == Direction.BOTTOM ? GuitarPick.FindWayOver(place - _reach, place + _reach) : 0;
        if (Transform.Position != place)
        {
            Transform.Position = place;
        }

        if (_arrowPivot is { } arrow)
        {
            arrow.LocalEulerAngles = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(aim.Y - place.Y, aim.X - place.X)));
        }
    }
}
