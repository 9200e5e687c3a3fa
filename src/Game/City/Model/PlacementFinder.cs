using System.Numerics;

namespace Spirefold;

/// <summary>Rates free places for a building by what stands around them. Game data sets the weights.</summary>
internal sealed class PlacementFinder(IProtoDatabase protoDB, GameboardModel board, ProtoBuilding building, Vector2 focus, TileCoordinates focusTile)
{
    private readonly int distanceWeight = protoDB.GetSetting(Settings.NPDistanceHS);
    private readonly int besideFocusWeight = protoDB.GetSetting(Settings.NPAdjacentPriorHS);
    private readonly int sameBuildingWeight = protoDB.GetSetting(Settings.NPSameBuildingHS);
    private readonly int noRoadWeight = protoDB.GetSetting(Settings.NPBlankNoRoadHS);
    private readonly bool isSingleTile = Footprint.Of(building, rotation: 0).IsSingleTile;

    /// <summary>All places with the highest score.</summary>
    public List<TileCoordinates> FindBest(IEnumerable<TileCoordinates> places)
    {
        var best = new List<TileCoordinates>();
        var bestScore = int.MinValue;
        foreach (var place in places)
        {
            if (!board.Land.IsUnlocked(place) || !HasRoom(place))
            {
                continue;
            }

            var score = Rate(place);
            if (score > bestScore)
            {
                bestScore = score;
                best.Clear();
            }

            if (score == bestScore)
            {
                best.Add(place);
            }
        }

        return best;
    }

    private bool HasRoom(TileCoordinates place) => HasRoom(place, rotation: 0) || HasRoom(place, rotation: 1);

    private bool HasRoom(TileCoordinates place, int rotation) =>
        Footprint.Of(building, rotation) is var footprint
        && (footprint.IsSingleTile || footprint.TilesFrom(place.index).All(t => board.Land.IsUnlocked(t.Index) && board.Empty.Contains(new(t.Index))));

    private int Rate(TileCoordinates place)
    {
        var (dx, dy) = ((int)(place.x - focus.X), (int)(place.y - focus.Y));
        var score = ((dx * dx) + (dy * dy)) * distanceWeight;
        var (hasRoad, isBesideFocus) = (false, false);
        foreach (var neighbor in TileCoordinates.AllNeighbors.Select(n => place + n).Where(board.Land.IsUnlocked))
        {
            isBesideFocus |= neighbor == focusTile;
            if (board.Roads.Contains(neighbor))
            {
                // A corner is not enough to drive in; larger buildings reach farther than this place.
                hasRoad |= !isSingleTile || neighbor.x == place.x || neighbor.y == place.y;
            }
            else if (board.Buildings.Contains(neighbor.index) && board.Get(neighbor.index)?.Id == building.id)
            {
                score += sameBuildingWeight;
            }
        }

        return score + (isBesideFocus ? besideFocusWeight : 0) + (hasRoad ? 0 : noRoadWeight);
    }
}
