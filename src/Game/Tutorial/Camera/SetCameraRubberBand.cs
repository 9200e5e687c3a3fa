using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Ties the camera to a place, a direction and a zoom. The player can pull it away, and it springs back. While a building is held, the place
/// goes along with it, and comes back when the building does.
/// </summary>
public sealed class SetCameraRubberBand : ProtoActionController
{
    private const float SecondsAfterZoom = 0.1f;

    private Vector2 home;
    private Vector2 focus;
    private Routine? zoomReturn;

    private static GameboardCameraSystem Camera => GameboardCameraSystem.Instance;

    private float Yaw => GetFloat(1);

    private float Zoom => GetFloat(2);

    private float Seconds => GetFloat(3);

    public override void Enter()
    {
        IsComplete = true;
        if (FindPlace(0) is { } place)
        {
            focus = home = new Vector2(place.x, place.y);
            CameraMoves.LookAt(focus, Seconds);
            Camera.ClampFocusPointFTUE = _ => focus;
        }

        Camera.ClampYawFTUE = _ => Yaw;
        Camera.SetYaw(Camera.Yaw.Value, Seconds);
        Camera.Zoom.Changed += OnZoomChanged;
        Camera.SetCameraOffset(new Vector2(GetFloat(4), GetFloat(5)), Seconds);
        var follow = GameComponent.Instance.StartRoutine(FollowHeldBuilding());
        Controller.RegisterUndo(typeof(SetCameraRubberBand), done =>
        {
            follow.Stop();
            LetGo();
            done?.Invoke();
        });
        ReturnZoom();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() =>
    [
        new ValidateId<ProtoNamedCoordinate>("focus"), new ValidateFloat("yaw"), new ValidateFloat("zoom"), new ValidateFloat("setDurationSeconds"),
        new ValidateFloat("extraX"), new ValidateFloat("extraY"),
    ];

    private void LetGo()
    {
        zoomReturn?.Stop();
        (Camera.ClampFocusPointFTUE, Camera.ClampYawFTUE) = (null, null);
        Camera.Zoom.Changed -= OnZoomChanged;
        Camera.SetExtraZoom(0, Seconds, freeze: false);
        Camera.SetCameraOffset(Vector2.Zero, Seconds);
    }

    private void OnZoomChanged(object? sender, EventArgs? args)
    {
        zoomReturn?.Stop();
        zoomReturn = GameComponent.Instance.StartRoutine(ReturnZoomSoon());
    }

    private IEnumerator ReturnZoomSoon()
    {
        yield return Wait.Seconds(SecondsAfterZoom);
        ReturnZoom();
    }

    /// <summary>What is seen stays as it is at first: the difference becomes extra zoom, which dies down.</summary>
    private void ReturnZoom()
    {
        var extra = Camera.Zoom.Value + Camera.ExtraZoom.Value - Zoom;
        Camera.Zoom.Value = Zoom;
        Camera.ExtraZoom.Value = extra;
        Camera.SetExtraZoom(0, Seconds, freeze: false);
    }

    private IEnumerator FollowHeldBuilding()
    {
        for (var wasMoved = false; ; )
        {
            if (MergeHandleViewModel.activeHandle is { } handle)
            {
                var target = new Vector2(handle.TargetCoord.x, handle.TargetCoord.y);
                if (!handle.IsResting)
                {
                    wasMoved = true;
                }
                else if (wasMoved && target != focus)
                {
                    wasMoved = false;
                    CameraMoves.LookAt(target, Seconds);
                }

                focus = target;
            }
            else if (wasMoved)
            {
                wasMoved = false;
                focus = home;
                CameraMoves.LookAt(focus, Seconds);
            }

            yield return null;
        }
    }
}

/// <summary>The camera is the player's again.</summary>
public sealed class ResetCameraRubberBand : UndoAction<SetCameraRubberBand>;
