using Spirefold.Engine;

namespace Spirefold;

/// <summary>What the player moves or places: a building of the board, a gift, or one out of the storage.</summary>
/// <param name="TileIndex">Where it stands, or where it is offered.</param>
/// <param name="Data">Null for a building that stands there already.</param>
/// <param name="IsFromStorage">Placing takes it out of the storage.</param>
/// <param name="VfxPrefab">An effect in place of the usual one.</param>
public sealed record BuildingFocusData(int TileIndex, TileData? Data, bool IsFromStorage, SceneObject? VfxPrefab)
{
    public TileCoordinates Coord => new(TileIndex);

    /// <summary>How many of its kind merge by themselves, two or five; 0 for none.</summary>
    public int Merges { get; init; }

    /// <summary>No finger is on it: it comes into the middle of the screen.</summary>
    public bool IsShown { get; init; }
}
