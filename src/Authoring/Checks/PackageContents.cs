using Spirefold.Engine;

namespace Spirefold.Authoring;

/// <summary>What the finished package offers by name.</summary>
internal sealed class PackageContents
{
    private readonly HashSet<string> assets = [];
    private readonly HashSet<string> buildings = [];
    private readonly HashSet<string> movements = [];
    private readonly HashSet<string> names = [];
    private readonly HashSet<(string?, string)> texts = [];

    public PackageContents(ContentPackage package)
    {
        foreach (var file in package.Files.Append(package.BuiltIn))
        {
            switch (Path.GetExtension(file.Path))
            {
                case ".protodb":
                    Records.LoadStream(new MemoryStream(file.Content));
                    break;
                case ".bundle":
                    ReadBundle(file);
                    break;
            }
        }

        foreach (var (bundle, key) in StringTables.Locales["en_US"].Bundles.SelectMany(static b => b.Value.Texts.Keys.Select(key => (b.Key, key))))
        {
            texts.Add((bundle, key));
            texts.Add((null, key));
        }
    }

    public ProtoDatabase Records { get; } = new();

    public bool HasAsset(string name) => assets.Contains(name);

    /// <summary>Whether each look of the building can be tapped, painted and shown as a ghost, and has places for what rises from it.</summary>
    public bool HasBuilding(string name) => buildings.Contains(name);

    /// <param name="bundle">Null where the screen that shows the text names it.</param>
    public bool HasText(string? bundle, string key) => texts.Contains((bundle, key));

    /// <summary>Whether an object anywhere in a template is called so.</summary>
    public bool HasObject(string name) => names.Contains(name);

    /// <summary>Whether any figure can be told to do it.</summary>
    public bool HasMovement(string trigger) => movements.Contains(trigger);

    private static bool IsBuilding(SceneObject? template) =>
        template?.Get<BuildingViewModel>() is { CoinAnchor: not null, TapAnchor: not null }
        && template.Get<BoxCollider>() is not null
        && template.Get<MeshPainter>() is not null
        && template.GetBelow<GhostedHouse>(includeInactive: true) is not null;

    private void ReadBundle(PackageFile file)
    {
        var bundle = new Bundle(file.Path, file.Content);
        assets.UnionWith(bundle.AssetNames);
        names.UnionWith(bundle.Texts);
        buildings.UnionWith(bundle.AssetNames.Where(n => bundle.Load<BuildingAsset>(n) is { } looks && looks.Variations.All(static v => IsBuilding(v.Template))));
        foreach (var template in bundle.AssetNames.Select(bundle.Load<SceneObject>).OfType<SceneObject>())
        {
            movements.UnionWith(template.GetAllBelow<Animator>(includeInactive: true).SelectMany(static a => a.Controller?.Parameters ?? []).Select(static p => p.Name));
        }

        bundle.Unload();
    }
}
