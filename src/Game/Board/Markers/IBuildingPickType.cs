using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// One kind of marker over buildings. Each marker is a handle in the world with the kind's data on it, and a pin that follows the handle and shows the data.
/// </summary>
internal interface IBuildingPickType
{
    /// <summary>Whether there are markers of this kind at all now.</summary>
    bool CanSpawn { get; }

    /// <summary>Also tiles on land that the player hasn't unlocked.</summary>
    bool MarksLockedLand { get; }

    /// <summary>Where the kind wants a marker. Kinds before this one in the order win a tile.</summary>
    IEnumerable<int> GetTileIndices();

    void AttachDataController(SceneObject handle);

    /// <summary>Brings the handle's data in line with the tile.</summary>
    void UpdatePick(SceneObject handle, int tileIndex);

    /// <summary>Null when the pin has no template.</summary>
    GuitarPick? SpawnPickVisual(SceneObject handle);

    /// <summary>Of the handle in the world.</summary>
    float GetPickHeight(BuildingViewModel building);

    /// <summary>The building was tapped. True when the tap was meant for the marker.</summary>
    bool HandleClick(SceneObject handle);

    /// <summary>The building is picked up, or drawn anew.</summary>
    void Dismiss(SceneObject handle);
}
