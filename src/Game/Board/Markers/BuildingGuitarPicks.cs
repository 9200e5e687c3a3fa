namespace Spirefold;

/// <summary>The markers over buildings: coins to collect, and what else waits for a tap.</summary>
public sealed class BuildingGuitarPicks
{
    /// <summary>Once a frame, after everything has moved.</summary>
    public void Update()
    {
    }

    /// <summary>Offers a tap to the marker over a tile. True when it was meant for that.</summary>
    public bool HandleClick(TileCoordinates coord) => false;

    /// <summary>Takes the marker off a tile.</summary>
    public void HandleDismissPick(TileCoordinates coord)
    {
    }

    /// <summary>Buildings have changed: markers may be missing.</summary>
    public void CityViewUpdated()
    {
    }
}
