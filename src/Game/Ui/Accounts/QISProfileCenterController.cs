using Spirefold.Engine;

namespace Spirefold;

/// <summary>Shows the player's account.</summary>
public sealed class QISProfileCenterController : DialogController
{
    private static readonly RecordName<ProtoPrefab> Profile = new("qis_profile");

    /// <summary>In front of the settings, which lead here.</summary>
    public override ToDoList.Priority Priority => ToDoList.Priority.INSPECT;

    public override RecordName<ProtoPrefab> ID => Profile;

    protected override bool GivesWay => true;

    public static void Show() => ToDoList.Add(new QISProfileCenterController());

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<QISProfileCenterViewModel>(go, static viewModel => viewModel.Initialize(null, [ModelRoot.Instance, UIContext.Instance]));
    }
}
