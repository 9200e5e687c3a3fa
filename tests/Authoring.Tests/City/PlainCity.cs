namespace Spirefold.Authoring.City;

/// <summary>The rules of the board and its economy written as plainly as can be, from the tiles alone, however slow.</summary>
internal sealed class PlainCity(IProtoDatabase database, PlayerBlob blob, FeatureMonitoringSystem features)
{
    private readonly CityData city = blob.Cities[Land.HomeCity];
    private readonly HashSet<int> locked = database.GetDataByTypeAndId<ProtoCity>(Land.HomeCity)!.GetLockedTiles(database, blob.Cities[Land.HomeCity]).ToHashSet();

    private IEnumerable<int> Sites => Where(static (t, zone) => t.Offset == TileReference.O && zone is not (ZoneType.EMPTY or ZoneType.HOLE or ZoneType.ROAD));

    public int[] Where(Func<TileData, ZoneType, bool> matches) =>
        [.. city.TileDict.Where(t => matches(t.Value, t.Value.ZoneType(database))).Select(static t => t.Key).Order()];

    public int[] LockedDecorations() => [.. Where(static (t, zone) => t.Offset == TileReference.O && zone == ZoneType.FROSTING).Where(locked.Contains)];

    public int[] OutingTargets() => [.. city.TileDict.Keys
        .Where(i => BuildingAt(i).OutingData.OutingTarget && city.TileDict.TryGetValue(OriginOf(i), out var origin) && !origin.IsUnderConstruction)
        .Order()];

    /// <summary>Whoever can be reached over the roads that touch a building, itself included.</summary>
    public HashSet<int> Network(int site)
    {
        var reached = new HashSet<int>();
        var roads = new Queue<int>(TilesOf(site).SelectMany(AllAround).Where(IsRoad));
        var seen = roads.ToHashSet();
        while (roads.TryDequeue(out var road))
        {
            reached.UnionWith(AllAround(road).Where(IsBuilt).Select(OriginOf));
            foreach (var next in TileCoordinates.CardinalNeighborIndices.Select(s => road + s).Where(IsRoad).Where(seen.Add))
            {
                roads.Enqueue(next);
            }
        }

        return reached;
    }

    public Dictionary<string, double> Income()
    {
        var income = new Dictionary<string, double>();
        var sites = Sites.ToArray();
        foreach (var site in sites)
        {
            var building = BuildingAt(site);
            if (building.OutingData.OutingTarget)
            {
                Earn(income, sites, site, building.OutingData.LootDrops, Modify(sites, site, "CarVisit", 0));
            }

            if (building.RoutingData is { } cars)
            {
                var targets = Math.Min(cars.MaxTargets, Network(site).Count(t => (BuildingAt(t).MyTags & cars.TargetTag) != 0));
                Earn(income, sites, site, cars.LootArrive, targets >= cars.MinTargets ? cars.CarsPerHour * targets : 0);
            }
        }

        return income;
    }

    private static IEnumerable<int> AllAround(int tile) => TileCoordinates.AllNeighborIndices.Select(s => tile + s);

    private void Earn(Dictionary<string, double> income, int[] sites, int site, ProtoCityLootDrop[]? drops, double times)
    {
        foreach (var drop in drops.EmptyIfNull().Where(_ => times > 0))
        {
            var amount = Modify(sites, site, drop.ItemId!, drop.Amount * times);
            foreach (var (currency, share) in Expand(drop.ItemId!))
            {
                income[currency] = income.GetValueOrDefault(currency) + (amount * share);
            }
        }
    }

    // The game's own data has one kind of item that stands for others.
    private IEnumerable<(string Currency, double Share)> Expand(string item)
    {
        if (database.GetDataByTypeAndId<ProtoCityItem>(item) is not { } any)
        {
            return features.IsItemUnlocked(item) ? [(item, 1)] : [];
        }

        var drops = database.GetDataByTypeAndId<ProtoCityLootTable>(any.LootTable!)!.WeightedDrops!.Where(d => features.IsItemUnlocked(d.ItemId)).ToArray();
        return drops.Select(d => (d.ItemId!, d.Amount / (double)drops.Sum(static o => o.Weight)));
    }

    private double Modify(int[] sites, int target, string item, double amount)
    {
        var (sum, factor) = (amount, 1.0);
        foreach (var source in sites.Where(s => s != target))
        {
            var effect = BuildingAt(source).AreaOfEffect;
            if (effect?.Items!.Contains(item) != true || !Reaches(source, effect, target))
            {
                continue;
            }

            var strength = item == "CarVisit" ? Modify(sites, source, "CarSend", effect.Amount) : effect.Amount;
            switch (effect.Modifier)
            {
                case ProtoEconomyModifierType.BASE:
                    sum += strength;
                    break;
                case ProtoEconomyModifierType.BONUS:
                    factor += strength;
                    break;
                case ProtoEconomyModifierType.ZERO:
                    return 0;
            }
        }

        return sum * factor;
    }

    private bool Reaches(int source, ProtoAreaOfEffect effect, int target) =>
        (effect.TargetTag == 0 || (BuildingAt(target).MyTags & effect.TargetTag) != 0)
        && TilesOf(source).Any(s => TilesOf(target).Any(t => Distance(s, t) <= effect.Range));

    private static int Distance(int a, int b)
    {
        var (from, to) = (new TileCoordinates(a), new TileCoordinates(b));
        return Math.Max(Math.Abs(from.x - to.x), Math.Abs(from.y - to.y));
    }

    private ProtoBuilding BuildingAt(int index) => ProtoBuilding.Find(database, city.TileDict[index].Id)!;

    private IEnumerable<int> TilesOf(int site) => Footprint.Of(BuildingAt(site), city.TileDict[site].Rotation).TilesFrom(site).Select(static t => t.Index);

    private bool IsRoad(int index) => city.TileDict.TryGetValue(index, out var tile) && tile.ZoneType(database) == ZoneType.ROAD;

    private bool IsBuilt(int index) =>
        city.TileDict.TryGetValue(index, out var tile) && tile.ZoneType(database) is not (ZoneType.EMPTY or ZoneType.HOLE or ZoneType.ROAD);

    private int OriginOf(int index)
    {
        var (tile, reference) = (new TileCoordinates(index), city.TileDict[index].Offset);
        return reference == TileReference.O
            ? index
            : OriginOf(TileCoordinates.Index(tile.x - (reference.HasFlag(TileReference.X) ? 1 : 0), tile.y - (reference.HasFlag(TileReference.Z) ? 1 : 0)));
    }
}
