/*
 * Turns the tiles of a city into hourly income by currency. Recalculate keeps the tiles, and
 * RecalculateIfNeeded runs the steps on them: Sift files roads and buildings by tile,
 * RebuildNetworks joins roads and connects the buildings beside them, CascadeEffects links
 * buildings to those they affect, and BuildEconomy adds up the loot. Each step reads what the ones
 * before it left in the shared arrays and pools, so their order is fixed. Sites and networks are
 * used again, so a reference to one means nothing after the next calculation.
 */
using System.Runtime.InteropServices;

namespace Spirefold;

/// <summary>
/// What a city earns in an hour, and why. It is calculated anew at most once a frame, and only after a change; until then all questions are
/// answered from the last result. Everything is found by packed tile index.
/// </summary>
public sealed partial class CityEconomy(IProtoDatabase protoDB, FeatureMonitoringSystem features)
{
    /// <summary>Citizens who come to a building.</summary>
    public const string CarVisit = "CarVisit";

    /// <summary>How strongly a building sends them to others.</summary>
    public const string CarSend = "CarSend";

    /// <summary>
    /// Differences between packed indices: adding one to a tile's index gives the index of a
    /// neighbor.
    /// </summary>
    private static readonly int[] CardinalSteps = [.. TileCoordinates.CardinalNeighborIndices];
    private static readonly int[] AllSteps = [.. TileCoordinates.AllNeighborIndices];

    private readonly LootExpansion loot = new(protoDB, features);
    private readonly Dictionary<string, float> rates = [];
    private readonly HashSet<int> isolatedBuildings = [];
    private readonly List<int> roads = [];

    // Made once and used again by every calculation.
    private readonly List<EconomySite> sitePool = [];
    private readonly List<RoadNetwork> networkPool = [];
    /// <summary>
    /// A building's site stands at every tile that it covers, not at its origin alone, so a road or
    /// an effect may meet it anywhere.
    /// </summary>
    private readonly EconomySite?[] siteByTile = new EconomySite?[TileCoordinates.maxSize * TileCoordinates.maxSize];
    private readonly RoadState[] roadByTile = new RoadState[TileCoordinates.maxSize * TileCoordinates.maxSize];
    private readonly List<(int Index, int Origin)> footprintTiles = [];
    private readonly Queue<int> openRoads = [];
    /// <summary>
    /// Pool entries from this count on are left from a larger calculation and must not be read.
    /// </summary>
    private int siteCount;
    private int networkCount;
    /// <summary>
    /// Not null while a calculation is due.
    /// </summary>
    private ITileGetter? recalculateData;
    private Dictionary<int, Dictionary<string, float>>? buildingValues;

    public event Action? Calculated;

    private enum RoadState : byte
    {
        None,
        Road,
        Visited,
    }

    public static CityEconomy Instance => ModelRoot.Instance.CityEconomy;

    /// <summary>The whole city's hourly income by currency.</summary>
    public IReadOnlyDictionary<string, float> Rates => rates;

    /// <summary>Origins of buildings that touch no road.</summary>
    public IReadOnlySet<int> IsolatedBuildings => isolatedBuildings;

    /// <summary>
    /// The span looks straight into the list's storage, so nothing may be added to the pool while
    /// it is in use. Only Sift adds sites, before the first use.
    /// </summary>
    private ReadOnlySpan<EconomySite> Sites => CollectionsMarshal.AsSpan(sitePool)[..siteCount];

    /// <summary>Asks for a calculation from these tiles: now, or at the end of the frame.</summary>
    public void Recalculate(ITileGetter data, bool doItLater)
    {
        // A later request replaces an earlier one that still waits: two in one frame cost one
        // calculation, from the second one's tiles.
        recalculateData = data;
        if (!doItLater)
        {
            RecalculateIfNeeded();
        }
    }

    public void RecalculateIfNeeded()
    {
        if (recalculateData is not { } data)
        {
            return;
        }

        Clear();
        Sift(data);
        RebuildNetworks();
        CascadeEffects();
        BuildEconomy();
        // Cleared only after the last step, so that a calculation that throws stays due and begins
        // again from Clear. Cleared before the event, so that a handler that calls
        // RecalculateIfNeeded returns at once and does not start a second round.
        recalculateData = null;
        Calculated?.Invoke();
    }

    /// <summary>
    /// As an unsigned number a negative index becomes a huge one (-1 is 4294967295), so one
    /// comparison guards both ends of the array.
    /// </summary>
    private EconomySite? SiteAt(int index) => (uint)index < (uint)siteByTile.Length ? siteByTile[index] : null;

    /// <summary>Only the origin's own index names a building here.</summary>
    private EconomySite? SiteFrom(int origin) => SiteAt(origin) is { } site && site.Origin == origin ? site : null;

    /// <summary>
    /// The pools keep their objects. Only the counts return to zero, and Reset empties an object
    /// when it is handed out again.
    /// </summary>
    private void Clear()
    {
        Array.Clear(siteByTile);
        Array.Clear(roadByTile);
        roads.Clear();
        footprintTiles.Clear();
        isolatedBuildings.Clear();
        rates.Clear();
        loot.Clear();
        (siteCount, networkCount) = (0, 0);
        buildingValues = null;
    }

    /// <summary>Sorts the tiles: roads, and what stands beside them.</summary>
    private void Sift(ITileGetter data)
    {
        foreach (var (index, tile) in data.All())
        {
            switch (tile.ZoneType(protoDB))
            {
                case ZoneType.ROAD:
                    roads.Add(index);
                    roadByTile[index] = RoadState.Road;
                    break;
                case ZoneType.EMPTY or ZoneType.HOLE:
                    break;
                case var _ when tile.Offset == TileReference.O:
                    siteByTile[index] = AddSite(index, tile);
                    break;
                default:
                    // The origin may come later in the enumeration, so these tiles wait until all
                    // origins are filed.
                    footprintTiles.Add((index, data.GetOriginIndex(index)));
                    break;
            }
        }

        foreach (var (index, origin) in footprintTiles)
        {
            // Stays null when the origin holds no building. A tile filled earlier in this loop
            // cannot pass for an origin, because its site names another index.
            siteByTile[index] = SiteFrom(origin);
        }
    }

    private EconomySite AddSite(int origin, TileData tile)
    {
        // With 40 sites in the pool, a city of 50 buildings makes ten more, and a later one of 30
        // makes none.
        if (siteCount == sitePool.Count)
        {
            sitePool.Add(new EconomySite());
        }

        var site = sitePool[siteCount++];
        site.Reset(origin, ProtoBuilding.Find(protoDB, tile.Id)!, tile.Rotation);
        return site;
    }

    /// <summary>Roads hang together by their sides. A building belongs to every network that it touches, at a corner too.</summary>
    private void RebuildNetworks()
    {
        foreach (var road in roads)
        {
            // A road that was visited belongs to a network begun earlier. Three roads in a row and
            // one apart thus give two networks.
            if (roadByTile[road] == RoadState.Road)
            {
                Follow(road, AddNetwork());
            }
        }

        // Only when all roads have been followed is it certain that a building touches none.
        foreach (var site in Sites)
        {
            if (site.IsIsolated)
            {
                isolatedBuildings.Add(site.Origin);
            }
        }
    }

    private RoadNetwork AddNetwork()
    {
        if (networkCount == networkPool.Count)
        {
            networkPool.Add(new RoadNetwork());
        }

        var network = networkPool[networkCount++];
        network.Reset();
        return network;
    }

    /// <summary>
    /// Floods outward from one road until no joined road is left. The shared queue is empty again
    /// at the end, ready for the next network.
    /// </summary>
    private void Follow(int start, RoadNetwork network)
    {
        roadByTile[start] = RoadState.Visited;
        openRoads.Enqueue(start);
        while (openRoads.TryDequeue(out var road))
        {
            foreach (var step in CardinalSteps)
            {
                var neighbor = road + step;
                if ((uint)neighbor < (uint)roadByTile.Length && roadByTile[neighbor] == RoadState.Road)
                {
                    // Marked when it is queued, not when it is taken out, or a road with two open
                    // neighbors would be queued twice.
                    roadByTile[neighbor] = RoadState.Visited;
                    openRoads.Enqueue(neighbor);
                }
            }

            // A building beside several of these roads is met several times. Connect drops the
            // repeats only because one network is finished before the next begins.
            foreach (var step in AllSteps)
            {
                if (SiteAt(road + step) is { } site)
                {
                    network.Connect(site);
                }
            }
        }
    }

    /// <summary>Finds out whom each effect reaches.</summary>
    private void CascadeEffects()
    {
        // One source is finished before the next begins, which the test for repeats in Spread
        // needs.
        for (var i = siteCount - 1; i >= 0; i--)
        {
            var source = sitePool[i];
            // An isolated building shares no network with anyone, so its effect along roads would
            // reach nobody and the search is spared.
            if (source.Building.AreaOfEffect is { } effect && (effect.Type != ProtoAreaOfEffectType.ROADS || !source.IsIsolated))
            {
                Spread(source, effect);
            }
        }
    }

    private void Spread(EconomySite source, ProtoAreaOfEffect effect)
    {
        // The area is the footprint widened by the range on all sides, corners included. A
        // building of 2 by 3 with range 1 covers dx from -1 to 2 and dy from -1 to 3, which is 20
        // tiles.
        var (width, depth) = source.Footprint;
        for (var dx = -effect.Range; dx < width + effect.Range; dx++)
        {
            for (var dy = -effect.Range; dy < depth + effect.Range; dy++)
            {
                // A large target is met once for each of its tiles in the area. As only one source
                // spreads at a time, it can stand only at the end of the target's list, so a look
                // at the last entry is enough.
                if (SiteAt(source.Origin + TileCoordinates.Delta(dx, dy)) is not { } target
                    || target == source
                    || (target.Sources is [.., var last] && last == source)
                    || !effect.IsFor(target.Building)
                    || (effect.Type == ProtoAreaOfEffectType.ROADS && !target.SharesNetwork(source)))
                {
                    continue;
                }

                target.Sources.Add(source);
                source.Targets.Add(target);
            }
        }
    }

    private void BuildEconomy()
    {
        foreach (var site in Sites)
        {
            AddOutingLoot(site, rates);
            AddSpecialLoot(site, rates);
        }
    }

    private void AddOutingLoot(EconomySite site, Dictionary<string, float> amounts)
    {
        if (site.Building.OutingData is { OutingTarget: true } outing && GetVisitsPerHour(site) is > 0 and var visits)
        {
            AddLoot(amounts, site, outing.LootDrops, visits);
        }
    }

    private void AddSpecialLoot(EconomySite site, Dictionary<string, float> amounts)
    {
        if (site.Building.RoutingData is { } cars && GetCarsPerHour(site, cars) is > 0 and var departures)
        {
            // All four kinds of loot are scaled by this product: 2 departures an hour and a target
            // count of 3 pay each of them 6 times.
            var arrivals = departures * GetTargetCount(site, cars);
            AddLoot(amounts, site, cars.LootDepart, arrivals);
            AddLoot(amounts, site, cars.LootArrive, arrivals);
            AddLoot(amounts, site, cars.LootReturn, arrivals);
            AddLoot(amounts, site, cars.LootArriveCar, arrivals);
        }
    }

    private void AddLoot(Dictionary<string, float> amounts, EconomySite site, ProtoCityLootDrop[]? drops, float timesPerHour)
    {
        foreach (var drop in drops.EmptyIfNull())
        {
            if (drop is { ItemId.Length: > 0 })
            {
                // Effects are applied under the dropped item's own id, before it is broken up into
                // currencies. A drop of 5 at 4 times an hour goes into ModifyValue as 20, and the
                // result is multiplied by what one item is worth in each currency.
                loot.Add(amounts, drop.ItemId, ModifyValue(site, drop.ItemId, drop.Amount * timesPerHour));
            }
        }
    }
}
