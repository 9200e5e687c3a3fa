using System.Numerics;

namespace Spirefold;

/// <summary>
/// A way along the pavement that never crosses a street: it keeps the lots at the same hand, as one finds out of a maze, and so goes round
/// a whole block or to the end of a street and back on the other side.
/// </summary>
/// <param name="hand">-1 when the lots are on the left, 1 when they are on the right.</param>
internal sealed class PavementWalk(IReadOnlySet<TileCoordinates> roads, int hand)
{
    /// <summary>From the middle of the street to that of the pavement. Who comes the other way gives way a little.</summary>
    private readonly float away = 0.42f + (0.025f * hand);

    private TileCoordinates tile;
    private int heading;

    /// <summary>The next corner, in the world.</summary>
    public Vector2 Goal { get; private set; }

    public bool IsOnRoad => roads.Contains(tile);

    /// <summary>Begins on that tile. Tells whether it has a pavement.</summary>
    public bool TryBegin(TileCoordinates start, int side)
    {
        tile = start;
        heading = side - hand;
        Goal = Corner(isFront: false);
        return !IsRoad(heading + hand);
    }

    public void GoOn()
    {
        if (Goal == Corner(isFront: false))
        {
            Goal = Corner(isFront: true);
            return;
        }

        // Where the next lot's side is a street, the pavement follows that street; where the street ends, it goes round its end.
        if (!IsRoad(heading))
        {
            heading -= hand;
            Goal = Corner(isFront: true);
            return;
        }

        tile += Step(heading);
        if (IsRoad(heading + hand))
        {
            tile += Step(heading + hand);
            heading += hand;
        }

        Goal = Corner(isFront: false);
    }

    private static TileCoordinates Step(int heading) => TileCoordinates.CardinalNeighbors[(heading + 9) & 3];

    private bool IsRoad(int direction) => roads.Contains(tile + Step(direction));

    private Vector2 Corner(bool isFront)
    {
        var (ahead, aside) = (Step(heading), Step(heading + hand));
        var along = isFront ? 0.42f : -0.42f;
        return new(tile.x + 0.5f + (ahead.x * along) + (aside.x * away), tile.y + 0.5f + (ahead.y * along) + (aside.y * away));
    }
}
