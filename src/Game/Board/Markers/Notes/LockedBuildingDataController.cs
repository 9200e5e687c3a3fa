using Spirefold.Engine;

namespace Spirefold;

/// <summary>Hands a tap on its pin to the tile.</summary>
public sealed class LockedBuildingDataController : Component, IPointerClickHandler
{
    public int Index { get; set; }

    public void OnPointerClick(PointerEvent data) => GameboardInputSystem.Instance.PointerClicked(new TileCoordinates(Index));
}
