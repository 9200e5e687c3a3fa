using Spirefold.Engine;

namespace Spirefold;

/// <summary>The mode in which a building is moved, merged or stored. It can't be entered yet.</summary>
public sealed class MergeController : GameController
{
    private MergeController()
    {
    }

    public override string Name => "Merge";

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override IEnumerable<Transform>? EnabledUI => null;

    /// <summary>Picks up the building of a tile; with data of its own, one that isn't on the board yet.</summary>
    public static void ShowTileData(int tileIndex, TileData? data = null, SceneObject? vfxPrefab = null) => ToDoList.Add(new MergeController());

    public override ToDoList.State CheckState() => ToDoList.State.ABORT;

    public override void Enter()
    {
    }
}
