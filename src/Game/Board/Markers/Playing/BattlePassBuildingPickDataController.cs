using Spirefold.Engine;

namespace Spirefold;

/// <summary>The building that a task is about.</summary>
public sealed class BattlePassBuildingPickDataController : Component
{
    public int Index { get; private set; }

    public TileData? TileData { get; private set; }

    public void SetData(int index, TileData? tileData) => (Index, TileData) = (index, tileData);
}
