using System.Numerics;

namespace Spirefold;

// What the board's views do for the rest of the game. Each sets its own; one that is missing does nothing.
public sealed partial class GameboardModel
{
    /// <summary>A tile that stands for a building was counted: this is the building's id.</summary>
    public event Action<string>? OnTilePlaced;

    public event Action? OnEconomyCalculated;

    /// <summary>The shown city has a new parcel.</summary>
    public event Action<string>? OnSubdivisionUnlocked;

    /// <summary>The player begins or ends to look at a parcel's sign: these are its tiles.</summary>
    public Action<ProtoTileCoordinate[], bool>? OnSubdivisionInspect { get; set; }

    /// <summary>Over how many frames a city should be built up.</summary>
    public Action<int>? LoadingSlice { get; set; }

    public Action<int, int>? SetRoadGlow { get; set; }

    /// <summary>A building by its index, and how much of it is gone: 0 for a solid one.</summary>
    public Action<int, float>? SeeThrough { get; set; }

    public Action? RestoreAllMaterials { get; set; }

    public Action? RestoreAllRoads { get; set; }

    public Action<TileCoordinates>? Sparkle { get; set; }

    public Action<TileCoordinates>? HeartBlipPlus { get; set; }

    public Action<TileCoordinates>? HeartBlipMinus { get; set; }

    /// <summary>Shows bare land in the place of a building, until its tile changes.</summary>
    public Action<TileCoordinates>? ForceSpawnEmpty { get; set; }

    public Action<int, TileCoordinates, bool, int>? SpawnRoadGlowTerminator { get; set; }

    public Action<TileCoordinates, string>? SendLike { get; set; }

    public Action<TileCoordinates>? SpawnCityRelocateFlyoff { get; set; }

    public Action<TileCoordinates, TileData>? SpawnCityDiscoveryFlyoff { get; set; }

    /// <summary>Marks a building that could merge with the one that is held.</summary>
    public Action<int>? AddMergeTargetPick { get; set; }

    public Action? ClearMergeTargets { get; set; }

    public Action<TileCoordinates>? OnDismissPick { get; set; }

    public Action<int>? SpawnComplaintIsolated { get; set; }

    public Action<int>? TryCloseComplaint { get; set; }

    public Action<Vector3>? SpawnMovingTruckBurstVFX { get; set; }

    /// <summary>Takes away the markers of changed earnings; with the flag, at once.</summary>
    public Action<bool>? RemoveAllEconomyDeltas { get; set; }

    /// <summary>Marks how a building's earnings change: its origin, amounts by item, and what changes them.</summary>
    public Action<int, Dictionary<string, float>, CityEconomy.CombinedEconomyModifier, bool>? AddEconomyDelta { get; set; }

    public Action? TriggerEconomyDelta { get; set; }
}
