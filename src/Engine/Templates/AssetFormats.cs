namespace Spirefold.Engine;

/// <summary>The kinds of asset that have a format of their own. All others are kept by their authored members.</summary>
internal static class AssetFormats
{
    private static readonly Dictionary<Type, AssetFormat> Known = new()
    {
    };

    public static AssetFormat? Of(Type type) => Known.GetValueOrDefault(type);
}
