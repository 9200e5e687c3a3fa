namespace Spirefold;

/// <summary>
/// Nobody looks out for others while driving: who wants to go waits until the whole way is free, from the first tile to the last. Who has
/// waited too long does the errand unseen, or, if that can't be, drives and fades where two bodies would meet.
/// </summary>
public sealed class TrafficSystem(RoutingSystem roads)
{
    private readonly List<Waiting> queue = [];
    private readonly Dictionary<ITrafficEntity, TrafficCapsuleChain> moving = [];

    /// <summary>Those on the way, by each tile that they will touch.</summary>
    private readonly Dictionary<int, List<TrafficCapsuleChain>> map = [];

    private readonly HashSet<int> claimed = [];
    private readonly List<TrafficCapsuleChain> neighbors = [];
    private readonly ObjectPool<TrafficCapsuleChain> chains = new();
    private int search;

    /// <param name="priority">The higher ones come first.</param>
    /// <param name="ttl">Seconds that it is ready to wait.</param>
    /// <param name="entity">Stands at the start of its way.</param>
    /// <param name="length">Of its body.</param>
    /// <param name="radius">Half of its width, and some air.</param>
    public void Add(TrafficPriority priority, float ttl, ITrafficEntity entity, float length, float radius)
    {
        var chain = chains.Get();
        if (entity.TileMask.Count > 0)
        {
            chain.Foresee(entity, priority, length, radius, roads);
        }

        var place = 0;
        while (place < queue.Count && queue[place].Priority >= priority)
        {
            place++;
        }

        queue.Insert(place, new Waiting(entity, chain, priority, ttl));
    }

    public void Update(float dt)
    {
        foreach (var chain in moving.Values)
        {
            chain.Age += dt;
        }

        claimed.Clear();
        for (var i = 0; i < queue.Count;)
        {
            var waiting = queue[i] = queue[i].After(dt);
            if (waiting.IsImpatient && waiting.Entity.ShouldCull())
            {
                queue.RemoveAt(i);
                chains.Release(waiting.Chain);
                waiting.Entity.Cull();
            }
            else if (CanGo(waiting))
            {
                queue.RemoveAt(i);
                Start(waiting);
            }
            else
            {
                i++;
            }
        }
    }

    public void Remove(ITrafficEntity entity)
    {
        if (!moving.Remove(entity, out var chain))
        {
            return;
        }

        chain.IsDead = true;
        foreach (var tile in entity.TileMask)
        {
            map[tile].Remove(chain);
        }

        chains.Release(chain);
    }

    public void Reset()
    {
        queue.Clear();
        moving.Clear();
        map.Clear();
    }

    private bool CanGo(in Waiting waiting)
    {
        if (waiting.Entity.ShouldDelaySpawn())
        {
            return false;
        }

        // Who comes later doesn't take the road from one who waits for it.
        var tiles = waiting.Entity.TileMask;
        if (IsClaimed(tiles))
        {
            Claim(tiles);
            return false;
        }

        FindNeighbors(tiles);
        if (waiting.IsImpatient)
        {
            foreach (var neighbor in neighbors)
            {
                waiting.WarnOf(neighbor);
            }

            return true;
        }

        foreach (var neighbor in neighbors)
        {
            if (neighbor.Collides(waiting.Chain))
            {
                Claim(tiles);
                return false;
            }
        }

        return true;
    }

    // Sets ask each other by way of an interface, which takes memory, and many cars wait in each frame.
    private bool IsClaimed(HashSet<int> tiles)
    {
        foreach (var tile in tiles)
        {
            if (claimed.Contains(tile))
            {
                return true;
            }
        }

        return false;
    }

    private void Claim(HashSet<int> tiles)
    {
        foreach (var tile in tiles)
        {
            claimed.Add(tile);
        }
    }

    private void FindNeighbors(HashSet<int> tiles)
    {
        neighbors.Clear();
        search++;
        foreach (var tile in tiles)
        {
            if (!map.TryGetValue(tile, out var here))
            {
                continue;
            }

            foreach (var chain in here)
            {
                if (chain.LastSearch != search)
                {
                    chain.LastSearch = search;
                    neighbors.Add(chain);
                }
            }
        }
    }

    private void Start(in Waiting waiting)
    {
        moving[waiting.Entity] = waiting.Chain;
        foreach (var tile in waiting.Entity.TileMask)
        {
            if (!map.TryGetValue(tile, out var here))
            {
                map[tile] = here = [];
            }

            here.Add(waiting.Chain);
        }

        waiting.Entity.Spawn();
    }

    private readonly record struct Waiting(ITrafficEntity Entity, TrafficCapsuleChain Chain, TrafficPriority Priority, float PatienceLeft)
    {
        public bool IsImpatient => PatienceLeft < 0;

        public Waiting After(float dt) => this with { PatienceLeft = PatienceLeft - dt };

        /// <summary>Tells the one that comes in between when it has to fade.</summary>
        public void WarnOf(TrafficCapsuleChain neighbor)
        {
            var step = 0;
            for (var isColliding = false; neighbor.FindChange(Chain, ref step, isColliding); step++)
            {
                isColliding = !isColliding;
                Entity.Collide(TrafficCapsuleChain.SecondsOf(step), neighbor, isColliding);
            }
        }
    }
}
