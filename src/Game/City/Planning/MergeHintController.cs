using Spirefold.Engine;

namespace Spirefold;

/// <summary>Explains a merge in a dialog of its own.</summary>
public abstract class MergeHintController : DialogController
{
    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<MergeHintViewModel>(go, v => v.Initialize(this));
    }
}
