using System.Numerics;

namespace Spirefold;

/// <summary>Rates free places for a building by what stands around them. Game data sets the weights.</summary>
internal sealed class PlacementFinder(IProtoDatabase protoDB, GameboardModel board, ProtoBuilding building, Vector2 focus, TileCoordinates focusTile)
{
    // Where a building helps its neighbours most is worth a way of four tiles: farther off the player loses sight of what he placed before.
    private const int EffectWeight = 32;

    // A road to so few tiles would take as much land as it opens.
    private const int LandNotWorthARoad = 2;

    private readonly int distanceWeight = protoDB.GetSetting(Settings.NPDistanceHS);
    private readonly int besideFocusWeight = protoDB.GetSetting(Settings.NPAdjacentPriorHS);
    private readonly int sameBuildingWeight = protoDB.GetSetting(Settings.NPSameBuildingHS);
    private readonly int noRoadWeight = protoDB.GetSetting(Settings.NPBlankNoRoadHS);
    private readonly Footprint footprint = Footprint.Of(building, rotation: 0);

    /// <summary>
    /// All places with the highest score, of those that keep a way open to the land behind them. The last gap is taken before a place without a road.
    /// </summary>
    public List<TileCoordinates> FindBest(IEnumerable<TileCoordinates> places)
    {
        var free = places.Where(IsFree).Select(p => (Place: p, Gain: FindGain(p))).ToArray();
        var mostGain = free.Select(static f => MathF.Abs(f.Gain)).DefaultIfEmpty().Max();
        var groups = free
            .GroupBy(f => Rate(f.Place) + (mostGain > 0 ? (int)(EffectWeight * f.Gain / mostGain) : 0), static f => f.Place)
            .OrderByDescending(static g => g.Key)
            .Select(static g => g.ToList())
            .ToArray();
        var best = groups.FirstOrDefault() ?? [];
        var open = groups.Select(g => g.FindAll(p => !WallsOff(p))).FirstOrDefault(static g => g.Count > 0) ?? best;
        return best.Exists(HasRoad) && !open.Exists(HasRoad) ? best : open;
    }

    /// <summary>Whether it could stand at any of the places.</summary>
    public bool HasRoom(IEnumerable<TileCoordinates> places) => places.Any(IsFree);

    /// <summary>Where the least would have to make way for it; null when something always stays.</summary>
    public TileCoordinates? FindToClear() => board.Buildings.Select(static i => new TileCoordinates(i)).Concat(board.Empty)
        .Where(p => footprint.TilesFrom(p.index).All(t => board.CanMakeWay(t.Index)))
        .Select(p => ((TileCoordinates Place, int Rating)?)(p, Rate(p) - footprint.TilesFrom(p.index).Sum(t => ProtoBuilding.Find(protoDB, board.Get(t.Index)!.Id)!.CityScore)))
        .MaxBy(static p => p!.Value.Rating)?.Place;

    private bool IsFree(TileCoordinates place) => board.Land.IsUnlocked(place) && (HasRoom(place, rotation: 0) || HasRoom(place, rotation: 1));

    private bool HasRoom(TileCoordinates place, int rotation) =>
        Footprint.Of(building, rotation) is var turned
        && (turned.IsSingleTile || turned.TilesFrom(place.index).All(t => board.Land.IsUnlocked(t.Index) && board.Empty.Contains(new(t.Index))));

    /// <summary>Whether it would stand in the last gap through which a road can come to free land.</summary>
    private bool WallsOff(TileCoordinates place)
    {
        var seen = footprint.TilesFrom(place.index).Select(static t => new TileCoordinates(t.Index)).ToHashSet();
        var hasRoad = seen.Any(IsAtRoad);
        var isLandLost = false;
        foreach (var start in seen.SelectMany(Around).ToArray())
        {
            var (size, isReached) = (0, false);
            var next = new Stack<TileCoordinates>([start]);
            while (next.TryPop(out var tile))
            {
                if (board.Empty.Contains(tile) && board.Land.IsUnlocked(tile) && seen.Add(tile))
                {
                    size++;
                    isReached |= IsAtRoad(tile);
                    foreach (var neighbor in Around(tile))
                    {
                        next.Push(neighbor);
                    }
                }
            }

            hasRoad |= isReached;
            isLandLost |= !isReached && size > LandNotWorthARoad;
        }

        return hasRoad && isLandLost;
    }

    private bool IsAtRoad(TileCoordinates tile) => Around(tile).Any(t => board.Roads.Contains(t) && board.Land.IsUnlocked(t));

    private static IEnumerable<TileCoordinates> Around(TileCoordinates tile) => TileCoordinates.CardinalNeighbors.Select(n => tile + n);

    /// <summary>How much there is from that place that its effect would change; less than nothing when it does harm.</summary>
    private float FindGain(TileCoordinates place)
    {
        if (building.AreaOfEffect is not { Items: { } items } effect)
        {
            return 0;
        }

        var earnings = CityEconomy.Instance.GetBuildingValues();
        var sum = 0f;
        foreach (var index in effect.Area(place.index, footprint.Width, footprint.Depth).Select(board.GetOriginIndex).Distinct())
        {
            if (earnings.TryGetValue(index, out var earned) && ProtoBuilding.Find(protoDB, board.Get(index)?.Id) is { } other && effect.IsFor(other))
            {
                sum += items.Sum(item => item == CityEconomy.CarSend ? CountGuests(other) : earned.GetValueOrDefault(item));
            }
        }

        return effect.Modifier == ProtoEconomyModifierType.ZERO || effect.Amount < 0 ? -sum : sum;
    }

    // Homes send them to those around.
    private static float CountGuests(ProtoBuilding home) => home.AreaOfEffect is { } effect && effect.Items?.Contains(CityEconomy.CarVisit) == true ? effect.Amount : 0;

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

                score = noRoadWeight / 2;
            }
        }

        return score;
    }
}
