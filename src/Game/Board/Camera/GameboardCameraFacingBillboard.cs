using Spirefold.Engine;

namespace Spirefold;

/// <summary>Keeps its object upright and turned to the board's camera.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class GameboardCameraFacingBillboard : Component
{
    private Camera? camera;

    protected override void OnAwake() => camera = UIContext.Instance.CityCamera;

    protected override void OnStart() => Turn();

    protected override void OnLateUpdate() => Turn();

    private void Turn()
    {
        if (camera != null && camera is { } city)
        {
            Transform.Rotation = Angles.LookRotation(-city.Transform.Forward);
        }
    }
}
