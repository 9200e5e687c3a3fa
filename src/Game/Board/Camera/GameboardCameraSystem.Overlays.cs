using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

public sealed partial class GameboardCameraSystem
{
    private readonly List<OverlayCameraData> cameraDataStack = new(5);

    /// <summary>The board's camera, while it is in the scene.</summary>
    public Camera? MainCamera { get; set; }

    /// <summary>The higher its priority, the later a camera is drawn; equal ones in the order of their arrival.</summary>
    public void AddCameraToStack(OverlayCameraData data)
    {
        if (MainCamera is not { } main || main == null)
        {
            Log<GameboardCameraSystem>.Error("Adding OverlayCameraData when mainCameraData is null");
            return;
        }

        if (data.Camera is not { } camera || camera == null)
        {
            return;
        }

        var index = cameraDataStack.FindIndex(d => d.Priority > data.Priority);
        if (index < 0)
        {
            cameraDataStack.Add(data);
            main.Overlays.Add(camera);
        }
        else
        {
            cameraDataStack.Insert(index, data);
            main.Overlays.Insert(index, camera);
        }
    }

    public void RemoveCameraFromStack(OverlayCameraData data)
    {
        cameraDataStack.Remove(data);
        if (MainCamera is { } main && main != null && data.Camera is { } camera)
        {
            main.Overlays.Remove(camera);
        }
    }

    /// <summary>Keeps the player's choice. No desktop has a gyroscope that could turn the camera.</summary>
    public void SetGyroCamera(bool enabled) => PlayerPrefsManager.GyroCamera = enabled;
}
