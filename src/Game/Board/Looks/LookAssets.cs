using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Assets that game data names by their paths. A path that leads nowhere gives an empty asset, and is tried once; a game that begins anew
/// tries again, as the one before may have asked when its content was gone.
/// </summary>
internal static class LookAssets<T>
    where T : DataAsset, new()
{
    private static readonly PerHost<(ModelRoot? Game, Dictionary<string, T> Assets)> Known = new(static () => (null, []));

    public static T Get(string? path)
    {
        path ??= "";
        if (Known.Value.Game != ModelRoot.InstanceOrNull)
        {
            Known.Value = (ModelRoot.InstanceOrNull, []);
        }

        var known = Known.Value.Assets;
        if (!known.TryGetValue(path, out var asset))
        {
            known[path] = asset = (path.Length > 0 ? KvAssetManager.Load<T>(path) : null) ?? new T();
        }

        return asset;
    }
}
