using System.Numerics;

namespace Spirefold;

/// <summary>Rates free places for a building by what stands around them. Game data sets the weights.</summary>
internal sealed class PlacementFinder(IProtoDatabase protoDB, GameboardModel board, CityEconomy economy, ProtoBuilding building, Vector2 focus, TileCoordinates focusTile)
{
    // Where a building helps its neighbours most is worth a way of four tiles: farther off the player loses sight of what he placed before.
    private const int EffectWeight = 32;

    // A road beside it is worth as much where there is one at its corner: people come by both.
    private const int CornerWeight = -32;

    // As far off may another lot be, so that a street keeps its way on.
    private const int StreetEndWeight = -32;

    // In tiles from the focus. Beyond, the player is in another quarter.
    private const int SameQuarter = 10;

    // Where something has to make way, so far off may a place be that harms nobody.
    private const int HarmWeight = -2 * SameQuarter * SameQuarter;

    private readonly int distanceWeight = protoDB.GetSetting(Settings.NPDistanceHS);
    private readonly int besideFocusWeight = protoDB.GetSetting(Settings.NPAdjacentPriorHS);
    private readonly int sameBuildingWeight = protoDB.GetSetting(Settings.NPSameBuildingHS);
    private readonly int noRoadWeight = protoDB.GetSetting(Settings.NPBlankNoRoadHS);
    private readonly Footprint footprint = Footprint.Of(building, rotation: 0);
    private readonly bool isHarmful = building.AreaOfEffect is { Modifier: ProtoEconomyModifierType.ZERO } or { Amount: < 0 };

    /// <summary>All places with the highest score, of the best kind that there is.</summary>
    /// <param name="places">Where to look.</param>
    /// <param name="reach">Null where a lesson has chosen the places.</param>
    public List<TileCoordinates> FindBest(IEnumerable<TileCoordinates> places, RoadReach? reach)
    {
        // The rating is quick, a look at the roads is not.
        var free = places.Where(IsFree).Select(p => (Place: p, Gain: FindGain(p))).ToArray();
        var mostGain = free.Select(static f => MathF.Abs(f.Gain)).DefaultIfEmpty().Max();

        // Rather in another quarter than where it harms others.
        var ranked = free
            .GroupBy(
                f => (Harms: f.Gain < 0, IsFar: !IsNear(f.Place), Score: Rate(f.Place) + RateWay(f.Place, reach) + (mostGain > 0 ? (int)(EffectWeight * f.Gain / mostGain) : 0)),
                static f => f.Place)
            .OrderBy(static g => g.Key.Harms)
            .ThenBy(static g => g.Key.IsFar)
            .ThenByDescending(static g => g.Key.Score)
            .ToArray();

        // By a road; then where one can come. No other land loses its way.
        Func<TileCoordinates, bool>[] wishes = reach is null ? [static _ => true] : [p => IsLot(p, reach), p => IsWithinReach(p, reach)];
        return wishes
            .SelectMany(wish => ranked.Select(g => g.Where(wish).ToList()))
            .FirstOrDefault(static g => g.Count > 0) ?? [];
    }

    public static bool IsSameQuarter(TileCoordinates one, TileCoordinates other) => (one - other).sqrMagnitude <= SameQuarter * SameQuarter;

    /// <summary>Without a road only a small house goes there. A better one earns nothing while it waits for one, so that another small house rather makes way for it.</summary>
    public bool IsWorthAPlaceAt(TileCoordinates place) => HasItsRoad(place) || building.CityScore <= ProtoBuilding.GetCake(protoDB, ZoneType.HOME, 0)!.CityScore;

    /// <summary>Whether there is any such place.</summary>
    public bool HasRoom(IEnumerable<TileCoordinates> places, RoadReach reach) =>
        places.Any(p => IsFree(p) && (HasItsRoad(p) || CountSteps(p, reach) is not null) && reach.IsSpare(TilesAt(p)));

    /// <summary>Whether there is one by a road, if it needs one, where it harms nobody.</summary>
    public bool HasLot(IEnumerable<TileCoordinates> places, RoadReach reach) => places.Any(p => IsFree(p) && IsLot(p, reach) && FindGain(p) >= 0);

    /// <summary>
    /// Where the least would have to make way for it, beside a road if there is one; null when something always stays. One of its own kind stays, since the
    /// two can merge, and so does what the player has won, as long as common houses stand there.
    /// </summary>
    /// <param name="reach">No other land loses its way.</param>
    /// <param name="kept">What is on this tile stays.</param>
    /// <param name="gains">Only what is worth less than it makes way.</param>
    public TileCoordinates? FindToClear(RoadReach reach, TileCoordinates? kept = null, bool gains = false) => board.Buildings.Select(static i => new TileCoordinates(i)).Concat(board.Empty)
        .Where(p => footprint.TilesFrom(p.index).All(t => t.Index != kept?.index && board.CanMakeWay(t.Index)))
        .Select(p => (Place: p, Score: footprint.TilesFrom(p.index).Sum(t => FindBuilding(t.Index).CityScore)))
        .Where(p => !gains || (p.Score > 0 && p.Score < building.CityScore))
        .OrderBy(p => board.Get(p.Place)!.Id == building.id)
        .ThenBy(p => footprint.TilesFrom(p.Place.index).Any(t => !board.Get(t.Index)!.IsEmpty && FindBuilding(t.Index).IsPremium()))
        .ThenByDescending(p => Rate(p.Place) + (isHarmful && FindGain(p.Place) < 0 ? HarmWeight : 0) - p.Score)
        .Select(static p => (TileCoordinates?)p.Place)
        .FirstOrDefault(p => reach.IsSpare(TilesAt(p!.Value)));

    private ProtoBuilding FindBuilding(int index) => ProtoBuilding.Find(protoDB, board.Get(index)!.Id)!;

    private bool IsNear(TileCoordinates place) => IsSameQuarter(place, focusTile);

    private bool IsLot(TileCoordinates place, RoadReach reach) => HasItsRoad(place) && reach.IsSpare(TilesAt(place));

    private bool IsWithinReach(TileCoordinates place, RoadReach reach) => CountSteps(place, reach) is not null && reach.IsSpare(TilesAt(place));

    private bool IsFree(TileCoordinates place) => board.Land.IsUnlocked(place) && (HasRoom(place, rotation: 0) || HasRoom(place, rotation: 1));

    private bool HasRoom(TileCoordinates place, int rotation) =>
        Footprint.Of(building, rotation) is var turned
        && (turned.IsSingleTile || turned.TilesFrom(place.index).All(t => board.Land.IsUnlocked(t.Index) && board.Empty.Contains(new(t.Index))));

    private int? CountSteps(TileCoordinates place, RoadReach reach) => footprint.TilesFrom(place.index).Min(t => reach.CountSteps(t.Index));

    private int[] TilesAt(TileCoordinates place) => [.. footprint.TilesFrom(place.index).Select(static t => t.Index)];

    /// <summary>How much there is from that place that its effect would change; less than nothing when it does harm.</summary>
    private float FindGain(TileCoordinates place)
    {
        if (building.AreaOfEffect is not { Items: { } items } effect)
        {
            return 0;
        }

        var earnings = economy.GetBuildingValues();
        var sum = 0f;
        foreach (var index in effect.Area(place.index, footprint.Width, footprint.Depth).Select(board.GetOriginIndex).Distinct())
        {
            if (earnings.TryGetValue(index, out var earned) && ProtoBuilding.Find(protoDB, board.Get(index)?.Id) is { } other && effect.IsFor(other))
            {
                sum += items.Sum(item => item == CityEconomy.CarSend ? CountGuests(other) : earned.GetValueOrDefault(item));
            }
        }

        return isHarmful ? -sum : sum;
    }

    // Homes send them to those around.
    private static float CountGuests(ProtoBuilding home) => home.AreaOfEffect is { } effect && effect.Items?.Contains(CityEconomy.CarVisit) == true ? effect.Amount : 0;

    private bool HasItsRoad(TileCoordinates place) => !CityEconomy.NeedsRoad(building) || HasRoad(place);

    private bool HasRoad(TileCoordinates place) => RateRoad(place) > noRoadWeight;

    private int Rate(TileCoordinates place)
    {
        var (dx, dy) = ((int)(place.x - focus.X), (int)(place.y - focus.Y));
        var score = ((dx * dx) + (dy * dy)) * distanceWeight;
        var isBesideFocus = false;
        foreach (var neighbor in TileCoordinates.AllNeighbors.Select(n => place + n).Where(board.Land.IsUnlocked))
        {
            isBesideFocus |= neighbor == focusTile;
            if (board.Buildings.Contains(neighbor.index) && board.Get(neighbor.index)?.Id == building.id)
            {
                score += sameBuildingWeight;
            }
        }

        return score + (isBesideFocus ? besideFocusWeight : 0) + RateRoad(place);
    }

    /// <summary>
    /// Where the player has yet to lay a road, a short one counts as much as a place near the focus. Where a street leads on to more land, he looks for
    /// the way there: that lot is among the last.
    /// </summary>
    private int RateWay(TileCoordinates place, RoadReach? reach)
    {
        if (reach is null)
        {
            return 0;
        }

        var streetEnd = footprint.TilesFrom(place.index).Any(t => reach.LeadsOn(t.Index)) ? StreetEndWeight : 0;
        return !HasItsRoad(place) && CountSteps(place, reach) is { } steps ? streetEnd + (steps * steps * distanceWeight) : streetEnd;
    }

    /// <summary>A road at a corner is worse than one beside it, but better than none: people come by it too.</summary>
    private int RateRoad(TileCoordinates place)
    {
        var score = noRoadWeight;
        foreach (var (index, _) in footprint.TilesFrom(place.index))
        {
            var tile = new TileCoordinates(index);
            foreach (var road in TileCoordinates.AllNeighbors.Select(n => tile + n).Where(board.Roads.Contains).Where(board.Land.IsUnlocked))
            {
                if (road.x == tile.x || road.y == tile.y)
                {
                    return 0;
                }

                score = Math.Max(CornerWeight, noRoadWeight / 2);
            }
        }

        return score;
    }
}
