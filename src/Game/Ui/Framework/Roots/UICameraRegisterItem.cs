using Spirefold.Engine;

namespace Spirefold;

/// <summary>Keeps the cameras of its layers running while its object is shown.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class UICameraRegisterItem : Component
{
    [Authored] private UICameraLayer[] _cameraLayers = [];

    public UICameraLayer[] CameraLayers
    {
        get => _cameraLayers;
        set => _cameraLayers = value;
    }

    protected override void OnEnable()
    {
        foreach (var layer in _cameraLayers)
        {
            layer.IsRegistered = UICameraRegister.RegisterItem(layer.Layer);
        }
    }

    protected override void OnDisable()
    {
        foreach (var layer in _cameraLayers)
        {
            if (layer.IsRegistered)
            {
                UICameraRegister.UnregisterItem(layer.Layer);
            }
        }
    }

    public sealed class UICameraLayer
    {
        [LayerDropdown] public int Layer;

        /// <summary>The layer exists, and counts this item.</summary>
        public bool IsRegistered;
    }
}
