using Spirefold.Engine;

namespace Spirefold;

/// <summary>A page of help with a picture.</summary>
public sealed class DiagramDialogController : ModalController
{
    private static readonly RecordName<ProtoPrefab> DiagramDialog = new("DiagramDialog");

    private DiagramDialogController(DiagramDialogViewModel.State diagram) => Diagram = diagram;

    public override ToDoList.Priority Priority => ToDoList.Priority.HIGH;

    public override RecordName<ProtoPrefab> ID => DiagramDialog;

    public DiagramDialogViewModel.State Diagram { get; }

    protected override SceneObject? Root => UIContext.Instance.DialogRoot1;

    /// <param name="diagramName">In any case; an unknown one shows the page about points.</param>
    public static void Show(string diagramName) =>
        ToDoList.Add(new DiagramDialogController(Enum.TryParse(diagramName, ignoreCase: true, out DiagramDialogViewModel.State state) ? state : DiagramDialogViewModel.State.EP));

    public void CloseDialog() => Close();

    /// <summary>Only its own button closes it.</summary>
    public override bool OnBackButton() => false;

    protected override void Initialize(SceneObject go) => InitializeOrExit<DiagramDialogViewModel>(go, viewModel => viewModel.Initialize(this));
}
