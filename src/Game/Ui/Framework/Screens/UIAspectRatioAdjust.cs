/*
 * Fits its object to the screen's shape by adding the values of one listed layout to the pose that
 * the object began with. Each late update compares the current ratio with the last one used; a
 * change leads through GetXformIndex, which picks the entry, to SetLayout, which applies it. The
 * starting pose is recorded before the first move and each layout is computed from it, so repeated
 * changes don't add up.
 */
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Moves, turns, scales and re-parents its object by the shape of the screen.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class UIAspectRatioAdjust : Component
{
    private const float SameRatio = 1e-6f;

    private OriginalLayout? _StartingLayout;
    /// <summary>
    /// Is 0 until the first layout, so OnLateUpdate applies one even if OnStart didn't.
    /// </summary>
    private float _aspectRatio;

    [Authored] public List<LandscapeTransform>? _xform = [];

    /// <summary>A shape without a layout takes the nearest one of the same orientation.</summary>
    [Authored] public bool RoundToClosestFit;

    private static float ScreenRatio => UICamera.mainCamera is { } camera ? camera.Aspect : Screen.Width / (float)Screen.Height;

    public void OnAspectRatioChanged()
    {
        _aspectRatio = ScreenRatio;
        SetLayout(GetXformIndex());
    }

    /// <summary>-1 for the layout that the object began with.</summary>
    public int GetXformIndex()
    {
        var ratio = Round(_aspectRatio);
        var (nearest, least) = (-1, decimal.MaxValue);
        for (var i = 0; i < _xform!.Count; i++)
        {
            // A side of 0 gives no usable ratio, and dividing by a Y of 0 would give one that
            // can't be cast to decimal.
            if (_xform[i] is not { } entry || MathF.Abs(entry._aspectRatio.X) < float.Epsilon || MathF.Abs(entry._aspectRatio.Y) < float.Epsilon)
            {
                continue;
            }

            var other = Round(entry._aspectRatio.X / entry._aspectRatio.Y);
            if (other == ratio)
            {
                return i;
            }

            var isOtherWay = (other < 1 && ratio > 1) || (other > 1 && ratio < 1);
            // For 1.78 with entries at 1.33 and 2.00, the differences are 0.45 and 0.22, so the
            // second wins; on a tie the earlier one stays. A square fits both orientations.
            if (RoundToClosestFit && !isOtherWay && Math.Abs(other - ratio) < least)
            {
                (nearest, least) = (i, Math.Abs(other - ratio));
            }
        }

        return nearest;
    }

    public void SetLayout(int index)
    {
        var start = GetStartingLayout();
        // An empty entry adds nothing, which restores the starting pose.
        var entry = index < 0 ? new LandscapeTransform() : _xform![index];
        var parent = index < 0 ? start._parent : entry._parent;
        // A null parent leaves the object under its current one.
        if (parent != null && parent != Transform.Parent)
        {
            Transform.SetParent(parent);
        }

        // Set after the parent, since these values are local to it. An offset of (5, 3, 9) moves
        // by (5, 3, 0), and a scale of 0 keeps the starting size.
        Transform.LocalPosition = start._position + Flat(entry._offset);
        Transform.LocalEulerAngles = start._rotate + Flat(entry._rotate);
        Transform.LocalScale = start._scale + Flat(entry._scale);
    }

    /// <summary>
    /// Moves nothing itself. Called before OnStart, it makes that skip its layout and leave it to
    /// the first OnLateUpdate.
    /// </summary>
    public void SetStartingLayout(Vector3 startPos, Vector3 startRot, Vector3 startScale) =>
        _StartingLayout = new OriginalLayout(startPos, startRot, startScale, _StartingLayout?._parent);

    public OriginalLayout GetStartingLayout() => _StartingLayout
        ??= new OriginalLayout(Transform.LocalPosition, Transform.LocalEulerAngles, Transform.LocalScale, Transform.Parent);

    protected override void OnStart()
    {
        if (_xform is null)
        {
            Destroy();
        }
        else if (_StartingLayout is null)
        {
            OnAspectRatioChanged();
        }
    }

    protected override void OnLateUpdate()
    {
        var ratio = ScreenRatio;
        if (_xform is not null && MathF.Abs(ratio - _aspectRatio) > SameRatio * MathF.Max(ratio, _aspectRatio))
        {
            OnAspectRatioChanged();
        }
    }

    private static Vector3 Flat(Vector3 vector) => vector with { Z = 0 };

    /// <summary>
    /// Two decimals let 1366 by 768, about 1.7786, match 16 by 9, about 1.7778: both give 1.78.
    /// </summary>
    private static decimal Round(float ratio) => Math.Round((decimal)ratio, 2, MidpointRounding.AwayFromZero);

    /// <summary>The layout for one shape. All values are added to those that the object began with.</summary>
    public sealed class LandscapeTransform
    {
        /// <summary>Width and height, as in 16 and 9.</summary>
        public Vector2 _aspectRatio;
        public Vector3 _offset;
        public Vector3 _rotate;
        public Vector3 _scale;
        public Transform? _parent;
    }

    public sealed record OriginalLayout(Vector3 _position, Vector3 _rotate, Vector3 _scale, Transform? _parent);
}
