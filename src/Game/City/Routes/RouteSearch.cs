using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Spreads along the roads from one place, round by round. Buildings are reached, never crossed. A step over a corner is tried two rounds
/// later than one over a side, so that nobody cuts corners without need.
/// </summary>
internal sealed class RouteSearch(RoadMap map, byte[] steps, ushort[] distances)
{
    private const int CornerDelay = 3;

    // One for each round that can still be waited for; used again by every search.
    private static readonly List<Candidate>[] Rounds = [[], [], [], []];

    public void Run(int start, byte atStart, byte notReached)
    {
        Rounds[0].Add(new(start, atStart, 0));
        for (var (round, idle) = (0, 0); idle < Rounds.Length; round++)
        {
            var candidates = Rounds[round % Rounds.Length];
            idle = candidates.Count == 0 ? idle + 1 : 0;
            foreach (var (place, step, distance) in candidates)
            {
                if (steps[place] != notReached)
                {
                    continue;
                }

                (steps[place], distances[place]) = (step, distance);
                if (step == atStart || map.IsRoad(place))
                {
                    Spread(place, step, (ushort)(distance + 1), round);
                }
            }

            candidates.Clear();
        }
    }

    // The direction that comes first is drawn anew each time: not all cars take the same one of two equal ways.
    private void Spread(int place, byte enteredBy, ushort distance, int round)
    {
        var isRoad = map.IsRoad(place);
        var first = SharedRandom.Int(0, RoadMap.SideCount);
        for (var i = 0; i < RoadMap.SideCount; i++)
        {
            var side = (first + i) % RoadMap.SideCount;
            var next = place + map.Steps[side];
            if (map.Exists(next) && (isRoad || map.IsRoad(next)) && (!isRoad || !map.IsRoad(next) || map.CanContinue(place, enteredBy, next)))
            {
                Rounds[(round + 1) % Rounds.Length].Add(new(next, (byte)side, distance));
            }

            var corner = side + RoadMap.SideCount;
            next = place + map.Steps[corner];
            if (map.Exists(next) && isRoad != map.IsRoad(next))
            {
                Rounds[(round + CornerDelay) % Rounds.Length].Add(new(next, (byte)corner, distance));
            }
        }
    }

    private readonly record struct Candidate(int Place, byte Step, ushort Distance);
}
