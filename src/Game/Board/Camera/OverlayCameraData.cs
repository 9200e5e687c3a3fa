using Spirefold.Engine;

namespace Spirefold;

/// <summary>Draws its object's camera over that of the board while it is enabled.</summary>
public sealed class OverlayCameraData : Component
{
    [Authored]
    public int Priority { get; set; }

    public Camera? Camera { get; private set; }

    protected override void OnAwake() => Camera = SceneObject.Get<Camera>();

    protected override void OnEnable() => GameboardCameraSystem.Instance.AddCameraToStack(this);

    protected override void OnDisable() => ModelRoot.Instance?.GameboardCameraSystem.RemoveCameraFromStack(this);
}
