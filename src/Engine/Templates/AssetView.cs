namespace Spirefold.Engine;

/// <summary>What someone gets who asks for an asset as a certain type.</summary>
internal static class AssetView
{
    /// <summary>The asset itself, or the component of that type on a template's root; null when it is neither.</summary>
    public static EngineObject? As(EngineObject? asset, Type type) =>
        type.IsInstanceOfType(asset) ? asset : (asset as SceneObject)?.ComponentList.Find(type.IsInstanceOfType);
}
