using System.Numerics;

namespace Spirefold;

/// <summary>Looks at a place.</summary>
public sealed class FocusOnTile : ProtoActionController
{
    public override void Enter() => IsComplete = true;

    public override void Finish()
    {
        GameboardCameraSystem.Instance.StopFollowing();
        if (FindPlace(0) is { } place)
        {
            CameraMoves.LookAt(new Vector2(place.x, place.y), GetFloat(1));
        }

        base.Finish();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateId<ProtoNamedCoordinate>("focus"), new ValidateFloat("durationSeconds")];
}

internal static class CameraMoves
{
    private const float ShortestGlide = 0.01f;

    /// <summary>Glides there, or jumps when there is no time.</summary>
    public static void LookAt(Vector2 point, float seconds)
    {
        if (seconds < ShortestGlide)
        {
            GameboardCameraSystem.Instance.SetCameraFocus(point);
        }
        else
        {
            GameboardCameraSystem.Instance.LookAtMe(point, seconds);
        }
    }
}
