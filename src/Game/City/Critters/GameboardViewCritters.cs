using Spirefold.Engine;

namespace Spirefold;

/// <summary>The animals and balloons that are seen, and what becomes of them.</summary>
public sealed class GameboardViewCritters : Component
{
    /// <summary>The balloon that came first of those in the air.</summary>
    public Critter? ActiveBalloon => null;

    /// <summary>The first animal of that kind on open land.</summary>
    public Critter? GetWildernessCritter(string critterId) => throw new NotImplementedException();

    public void SpawnWildernessCritter(ProtoCritter protoData, TileCoordinates coord) => throw new NotImplementedException();

    public void SpawnParkCritter(ProtoCritter protoData, TileCoordinates coord) => throw new NotImplementedException();
}
