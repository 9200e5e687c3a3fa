using Spirefold.Engine;

namespace Spirefold;

/// <summary>The camera that draws the interface; null before there is one.</summary>
public static class UICamera
{
    public static Camera? mainCamera => GameComponent.Instance?.ModelRoot.Value?.UIContext?.UICamera;

    public static Camera? currentCamera => mainCamera;
}
