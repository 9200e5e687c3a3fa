using Spirefold.Engine;

namespace Spirefold;

/// <summary>How many people live in the city, and how many the next rank asks for.</summary>
public sealed class PopulationInfoDialogController : DialogController
{
    private static readonly RecordName<ProtoPrefab> PopulationInfoDialog = new("PopulationInfoDialog");

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override RecordName<ProtoPrefab> ID => PopulationInfoDialog;

    /// <summary>To the question for another name.</summary>
    protected override bool GivesWay => true;

    public static void Show() => ToDoList.Add(new PopulationInfoDialogController());

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<PopulationInfoDialogViewModel>(go, viewModel => viewModel.Initialize(this));
    }
}
