namespace Spirefold;

// Questions about the last result. What is no building answers 0, false or null.
public sealed partial class CityEconomy
{
    private const float SmallestDifference = 0.1f;

    /// <summary>What changed from one table of amounts to another; null when nothing did.</summary>
    public static Dictionary<string, float>? DiffEconomy(IReadOnlyDictionary<string, float> oldValues, IReadOnlyDictionary<string, float> newValues)
    {
        var changes = new Dictionary<string, float>();
        foreach (var item in oldValues.Keys.Union(newValues.Keys))
        {
            var change = newValues.GetValueOrDefault(item) - oldValues.GetValueOrDefault(item);
            if (MathF.Abs(change) >= SmallestDifference || !oldValues.ContainsKey(item) || !newValues.ContainsKey(item))
            {
                changes[item] = change;
            }
        }

        return changes.Count > 0 ? changes : null;
    }

    /// <summary>What makes its neighbours earn more does so without a road too, and only has no visitors itself.</summary>
    public static bool NeedsRoad(ProtoBuilding building) => building.AreaOfEffect is not { Modifier: ProtoEconomyModifierType.BONUS };

    public float GetVisitsPerHour(int index) => SiteAt(index) is { } site ? GetVisitsPerHour(site) : 0;

    /// <summary>0 also while the roads reach too few targets.</summary>
    public float GetCarsPerHour(int index) => SiteAt(index) is { Building.RoutingData: { } cars } site ? GetCarsPerHour(site, cars) : 0;

    /// <summary>How many buildings the origin's cars can drive to, up to their maximum.</summary>
    public int GetTargetCount(int index, ProtoBuildingRouting routingData) => SiteFrom(index) is { } site ? GetTargetCount(site, routingData) : 0;

    /// <summary>Origins of all buildings that share a road network with this one, itself included; null without a road.</summary>
    public HashSet<int>? GetNetwork(int index) =>
        SiteFrom(index) is { IsIsolated: false } site ? [.. site.Networks.SelectMany(static n => n.Members).Select(static m => m.Origin)] : null;

    public float ModifyValue(int index, string item, float x) => SiteFrom(index) is { } site ? ModifyValue(site, item, x) : x;

    /// <summary>What the effects around a building make of an item; null when none is about it.</summary>
    public CombinedEconomyModifier? GetModifier(int index, string item) => SiteFrom(index) is { } site ? GetModifier(site, item) : null;

    /// <summary>What a building's own effect does to an item, as others around it have strengthened or weakened it.</summary>
    public CombinedEconomyModifier? GetTileModifier(int effectIndex, string item, bool shouldCombo = true) =>
        SiteFrom(effectIndex) is { } site ? Combine(null, site, item, shouldCombo) : null;

    public CombinedEconomyModifier? GetTileModifierNoCombos(int effectIndex, string item) => GetTileModifier(effectIndex, item, shouldCombo: false);

    public bool HasTileModifier(int effectIndex, IReadOnlySet<string> items) =>
        SiteFrom(effectIndex)?.Building.AreaOfEffect?.Items?.Any(items.Contains) == true;

    /// <summary>Whether the building keeps those around it from sending visitors.</summary>
    public bool IsBlighted(int index) => GetTileModifierNoCombos(index, CarSend)?.Zero == true;

    /// <summary>Origins of the buildings in reach that have to do with an item.</summary>
    public HashSet<int>? GetAffects(int effectIndex, string item) =>
        NullIfEmpty(SiteFrom(effectIndex)?.Targets.Where(t => GetItems(t.Building).Contains(item)));

    /// <summary>Origins of the buildings whose effect on an item reaches this one.</summary>
    public HashSet<int>? GetModifiers(int index, string item) => NullIfEmpty(SiteFrom(index)?.Sources.Where(s => Names(s, item)));

    /// <summary>Origins of all buildings that have an effect on an item.</summary>
    public HashSet<int>? GetModifiers(string item) => NullIfEmpty(sitePool.Take(siteCount).Where(s => Names(s, item)));

    public HashSet<string> GetItems(int index) => GetItems(SiteFrom(index)?.Building);

    /// <summary>Everything that matters to a building: what it earns, and what it does to others.</summary>
    public HashSet<string> GetItems(ProtoBuilding? building)
    {
        if (building is null)
        {
            return [];
        }

        var items = GetItems(building.OutingData.LootDrops);
        if (building.OutingData.OutingTarget)
        {
            items.Add(CarVisit);
        }

        items.UnionWith((building.AreaOfEffect?.Items).EmptyIfNull().Where(static i => i.Length > 0).Select(static i => i == CarVisit ? CarSend : i));
        if (building.RoutingData is { } cars)
        {
            items.UnionWith(GetItems([.. LootOf(cars)]));
        }

        return items;
    }

    /// <summary>The currencies that drops come to.</summary>
    public HashSet<string> GetItems(ProtoCityLootDrop[]? drops) =>
        [.. drops.EmptyIfNull().Where(static d => d is { ItemId.Length: > 0 }).SelectMany(d => loot.GetWorth(d.ItemId!).Keys)];

    /// <summary>What each building earns in an hour by itself, by origin.</summary>
    public IReadOnlyDictionary<int, Dictionary<string, float>> GetBuildingValues()
    {
        if (buildingValues is null)
        {
            buildingValues = [];
            foreach (var site in Sites)
            {
                var values = new Dictionary<string, float>();
                AddOutingLoot(site, values);
                AddSpecialLoot(site, values);
                buildingValues[site.Origin] = values;
            }
        }

        return buildingValues;
    }

    private static IEnumerable<ProtoCityLootDrop> LootOf(ProtoBuildingRouting cars) =>
        cars.LootDepart.EmptyIfNull().Concat(cars.LootArrive.EmptyIfNull()).Concat(cars.LootReturn.EmptyIfNull()).Concat(cars.LootArriveCar.EmptyIfNull());

    private static HashSet<int>? NullIfEmpty(IEnumerable<EconomySite>? sites) =>
        sites?.Select(static s => s.Origin).ToHashSet() is { Count: > 0 } origins ? origins : null;

    private static bool Names(EconomySite site, string item) => site.Building.AreaOfEffect?.Items?.Contains(item) == true;

    private static float GetCarsPerHour(EconomySite site, ProtoBuildingRouting cars) =>
        GetTargetCount(site, cars) >= cars.MinTargets ? cars.CarsPerHour : 0;

    private static int GetTargetCount(EconomySite site, ProtoBuildingRouting cars)
    {
        var count = site.Networks switch
        {
            [] => 0,
            [var only] => only.Count(cars.TargetTag),
            var several => several.SelectMany(static n => n.Members).Distinct().Count(m => (m.Building.MyTags & cars.TargetTag) != 0),
        };
        return Math.Min(count, Math.Max(1, cars.MaxTargets));
    }

    private float GetVisitsPerHour(EconomySite site) => site.VisitsPerHour ??= ModifyValue(site, CarVisit, 0);

    private float ModifyValue(EconomySite site, string item, float x) => GetModifier(site, item)?.Evaluate(x) ?? x;

    private CombinedEconomyModifier? GetModifier(EconomySite site, string item)
    {
        CombinedEconomyModifier? combined = null;
        foreach (var source in site.Sources)
        {
            combined = Combine(combined, source, item, shouldCombo: true);
        }

        return combined;
    }

    /// <summary>Adds what one building's effect does to an item. What it sends depends on the effects that reach it in turn.</summary>
    private CombinedEconomyModifier? Combine(CombinedEconomyModifier? combined, EconomySite source, string item, bool shouldCombo)
    {
        if (source.Building.AreaOfEffect is not { Items: { } items } effect)
        {
            return combined;
        }

        foreach (var named in items)
        {
            if (named == item)
            {
                var amount = shouldCombo && item == CarVisit ? GetSendModifier(source).Evaluate(effect.Amount) : effect.Amount;
                combined = (combined ?? default).Combine(effect.Modifier, amount);
            }
        }

        return combined;
    }

    private CombinedEconomyModifier GetSendModifier(EconomySite source) => source.SendModifier ??= GetModifier(source, CarSend) ?? default;
}
