using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Where the board's camera looks, how it is turned and how near it is, as values that move by themselves.
/// It knows nothing of the scene: <see cref="GameboardCameraController"/> places the camera, and says what is allowed.
/// Points on the ground are world x and z.
/// </summary>
public sealed partial class GameboardCameraSystem
{
    private const float DecelerationTime = 0.5f;
    private const float FollowBlendTime = 0.5f;
    private const float YawRecenterTime = 0.5f;
    private const float MaxDragSpeed = 10;

    private GroundEase focusEase;
    private GroundEase offsetEase;
    private Vector2 dragVelocity;
    private bool isDrivingYaw;
    private float dragYaw;
    private float yawTime;
    private float yawDuration = 1;
    private Vector2 followStart;
    private Vector2 followPoint;
    private float followTime;
    private bool isFollowing;
    private bool isLooking;
    private bool isInitialized;
    private float extraZoomStart;
    private float extraZoomTime;
    private float extraZoomDuration = 0.5f;
    private Action? followCallback;
    private Action? focusCallback;

    public static GameboardCameraSystem Instance => ModelRoot.Instance!.GameboardCameraSystem;

    // What the controller installs while there is one.

    /// <summary>Pans when something is dragged to the edge of the screen.</summary>
    public Action<PointerEvent>? EdgeDrag { get; set; }

    public Func<Vector2, Vector2>? ClampFocusPoint { get; set; }

    /// <summary>From 0..1 to degrees, and back.</summary>
    public Func<float, float>? GetPitch { get; set; }

    public Func<float, float>? GetPitchPct { get; set; }

    /// <summary>From -1..1 to degrees, and back.</summary>
    public Func<float, float>? GetYaw { get; set; }

    public Func<float, float>? GetYawPct { get; set; }

    // What a lesson may add.

    public Func<Vector2, Vector2>? ClampFocusPointFTUE { get; set; }

    /// <summary>The yaw to come to rest at.</summary>
    public Func<float, float>? ClampYawFTUE { get; set; }

    public Observable<Vector2> FocusPoint { get; } = new();

    /// <summary>Where on the screen the focus shows, away from its middle, in shares of the screen.</summary>
    public Observable<Vector2> Offset { get; } = new();

    /// <summary>Where the camera will be once it has come to rest, without the offset.</summary>
    public Observable<Vector3> RawCameraPosition { get; } = new();

    public Observable<float> RawFov { get; } = new();

    /// <summary>Degrees.</summary>
    public Observable<float> Pitch { get; } = new();

    /// <summary>Degrees; 0 looks along the board's diagonal.</summary>
    public Observable<float> Yaw { get; } = new();

    /// <summary>0 is far, 1 is near.</summary>
    public Observable<float> Zoom { get; } = new();

    /// <summary>Added to the player's own zoom, for moments that need a closer look.</summary>
    public Observable<float> ExtraZoom { get; } = new();

    public Observable<float> ExtraPitch { get; } = new();

    public Observable<float> ExtraYaw { get; } = new();

    /// <summary>A finger or a handle moves the focus.</summary>
    public bool DrivingFocus { get; set; }

    /// <summary>On its way to what it was told to look at, or along with it.</summary>
    public bool IsGliding => isFollowing || (isLooking && focusEase.IsRunning);

    /// <summary>Two fingers turn the camera as far as they like.</summary>
    public bool FreeYaw { get; set; } = true;

    /// <summary>A yaw that ends this near to a multiple of <see cref="SnapDegrees"/> settles there.</summary>
    public float EaseDegrees { get; set; } = 4;

    public float SnapDegrees { get; set; } = 45;

    public bool ZoomFrozen { get; private set; }

    public float ExtraZoomTarget { get; private set; }

    /// <summary>Where the running movement of the focus ends; without one, where it is.</summary>
    public Vector2 FocusTarget => focusEase.IsRunning ? focusEase.Target : FocusPoint.Value;

    private static float Step => Math.Clamp(Clock.Delta, 0.0001f, 0.1f);

    public bool IsInitialized() => isInitialized;

    /// <summary>Once a frame, after all updates.</summary>
    public void LateUpdate()
    {
        if (offsetEase.IsRunning)
        {
            Offset.Value = offsetEase.Advance(Step);
        }

        UpdateFocus();
        UpdateYaw();
        UpdateExtraZoom();
    }

    /// <summary>Jumps there.</summary>
    public void SetCameraFocus(Vector2 targetPosition)
    {
        StopFollowing();
        Raise(ref focusCallback);
        FocusPoint.Value = Clamp(targetPosition);
        dragVelocity = default;
        if (!DrivingFocus)
        {
            Freeze();
        }

        isInitialized = true;
    }

    /// <summary>Glides there, then calls back. Another target in between drops the call.</summary>
    public void LookAtMe(Vector2 targetPosition, float tweenTime, Action? callback = null)
    {
        if (!isInitialized || tweenTime <= 0)
        {
            SetCameraFocus(targetPosition);
            callback?.Invoke();
            return;
        }

        DrivingFocus = false;
        isDrivingYaw = false;
        isLooking = true;
        focusEase = GroundEase.Out(FocusPoint.Value, targetPosition, tweenTime);
        focusCallback = callback;
    }

    public void SetCameraOffset(Vector2 targetOffset, float tweenTime)
    {
        if (tweenTime > 0.001f && isInitialized)
        {
            offsetEase = GroundEase.Out(Offset.Value, targetOffset, tweenTime);
            return;
        }

        offsetEase = GroundEase.At(targetOffset);
        Offset.Value = targetOffset;
    }

    /// <summary>A finger or a handle takes hold of the focus.</summary>
    public void Press()
    {
        dragVelocity = default;
        DrivingFocus = true;
        isLooking = false;
        StopFollowing();
        focusEase.Stop();
    }

    /// <summary>Moves the focus at once, and remembers how fast; only while it is held.</summary>
    public void Drag(Vector2 newPosition)
    {
        if (!DrivingFocus)
        {
            return;
        }

        StopFollowing();
        Raise(ref focusCallback);
        Solve(newPosition, from: newPosition);
        FocusPoint.Value = newPosition;
    }

    /// <summary>The finger rests: what would follow when it lets go dies down.</summary>
    public void Damp() => Solve(FocusPoint.Value, from: FocusPoint.Value, damp: true);

    /// <summary>Lets go: the camera glides out.</summary>
    public void EndDrag() => DrivingFocus = false;

    /// <summary>Stops where it is.</summary>
    public void Kill()
    {
        Press();
        Damp();
        EndDrag();
    }

    public void Freeze() => focusEase = GroundEase.At(FocusPoint.Value);

    /// <summary>Called each frame with a moving point, keeps the camera on it.</summary>
    public void Follow(Vector2 newPosition, Action? callback = null)
    {
        Raise(ref focusCallback);
        if (!isFollowing)
        {
            (followStart, followTime, isFollowing) = (FocusPoint.Value, 0, true);
        }

        followCallback = callback;
        followPoint = newPosition;
        Solve(newPosition, from: FocusPoint.Value);
    }

    public void StopFollowing()
    {
        isFollowing = false;
        Raise(ref followCallback);
    }

    public void SetYaw(float angle) => SetYaw(angle, YawRecenterTime);

    /// <summary>Holds the yaw for this frame; then it eases to where it settles.</summary>
    public void SetYaw(float angle, float recenterTime)
    {
        Yaw.Value = angle;
        dragYaw = angle;
        yawTime = 0;
        isDrivingYaw = true;
        yawDuration = recenterTime;
    }

    /// <summary>Where a yaw settles: at the nearest main direction if it is close, else where it is.</summary>
    public float SnapYaw(float yaw)
    {
        if (ClampYawFTUE is { } clamp)
        {
            return yaw + MathF.IEEERemainder(clamp(yaw) - yaw, 360);
        }

        if (SnapDegrees <= 0)
        {
            return yaw;
        }

        var nearest = MathF.Round(yaw / SnapDegrees, MidpointRounding.AwayFromZero) * SnapDegrees;
        return MathF.Abs(nearest - yaw) < EaseDegrees ? nearest : yaw;
    }

    public void SetPitch(float percent)
    {
        if (GetPitch is { } toDegrees)
        {
            Pitch.Value = toDegrees(percent);
        }
    }

    public float GetPitchPercent() => GetPitchPct?.Invoke(Pitch.Value) ?? 0.5f;

    /// <param name="freeze">Whether the player's own zoom waits until the next call.</param>
    public void SetExtraZoom(float extraZoomTarget, float duration, bool freeze)
    {
        extraZoomStart = ExtraZoom.Value;
        ExtraZoomTarget = extraZoomTarget;
        extraZoomDuration = duration;
        extraZoomTime = 0;
        ZoomFrozen = freeze;
    }

    /// <summary>The player zooms himself: what the game had added is his own now, and nothing jumps.</summary>
    public void TakeOverExtraZoom()
    {
        var seen = Zoom.Value + ExtraZoom.Value;
        Zoom.Value = Math.Clamp(seen, 0, 1);
        ExtraZoom.Value = seen - Zoom.Value;
        SetExtraZoom(0, extraZoomDuration, freeze: false);
    }

    private static void Raise(ref Action? callback)
    {
        var pending = callback;
        callback = null;
        pending?.Invoke();
    }

    private static float EaseOut(float ratio) => ratio * (2 - ratio);

    private void UpdateFocus()
    {
        if (isFollowing)
        {
            followTime += Step;
            FocusPoint.Value = Vector2.Lerp(followStart, followPoint, EaseOut(Math.Clamp(followTime / FollowBlendTime, 0, 1)));
        }
        else if (!DrivingFocus)
        {
            if (focusEase.IsRunning)
            {
                FocusPoint.Value = focusEase.Advance(Step);
            }
            else
            {
                Raise(ref focusCallback);
                dragVelocity = default;
            }
        }
    }

    private void UpdateYaw()
    {
        if (isDrivingYaw)
        {
            isDrivingYaw = false;
        }
        else if (yawTime < yawDuration)
        {
            yawTime = MathF.Min(yawTime + Step, yawDuration);
            Yaw.Value = float.Lerp(dragYaw, SnapYaw(dragYaw), EaseOut(yawTime / yawDuration));
        }
        else
        {
            dragYaw = SnapYaw(dragYaw);
            Yaw.Value = dragYaw;
        }
    }

    private void UpdateExtraZoom()
    {
        if (ExtraZoomTarget == ExtraZoom.Value)
        {
            return;
        }

        if (extraZoomTime >= extraZoomDuration)
        {
            ExtraZoom.Value = ExtraZoomTarget;
            return;
        }

        extraZoomTime = MathF.Min(extraZoomTime + Step, extraZoomDuration);
        var ratio = extraZoomTime / extraZoomDuration;
        ExtraZoom.Value = float.Lerp(extraZoomStart, ExtraZoomTarget, ((4 * ratio) - (ratio * ratio * ratio * ratio)) / 3);
    }

    // Plans what follows when the finger lets go: on in the same direction, slowing down, and never out of bounds.
    private void Solve(Vector2 newPoint, Vector2 from, bool damp = false)
    {
        var velocity = (newPoint - FocusPoint.Value) / Step;
        if (velocity.LengthSquared() > MaxDragSpeed * MaxDragSpeed)
        {
            velocity = Vector2.Normalize(velocity) * MaxDragSpeed;
        }

        dragVelocity = Vector2.Lerp(dragVelocity, velocity, Math.Clamp(10 * Step, 0, 1));
        var target = Clamp(newPoint + (dragVelocity * 0.5f * DecelerationTime));
        if (damp || Vector2.DistanceSquared(target, newPoint) > 0.01f)
        {
            focusEase = GroundEase.Coast(from, target, dragVelocity, DecelerationTime);
        }
        else
        {
            focusEase = GroundEase.At(from);
        }
    }

    private Vector2 Clamp(Vector2 point)
    {
        point = ClampFocusPoint?.Invoke(point) ?? point;
        return ClampFocusPointFTUE?.Invoke(point) ?? point;
    }
}
