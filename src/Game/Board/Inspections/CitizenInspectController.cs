using Spirefold.Engine;

namespace Spirefold;

/// <summary>A look at a hero. There is nothing to see yet, so it ends before it begins.</summary>
public sealed class CitizenInspectController : GameController
{
    private CitizenInspectController()
    {
    }

    public override string Name => "CitizenInspect";

    public override ToDoList.Priority Priority => ToDoList.Priority.INSPECT;

    public override IEnumerable<Transform>? EnabledUI => null;

    public static void Show(CitizenViewModel citizen) => ToDoList.Add(new CitizenInspectController());

    public override ToDoList.State CheckState()
    {
        GameboardInputSystem.Instance.InspectCitizen(null);
        return ToDoList.State.ABORT;
    }

    public override void Enter()
    {
    }
}
