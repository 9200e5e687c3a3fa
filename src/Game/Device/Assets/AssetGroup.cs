using Spirefold.Engine;

namespace Spirefold;

/// <summary>Assets that belong together, and are found by name before others.</summary>
public sealed class AssetGroup : DataAsset
{
    private Dictionary<string, EngineObject>? assetCache;

    [Authored] public EngineObject?[] Assets { get; set; } = [];

    /// <summary>The first of that name, or null.</summary>
    public EngineObject? GetAsset(string assetName)
    {
        if (assetCache is null)
        {
            assetCache = [];
            foreach (var asset in Assets.Where(static a => a != null))
            {
                assetCache.TryAdd(asset!.Name, asset);
            }
        }

        return assetCache.GetValueOrDefault(assetName);
    }
}
