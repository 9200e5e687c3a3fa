using Stat = Spirefold.InspectBuildingStatViewModel.Stat;

namespace Spirefold;

// The numbers are those of the city's economy, for one visit or one drive.
public sealed partial class InspectBuildingCardTypeViewModel
{
    private ProtoBuilding? building;

    /// <summary>In tiles, from side to side.</summary>
    public float AreaOfEffectRange => building?.AreaOfEffect is { } effect ? (2 * effect.Range) + 1 : 1;

    /// <summary>How many neighbours feel the effect; one counts for each thing that it earns more or less of.</summary>
    public float AreaOfEffectInfluced => EffectsByItem.Sum(item => TargetsOf(item).Count(target => WorthOf(target, item) != 0));

    public string AreaOfEffectTargetsOn => $"RoutingTargets_{AreaOfEffectTagNames}_on";

    public string AreaOfEffectTargetsInfluenced => $"RoutingTargets_{AreaOfEffectTagNames}_influenced";

    public string AreaOfEffectTagNames => building?.AreaOfEffect is not { TargetTag: not 0 and var tags }
        ? "All"
        : string.Concat(Enum.GetValues<RoutingTag>().Where(tag => (tags & (int)tag) != 0)) is { Length: > 0 } names ? names : "None";

    /// <summary>What one drive of the building's own cars brings.</summary>
    public IReadOnlyList<Stat> RouteRates => building?.RoutingData is { } cars ? [.. FindRouteRates(cars)] : [];

    private Stat Visits =>
        Rate(CarVisit, GetVehicleData?.ArriveIcon, Economy.GetVisitsPerHour(coord.index), Economy.GetVisitsPerHour(coord.index)) with { PerHour = true };

    private Stat Departures =>
        Rate("CarDepart", GetVehicleData?.DepartIcon, building?.RoutingData?.CarsPerHour ?? 0, Economy.GetCarsPerHour(coord.index)) with { PerHour = true };

    private Stat Outing => Rate(
        CarVisit,
        GetVehicleData?.DepartIcon,
        Economy.GetTileModifierNoCombos(coord.index, CarVisit)?.Evaluate(0) ?? 0,
        Economy.GetTileModifier(coord.index, CarVisit)?.Evaluate(0) ?? 0) with { PerHour = true };

    private Stat Destinations
    {
        get
        {
            var count = Economy.GetAffects(coord.index, CarVisit)?.Count ?? 0;
            return Rate(CarVisit, "ui_icon_carReceive", count, count);
        }
    }

    /// <summary>The visitors that a building which is no good neighbour keeps at home.</summary>
    private IReadOnlyList<Stat> Silenced =>
        [.. from item in EffectsByItem
            let lost = TargetsOf(item).Sum(t => WorthOf(t, item))
            where lost > 0
            select Hourly(item, -lost)];

    private IEnumerable<string> EffectsByItem =>
        from id in InspectBuildingViewModel.CurrencyOrder
        where !InspectBuildingViewModel.IsLocked(id)
        from item in (building?.AreaOfEffect?.Items).EmptyIfNull()
        where item == id
        select item;

    /// <summary>What the building does to its neighbours: to each, or to all together.</summary>
    public IReadOnlyList<Stat> AoERates(bool withDeltas) => building?.AreaOfEffect is not { } effect
        ? []
        : [.. from item in EffectsByItem
              select new Stat
              {
                  ItemId = item,
                  AoeShowChance = effect.Modifier == ProtoEconomyModifierType.BASE,
                  AoeShowRaw = item == CityEconomy.CarSend,
                  AoeAmount = effect.Amount,
                  AoeDelta = !withDeltas ? null
                      : effect.Amount * (effect.Modifier == ProtoEconomyModifierType.BASE ? TargetsOf(item).Count() : TargetsOf(item).Sum(t => WorthOf(t, item))),
              }];

    private static Stat Rate(string itemId, string? icon, float baseRate, float adjustedRate) =>
        new() { ItemId = itemId, Icon = icon ?? "", BaseRate = baseRate, AdjustedRate = adjustedRate, ShowZero = true };

    /// <summary>What comes in an hour of so many visits or drives.</summary>
    private IReadOnlyList<Stat> InAnHour(IReadOnlyList<Stat> rates, Stat times) =>
        [.. rates.Select(r => Hourly(r.ItemId, Economy.ModifyValue(coord.index, r.ItemId, r.BaseRate * times.AdjustedRate)))];

    private static Stat Hourly(string itemId, float amount) => Rate(itemId, null, amount, amount) with { PerHour = true, ShowFraction = true };

    private static Stat CapacityOf(ProtoBuilding bank) =>
        Rate("CoinStorage", "icon_coin_storage", bank.MaxGold - LocalPlayerInfo.Instance.Blob.GetPurseGain(bank.id), bank.MaxGold) with { ShowDelta = true };

    private static float GetLoot(string currency, ProtoCityLootDrop[]? drops, float times) =>
        drops.EmptyIfNull().Where(d => d.ItemId == currency).Sum(d => d.Amount * times);

    /// <summary>How much of an item a neighbour deals in.</summary>
    private static float WorthOf(ProtoBuilding target, string item)
    {
        var worth = GetLoot(item, target.OutingData.LootDrops, 1);
        if (target.RoutingData is { } cars)
        {
            var targets = (cars.MinTargets + cars.MaxTargets) / 2f;
            worth += GetLoot(item, cars.LootDepart, targets) + GetLoot(item, cars.LootArrive, 1)
                + GetLoot(item, cars.LootArriveCar, 1) + GetLoot(item, cars.LootReturn, targets);
        }

        return item == CityEconomy.CarSend && target.AreaOfEffect is { } effect
            ? worth + (effect.Amount * effect.Items.EmptyIfNull().Count(static i => i == CarVisit))
            : worth;
    }

    private IEnumerable<ProtoBuilding> TargetsOf(string item) =>
        Economy.GetAffects(coord.index, item).EmptyIfNull().Select(static i => ProtoBuilding.Find(Database, GameboardModel.Instance.Get(i)?.Id)).OfType<ProtoBuilding>();

    private IEnumerable<Stat> FindRouteRates(ProtoBuildingRouting cars)
    {
        var targets = (cars.MinTargets + cars.MaxTargets) / 2f;
        return from id in InspectBuildingViewModel.CurrencyOrder
               where !InspectBuildingViewModel.IsLocked(id)
               let loot = GetLoot(id, cars.LootDepart, 1) + GetLoot(id, cars.LootArrive, targets) + GetLoot(id, cars.LootArriveCar, targets) + GetLoot(id, cars.LootReturn, 1)
               where loot != 0
               let adjusted = Economy.ModifyValue(coord.index, id, loot)
               where loot > Stat.Nothing || adjusted > Stat.Nothing
               select new Stat { ItemId = id, BaseRate = loot, AdjustedRate = adjusted };
    }
}
