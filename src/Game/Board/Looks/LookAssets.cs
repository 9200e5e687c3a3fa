using Spirefold.Engine;

namespace Spirefold;

/// <summary>Assets that game data names by their paths. A path that leads nowhere gives an empty asset, and is tried once.</summary>
internal static class LookAssets<T>
    where T : DataAsset, new()
{
    private static readonly PerHost<Dictionary<string, T>> Known = new(static () => []);

    public static T Get(string? path)
    {
        path ??= "";
        if (!Known.Value.TryGetValue(path, out var asset))
        {
            Known.Value[path] = asset = (path.Length > 0 ? KvAssetManager.Load<T>(path) : null) ?? new T();
        }

        return asset;
    }
}
