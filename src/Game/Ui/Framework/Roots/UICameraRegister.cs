using Spirefold.Engine;

namespace Spirefold;

/// <summary>Lets a camera run only while something is shown on a layer that it draws.</summary>
public sealed class UICameraRegister : Component
{
    public const int LAYER_COUNT = 32;
    public const int MAX_LAYER_INDEX = LAYER_COUNT - 1;

    // Kept apart from any registry: items may come before it.
    private static readonly PerHost<int[]> _layerCounts = new(static () => new int[LAYER_COUNT]);
    private static readonly PerHost<UICameraRegister?> _instance = new(static () => null);

    [Authored] private Camera[] _cameras = [];

    public Camera[] Cameras
    {
        get => _cameras;
        set => _cameras = value;
    }

    /// <summary>One thing more is shown on the layer. False for a layer that doesn't exist.</summary>
    public static bool RegisterItem(int layer) => Count(layer, 1);

    public static bool UnregisterItem(int layer) => Count(layer, -1);

    /// <summary>Null when there are none to choose from.</summary>
    public static IEnumerable<Camera>? FindCamerasForLayer(int layer, Camera[]? cameras) =>
        cameras is null or [] ? null : cameras.Where(c => c != null && c.Sees(layer));

    public static void UpdateCamerasActiveState(IEnumerable<Camera>? cameras, int[] layerCounts)
    {
        foreach (var camera in cameras ?? [])
        {
            var isNeeded = false;
            for (var layer = 0; layer < LAYER_COUNT; layer++)
            {
                isNeeded |= layerCounts[layer] > 0 && camera.Sees(layer);
            }

            camera.SceneObject.Active = isNeeded;
        }
    }

    protected override void OnStart()
    {
        _instance.Value = this;
        UpdateCamerasActiveState(_cameras, _layerCounts.Value);
    }

    private static bool Count(int layer, int change)
    {
        if (layer is < 0 or > MAX_LAYER_INDEX)
        {
            return false;
        }

        var counts = _layerCounts.Value;
        counts[layer] = Math.Max(counts[layer] + change, 0);
        if (_instance.Value is { } instance && instance != null)
        {
            UpdateCamerasActiveState(FindCamerasForLayer(layer, instance._cameras), counts);
        }

        return true;
    }
}
