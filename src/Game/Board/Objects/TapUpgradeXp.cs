using Spirefold.Engine;

namespace Spirefold;

/// <summary>A building that is ready for its next level says so, and takes it when it is tapped.</summary>
public sealed class TapUpgradeXp : Component, IBuildingAction
{
    public void StartForGameboard() => ForceCheckState();

    /// <summary>Looks again whether the building is ready.</summary>
    public void ForceCheckState()
    {
    }

    public bool HandleTap(TileCoordinates coord) => false;
}
