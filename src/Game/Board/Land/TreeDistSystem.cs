using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Says what grows on each tile of wild land. Nothing of that is saved: from a city's seed always comes the same land,
/// with dense woods and open places that flow into each other.
/// </summary>
public sealed class TreeDistSystem : Component
{
    private const string DefaultConfigId = "DefaultWilderness";

    private readonly Dictionary<(string City, int Seed), TreeDistData> treeCache = [];
    private TreeDistConfigData? currentTreeDistConfig;
    private string currentTreeConfigId = DefaultConfigId;

    public static TreeDistSystem? Instance { get; private set; }

    [Authored]
    public TreeDistConfigData[] TreeDistConfigs { get; set; } = [];

    /// <summary>A name that no configuration has leaves the present one.</summary>
    public string CurrentTreeConfigId
    {
        get => currentTreeConfigId;
        set
        {
            currentTreeConfigId = value;
            currentTreeDistConfig = Array.Find(TreeDistConfigs, c => c.Id == value) ?? currentTreeDistConfig;
        }
    }

    /// <summary>What grows there; null where nothing can.</summary>
    public static SceneObject? GetRandomEmpty(int posX, int posY, int seed, TreeDistData? data)
    {
        if (data?.GroupAt(posX, posY) is not { Length: > 0 } group)
        {
            return null;
        }

        using var numbers = new SeededNumbers(seed);
        return Pick(group, SharedRandom.Int(0, ushort.MaxValue)).Prefab;
    }

    /// <summary>Groups of the same level become one, and the lowest level is the first.</summary>
    public static WildernessPrefabSet.WeightedPrefab[][] FlattenWildernessPrefabSet(WildernessPrefabSet.WildernessPrefabGroup[]? groups) =>
        [.. (groups ?? []).GroupBy(static g => g.Level).OrderBy(static g => g.Key).Select(static g => g.SelectMany(static p => p.WeightedPrefabs).ToArray())];

    public bool CheckCache(int cityDataSeed, string cityId) => treeCache.ContainsKey((cityId, cityDataSeed));

    /// <summary>The land of a city; made once. Null when there is nothing to grow.</summary>
    public TreeDistData? Generate(int cityDataSeed, string cityId)
    {
        if (treeCache.TryGetValue((cityId, cityDataSeed), out var data))
        {
            return data;
        }

        if (currentTreeDistConfig is not { WildernessSet: { } plants } config
            || ModelRoot.Instance!.ProtoDB!.GetDataByTypeAndId<ProtoCity>(cityId) is not { } city)
        {
            return null;
        }

        var side = Math.Max(city.Width, city.Height);
        var groups = FlattenWildernessPrefabSet(plants.WildernessPrefabGroups);
        using var numbers = new SeededNumbers(cityDataSeed);
        var levels = new DensityMap(DensityMap.SideFor(side), groups.Length, Math.Max(0, config.AverageOffset), plants);
        var drawn = config.Drawn.ToDictionary(static d => d.Tile, d => Math.Min(d.Level, groups.Length - 1));
        return treeCache[(cityId, cityDataSeed)] = new TreeDistData(config, levels, side, groups, drawn);
    }

    protected override void OnAwake()
    {
        if (Instance != null)
        {
            Destroy();
            return;
        }

        CurrentTreeConfigId = currentTreeConfigId;
        Instance = this;
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(Instance, this))
        {
            Instance = null;
        }
    }

    // A weight below 1 counts as 1.
    private static WildernessPrefabSet.WeightedPrefab Pick(WildernessPrefabSet.WeightedPrefab[] group, int number)
    {
        var left = number % group.Sum(static p => Math.Max(1, p.Weight));
        return group.First(p => (left -= Math.Max(1, p.Weight)) < 0);
    }

    /// <param name="AverageOffset">How much the density of far places may differ.</param>
    /// <param name="Drawn">Where the seed has no say, since every player is to see the same there.</param>
    public sealed record TreeDistConfigData(string Id, int AverageOffset, WildernessPrefabSet? WildernessSet, DrawnTile[] Drawn);

    /// <param name="Tile">Its index.</param>
    public readonly record struct DrawnTile(int Tile, int Level);

    /// <param name="CitySide">How many tiles the map covers.</param>
    /// <param name="FlattenedTrees">What can grow at each density.</param>
    /// <param name="Drawn">The density of tiles that don't go by the map.</param>
    public sealed record TreeDistData(
        TreeDistConfigData ConfigData, DensityMap HeightMap, int CitySide, WildernessPrefabSet.WeightedPrefab[][] FlattenedTrees, IReadOnlyDictionary<int, int> Drawn)
    {
        internal WildernessPrefabSet.WeightedPrefab[]? GroupAt(int x, int y) =>
            FlattenedTrees.Length == 0 ? null : FlattenedTrees[Drawn.TryGetValue(TileCoordinates.Index(x, y), out var level) ? level : HeightMap[ToMap(x), ToMap(y)]];

        // The map may be finer than the tiles.
        private int ToMap(int tile) => (tile + (CitySide / 2)) * (HeightMap.Side - 1) / Math.Max(1, CitySide - 1);
    }

    /// <summary>The shared generator, from a seed of its own; put back afterwards.</summary>
    private readonly ref struct SeededNumbers
    {
        private readonly RandomState before = SharedRandom.State;

        public SeededNumbers(int seed) => SharedRandom.Seed(seed);

        public void Dispose() => SharedRandom.State = before;
    }
}
