/*
 * Shows the state of a blocked account as a dialog in the to-do list.
 * ComplianceHelper.CheckGdprFlag calls Show or Hide according to the stored state, and Initialize
 * hands that state to the view model.
 */
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Says why there is nothing to play. It stays until that is over.</summary>
public sealed class ComplianceDialogController(ComplianceState state) : DialogController
{
    private static readonly RecordName<ProtoPrefab> ComplianceDialog = new("ComplianceDialog");

    public override ToDoList.Priority Priority => ToDoList.Priority.MAX;

    public override RecordName<ProtoPrefab> ID => ComplianceDialog;

    public static void Show(ComplianceState state)
    {
        // CheckGdprFlag can run repeatedly; while a dialog is listed, it stays with the state it
        // was created with.
        if (!ToDoList.HasController<ComplianceDialogController>())
        {
            ToDoList.Add(new ComplianceDialogController(state));
        }
    }

    /// <summary>The player may play again.</summary>
    public static void Hide() => (ToDoList.Controller as ComplianceDialogController)?.Close();

    public override bool OnBackButton() => true;

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<ComplianceViewModel>(go, viewModel => viewModel.Initialize(ModelRoot.Instance, state));
    }
}
