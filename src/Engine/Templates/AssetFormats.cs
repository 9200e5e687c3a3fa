namespace Spirefold.Engine;

/// <summary>The kinds of asset that have a format of their own. All others are kept by their authored members.</summary>
internal static class AssetFormats
{
    private static readonly Dictionary<Type, AssetFormat> Known = new()
    {
        [typeof(Mesh)] = new MeshFormat(),
        [typeof(Texture)] = new TextureFormat(),
        [typeof(Material)] = new MaterialFormat(),
        [typeof(Sprite)] = new SpriteFormat(),
        [typeof(Icon)] = new IconFormat(),
        [typeof(SoundClip)] = new SoundClipFormat(),
    };

    public static AssetFormat? Of(Type type) => Known.GetValueOrDefault(type);
}
