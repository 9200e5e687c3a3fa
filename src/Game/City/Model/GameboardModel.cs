namespace Spirefold;

/// <summary>
/// The city that the board shows: the player's own, or another one during a visit. It reads the city's tiles in place and never writes
/// them. What it keeps beside them follows the events that transactions raise.
/// </summary>
public sealed partial class GameboardModel : ITileGetter
{
    public const string HomeCityId = "city_0";

    // More people than move into a new building by themselves.
    private const int FirstHousehold = 16;

    private readonly IProtoDatabase protoDB;
    private readonly ICityHost host;
    private readonly CityScoreMonitoringSystem cityScoreMonitor;
    private readonly FeatureMonitoringSystem features;
    private readonly CityEconomy economy;
    private readonly TileRegister register;
    private readonly CityRandomTable randomTable = new();

    public GameboardModel(
        IProtoDatabase protoDB, ICityHost host, CityScoreMonitoringSystem cityScoreMonitor, FeatureMonitoringSystem features, CityEconomy economy)
    {
        this.protoDB = protoDB;
        this.host = host;
        this.cityScoreMonitor = cityScoreMonitor;
        this.features = features;
        this.economy = economy;
        Land = new LandSubdivisionSystem(protoDB, host, this, cityScoreMonitor);
        register = new TileRegister(protoDB, this, Land.IsUnlocked);
        wallet = new WalletMirror(protoDB);
        economy.Calculated += ReportIncome;
    }

    /// <summary>A tile's view must refresh.</summary>
    public event Action<TileCoordinates>? OnChanged;

    /// <summary>After every change of the shown city's tiles, when all sets are up to date.</summary>
    public event Action? TilesChanged;

    /// <summary>A city has been loaded: at the start, for a visit, and on the way back.</summary>
    public event Action? OnGameboardInitialized;

    public event Action? CheckForNewContestRank;

    public enum VisitModeType
    {
        /// <summary>The own city is shown.</summary>
        None = 0,
        Neighbor = 1,
        NPC = 2,
    }

    public enum CellTarget
    {
        BLOB = 0,
        PLANNING = 1,
    }

    public static GameboardModel Instance => ModelRoot.Instance.GameboardModel;

    public LandSubdivisionSystem Land { get; }

    public Observable<string?> CityId { get; } = new();

    /// <summary>Id of the city's <see cref="ProtoCity"/>.</summary>
    public string? CityProtoDataId { get; private set; }

    /// <summary>The saved game that holds the shown city.</summary>
    public Observable<PlayerBlob?> Blob { get; } = new();

    public Observable<CityData?> City { get; } = new();

    /// <summary>The shown city's own tiles; null until one is loaded.</summary>
    public ObservableDictionary<int, TileData>? Data { get; private set; }

    public ProtoCity.CityDimensions CityDimensions { get; private set; }

    public VisitModeType VisitMode { get; private set; }

    public bool Visiting => VisitMode != VisitModeType.None;

    /// <summary>Who lives in finished buildings.</summary>
    public Observable<int> Population { get; } = new();

    public IReadOnlySet<TileCoordinates> Roads => register.Roads;

    /// <summary>Holes included.</summary>
    public IReadOnlySet<TileCoordinates> Empty => register.Empty;

    /// <summary>Origins of homes, shops, offices and factories.</summary>
    public IReadOnlySet<int> Buildings => register.Buildings;

    /// <summary>Origins of decorations that stand on locked land.</summary>
    public IReadOnlySet<int> LockedBuildings => register.LockedBuildings;

    /// <summary>Tiles of buildings that people go out to, in rising order.</summary>
    public IReadOnlyList<int> OutingTargets => register.OutingTargets;

    public bool AnyConstructing => register.Constructing.Count > 0;

    /// <summary>Called once, when the player's game is loaded or made.</summary>
    public void Start()
    {
        host.LocalBlob.Cities.CollectionModified += OnCitiesChanged;
        Init(host.LocalBlob, HomeCityId, wasVisiting: false, initialLoad: true);
    }

    public TileData? Get(int index) => Data is not null && Data.TryGetValue(index, out var tile) ? tile : null;

    public IEnumerable<KeyValuePair<int, TileData>> All() => Data ?? Enumerable.Empty<KeyValuePair<int, TileData>>();

    /// <summary>The tile's own random numbers; those of a place without a tile go by its index.</summary>
    public GameboardRandom GetRNG(int tileIndex) => randomTable.Start(Get(tileIndex)?.Seed ?? tileIndex);

    /// <summary>The same numbers every time, for previews beside the board.</summary>
    public GameboardRandom GetRNG() => CityRandomTable.StartFixed();

    /// <summary>
    /// What a building's look is drawn from, wherever it is shown. First houses, and those out of crates, differ by their place. What has grown
    /// here is known to its player, and keeps its look on the way into the storage and back: it follows from those who live there. What has
    /// no place yet looks as on cards.
    /// </summary>
    public GameboardRandom GetRNG(TileData building) => building switch
    {
        { Population: >= FirstHousehold } => randomTable.Start(building.Population),
        { Seed: < 0 } => GetRNG(),
        _ => randomTable.Start(building.Seed),
    };

    public void TriggerOutings()
    {
        foreach (var index in OutingTargets)
        {
            RestartBuilding(new TileCoordinates(index));
        }
    }

    public void RestartBuilding(TileCoordinates coord) => host.RestartBuilding(coord);
}
