using Spirefold.Engine;

namespace Spirefold;

/// <summary>What a held building would do to the earnings of those around it: a marker over each of them, and the sum over the hand.</summary>
internal sealed class EffectPreview(ProtoBuilding held, BuildingEffectDataController bubble, Observable<bool> hasBonus)
{
    private const float NoChange = 0.0001f;

    private readonly ProtoAreaOfEffect effect = held.AreaOfEffect!;
    private readonly HashSet<string> items = [];
    private readonly HashSet<int> seen = [];
    private Dictionary<string, float> totals = [];

    public BuildingEffectDataController Bubble => bubble;

    private static GameboardModel Board => GameboardModel.Instance;

    private static BuildModeModel Plan => BuildModeModel.Instance;

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    /// <param name="footprint">Of the held building, as it is turned.</param>
    /// <param name="origin">Where it comes from.</param>
    /// <param name="target">Where it would stand.</param>
    /// <param name="merges">A merge shows what it costs, and nothing else.</param>
    /// <param name="swaps">The building there would come to the origin.</param>
    public void Show(Footprint footprint, int origin, TileCoordinates target, bool merges, bool swaps)
    {
        Plan.RestorePlanningRoadAllMaterials?.Invoke();
        Board.RemoveAllEconomyDeltas?.Invoke(false);
        totals = [];
        if (merges)
        {
            hasBonus.Value = false;
            return;
        }

        var change = default(CityEconomy.CombinedEconomyModifier);
        if (TryFindItems() && TryFindRoutes(target.index, out var routes))
        {
            var count = MarkAffected(footprint, origin, target.index, routes, swaps);
            change = change.Combine(effect.Modifier, effect.Modifier == ProtoEconomyModifierType.BASE ? effect.Amount * count : effect.Amount);
            totals = totals.Where(t => t.Key != CityEconomy.CarVisit && Changes(change, t.Value)).ToDictionary();
        }

        bubble.SetData(origin, totals, change, showEffect: false);
        hasBonus.Value = totals.Count > 0;
        if (totals.Count == 0)
        {
            HUDTween.Hide("EconomyDelta");
        }
    }

    private static bool Changes(CityEconomy.CombinedEconomyModifier change, float amount) => MathF.Abs(change.Evaluate(amount) - amount) >= NoChange;

    private bool TryFindItems()
    {
        items.Clear();
        if (MergeHandleViewModel.ShowsIcons(effect))
        {
            items.UnionWith(effect.Items.EmptyIfNull().Where(GameboardHelper.CheckCurrencyUnlocked));
        }

        return items.Count > 0;
    }

    /// <summary>Some effects reach along the streets; these light up. False when none leads there.</summary>
    private bool TryFindRoutes(int target, out RouteTree? routes)
    {
        routes = null;
        if (effect.Type != ProtoAreaOfEffectType.ROADS)
        {
            return true;
        }

        routes = RoutingSystem.Instance.FindAllRoutes(target);
        var isReached = false;
        foreach (var road in Board.Roads)
        {
            if (routes.Contains(road.index))
            {
                isReached = true;
                if (MergeHandleViewModel.ShowHouseRoadHighlight)
                {
                    Plan.SwapPlanningRoadMaterials?.Invoke(road.index, MaterialMapper.MaterialMapType.BRIGHT);
                }
            }
        }

        return isReached;
    }

    /// <summary>Returns how many buildings would earn otherwise.</summary>
    private int MarkAffected(Footprint footprint, int origin, int target, RouteTree? routes, bool swaps)
    {
        var other = Board.GetOriginIndex(target);
        seen.Clear();
        seen.Add(swaps ? other : origin);
        var count = 0;
        foreach (var index in effect.Area(target, footprint.Width, footprint.Depth))
        {
            var place = Board.GetOriginIndex(index);
            if (routes?.Contains(index) == false || !seen.Add(place))
            {
                continue;
            }

            var id = Board.Get(swaps && place == origin ? other : place)?.Id;
            if (Database.GetDataByTypeAndId<ProtoBuilding>(id ?? "") is { } building && effect.IsFor(building) && Mark(place, building))
            {
                count++;
            }
        }

        return count;
    }

    private bool Mark(int place, ProtoBuilding building)
    {
        var change = default(CityEconomy.CombinedEconomyModifier).Combine(effect.Modifier, effect.Amount);
        var changed = new Dictionary<string, float>();
        if (building.OutingData is { OutingTarget: true, LootDrops: var outing })
        {
            Add(outing, 1);
            if (items.Contains(CityEconomy.CarVisit) && outing.EmptyIfNull().Any(static d => d.Amount != 0 && GameboardHelper.CheckCurrencyUnlocked(d.ItemId)))
            {
                changed[CityEconomy.CarVisit] = 0;
            }
        }

        if (building.AreaOfEffect is { } own && items.Contains(CityEconomy.CarSend))
        {
            foreach (var _ in own.Items.EmptyIfNull().Where(static i => i == CityEconomy.CarVisit))
            {
                totals[CityEconomy.CarSend] = totals.GetValueOrDefault(CityEconomy.CarSend) + own.Amount;
                changed[CityEconomy.CarSend] = own.Amount;
            }
        }

        if (building.RoutingData is { } cars)
        {
            var visits = (cars.MinTargets + cars.MaxTargets) / 2f;
            Add(cars.LootDepart, 1);
            Add(cars.LootArrive, visits);
            Add(cars.LootArriveCar, visits);
            Add(cars.LootReturn, 1);
        }

        foreach (var (item, _) in changed.Where(c => !Changes(change, c.Value)).ToArray())
        {
            changed.Remove(item);
        }

        if (changed.Count > 0)
        {
            Board.AddEconomyDelta?.Invoke(place, changed, change, true);
        }

        return changed.Count > 0;

        void Add(ProtoCityLootDrop[]? drops, float factor)
        {
            foreach (var drop in drops.EmptyIfNull())
            {
                if (drop.ItemId is { } item && items.Contains(item) && Changes(change, drop.Amount * factor))
                {
                    totals[item] = totals.GetValueOrDefault(item) + (drop.Amount * factor);
                    changed[item] = 1;
                }
            }
        }
    }
}
