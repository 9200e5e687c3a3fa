namespace Spirefold;

// What the views of the plan do for those who plan. Each sets its own; one that is missing does nothing.
public sealed partial class BuildModeModel
{
    /// <summary>Gives a building of the plan another look.</summary>
    public Action<int, MaterialMapper.MaterialMapType>? SwapPlanningMaterials { get; set; }

    public Action<int>? RestorePlanningMaterials { get; set; }

    public Action? RestorePlanningAllMaterials { get; set; }

    /// <summary>The same for roads.</summary>
    public Action<int, MaterialMapper.MaterialMapType>? SwapPlanningRoadMaterials { get; set; }

    public Action? RestorePlanningRoadAllMaterials { get; set; }

    public Action<TileCoordinates>? SpawnMergeHighlight { get; set; }

    public Action<TileCoordinates>? ClearMergeHighlight { get; set; }

    public Action? ClearMergeHighlights { get; set; }

    /// <summary>How far a building leans towards the one that is held, 0..1.</summary>
    public Action<int, float>? SetBend { get; set; }

    /// <summary>The building of the plan on a tile, to be moved and changed as long as the player merges.</summary>
    public Func<int, BuildingViewModel?>? GetMergeBuilding { get; set; }

    /// <summary>Marks a building that the held one would help (true) or harm.</summary>
    public Action<int, bool>? SpawnAreaOfEffectFootprint { get; set; }

    public Action? RemoveAllAreaOfEffectFootprints { get; set; }

    /// <summary>A building of the plan was made anew, and has no look of its own yet.</summary>
    public Action<int>? TrySwapMaterials { get; set; }

    /// <summary>Buildings of the plan stand there that did not before.</summary>
    public Action? OnMergedBuildingSpawned { get; set; }
}
