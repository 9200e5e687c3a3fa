using System.Numerics;

namespace Spirefold;

/// <summary>Somebody who wants to go onto the roads. The traffic system walks its whole way in thought before it lets it go.</summary>
public interface ITrafficEntity
{
    /// <summary>The tiles of its way; who claims none is in nobody's way.</summary>
    HashSet<int> TileMask { get; }

    /// <summary>It has come to the end.</summary>
    bool Done { get; }

    /// <summary>There is no room in the city yet.</summary>
    bool ShouldDelaySpawn();

    /// <summary>When it has waited too long, its errand may be done without its being seen.</summary>
    bool ShouldCull();

    void Spawn();

    void Cull();

    /// <summary>It will be in another one's way from that moment on, or no longer.</summary>
    /// <param name="time">Seconds from now.</param>
    void Collide(float time, TrafficCapsuleChain other, bool isColliding);

    /// <summary>Back to the start.</summary>
    void Reset();

    void Update(float dt);

    void Sample(out Vector3 position, out Vector3 heading);
}
