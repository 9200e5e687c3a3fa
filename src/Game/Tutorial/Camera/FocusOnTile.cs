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
