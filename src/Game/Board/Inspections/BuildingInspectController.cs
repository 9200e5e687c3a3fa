using Spirefold.Engine;

namespace Spirefold;

/// <summary>A look into a building. There is nothing to see yet, so it ends before it begins.</summary>
public sealed class BuildingInspectController : GameController
{
    private BuildingInspectController()
    {
    }

    public override string Name => "BuildingInspect";

    public override ToDoList.Priority Priority => ToDoList.Priority.INSPECT;

    public override IEnumerable<Transform>? EnabledUI => null;

    public static void Show(TileCoordinates coord) => ToDoList.Add(new BuildingInspectController());

    public override ToDoList.State CheckState()
    {
        GameboardInputSystem.Instance.inspectCoords.Value = null;
        return ToDoList.State.ABORT;
    }

    public override void Enter()
    {
    }
}
