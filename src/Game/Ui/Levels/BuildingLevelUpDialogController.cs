using Spirefold.Engine;

namespace Spirefold;

/// <summary>Tells what a building gained with its new level.</summary>
public sealed class BuildingLevelUpDialogController : DialogController
{
    private static readonly RecordName<ProtoPrefab> BuildingUpgradeSummary = new("BuildingUpgradeSummary");

    private readonly Action? closeCallback;

    private BuildingLevelUpDialogController(ProtoBuilding fromBuilding, ProtoBuilding toBuilding, TileCoordinates tileCoordinates, Action? closeCallback)
    {
        (FromBuilding, ToBuilding, TileCoordinates) = (fromBuilding, toBuilding, tileCoordinates);
        this.closeCallback = closeCallback;
    }

    public override ToDoList.Priority Priority => ToDoList.Priority.HIGH;

    public override RecordName<ProtoPrefab> ID => BuildingUpgradeSummary;

    public ProtoBuilding FromBuilding { get; }

    public ProtoBuilding ToBuilding { get; }

    /// <summary>Where the building stands.</summary>
    public TileCoordinates TileCoordinates { get; }

    public static void Show(ProtoBuilding fromBuilding, ProtoBuilding toBuilding, TileCoordinates tileCoordinates, Action? callback) =>
        ToDoList.Add(new BuildingLevelUpDialogController(fromBuilding, toBuilding, tileCoordinates, callback));

    public override void Exit()
    {
        base.Exit();
        closeCallback?.Invoke();
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<BuildingLevelUpViewModel>(go, viewModel => viewModel.Initialize(this, FromBuilding, ToBuilding, TileCoordinates));
    }
}
