using Spirefold.Engine;

namespace Spirefold;

/// <summary>Tells a player without an address what one is good for.</summary>
public sealed class QISEntryController : DialogController
{
    private static readonly RecordName<ProtoPrefab> Entry = new("qis_entry");

    private readonly Action<QISEntryViewModel.Result> callback;

    private QISEntryController(Action<QISEntryViewModel.Result> callback) => this.callback = callback;

    /// <summary>In front of the settings, which lead here.</summary>
    public override ToDoList.Priority Priority => ToDoList.Priority.INSPECT;

    public override RecordName<ProtoPrefab> ID => Entry;

    public static void Show(Action<QISEntryViewModel.Result> callback) => ToDoList.Add(new QISEntryController(callback));

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<QISEntryViewModel>(go, viewModel => viewModel.Initialize(null, [callback]));
    }
}
