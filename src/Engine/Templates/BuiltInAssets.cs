namespace Spirefold.Engine;

/// <summary>Assets that belong to the program itself and are there from the start, by path. A file extension may be left out or added.</summary>
public static class BuiltInAssets
{
    private static readonly List<Bundle> Bundles = [];
    private static readonly List<(string Path, EngineObject Asset)> Added = [];

    /// <summary>Offers a bundle whose assets are named by path.</summary>
    public static void Mount(Bundle bundle) => Bundles.Add(bundle);

    /// <summary>Offers a single asset; it hides an earlier one of the same path and type.</summary>
    public static void Add(string path, EngineObject asset) => Added.Insert(0, (path, asset));

    public static T? Load<T>(string path)
        where T : class => Load(path, typeof(T)) as T;

    public static object? Load(string path, Type type)
    {
        // Names may hold dots of their own, so the path counts as it is first.
        return Find(path, type) ?? (Path.HasExtension(path) ? Find(path[..path.LastIndexOf('.')], type) : null);
    }

    internal static void Clear()
    {
        Bundles.Clear();
        Added.Clear();
    }

    private static object? Find(string path, Type type)
    {
        foreach (var (name, asset) in Added)
        {
            if (name == path && !asset.IsDestroyed && AssetView.As(asset, type) is { } match)
            {
                return match;
            }
        }

        return Bundles.Select(b => b.Load(path, type)).FirstOrDefault(static a => a != null);
    }
}
