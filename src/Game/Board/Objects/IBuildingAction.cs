namespace Spirefold;

/// <summary>Something that a building does when it is tapped, before it is looked into.</summary>
public interface IBuildingAction
{
    /// <summary>The building stands on the board.</summary>
    void StartForGameboard();

    /// <summary>The building is taken off the board. Its object may come back as another one.</summary>
    void LeaveGameboard()
    {
    }

    /// <summary>True when the tap was meant for it.</summary>
    bool HandleTap(TileCoordinates coord);
}
