using Spirefold.Engine;

namespace Spirefold;

/// <summary>Says what a building on locked land is, and when the land opens.</summary>
public sealed class LockedBuildingDialogController : DialogController
{
    private static readonly RecordName<ProtoPrefab> LockedDialog = new("LockedDialog");

    private static readonly TextName ObjectSingular = new("Util", "ObjectSingular");

    private LockedBuildingDialogController(TileCoordinates coord) => GetCoord = coord;

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override RecordName<ProtoPrefab> ID => LockedDialog;

    public TileCoordinates GetCoord { get; }

    /// <summary>Null where there is no building.</summary>
    public string? GetBuildingName { get; private set; }

    public string? BuildingId { get; private set; }

    public string? PaletteId { get; private set; }

    public int GetCityScoreNeeded { get; private set; }

    public static void Show(TileCoordinates coord) => ToDoList.Add(new LockedBuildingDialogController(coord));

    /// <summary>Closes, and looks at the sign that the land is had from. Land further out comes after the nearer.</summary>
    public void GoToSign()
    {
        OnBackButton();
        var land = ModelRoot.Instance.LandSubdivisionSystem;
        var own = land.GetSubdivision(GetCoord)?.SignCoordinate?.ToTileCoordinates();
        if (own is { } sign && land.IsActiveSign(sign))
        {
            CameraMoves.ShowSign(sign);
        }
        else if (land.ActiveSigns.FirstOrDefault(land.IsClosestUnlock, -1) is >= 0 and var next)
        {
            CameraMoves.ShowSign(new TileCoordinates(next));
        }
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        var root = ModelRoot.Instance;
        if (root.GameboardModel.Get(GetCoord) is { } tile)
        {
            var building = ProtoBuilding.Find(root.ProtoDB, tile.Id)!;
            (BuildingId, PaletteId) = (building.id, tile.PaletteId);
            GetBuildingName = GameHelper.T(ObjectSingular, GameHelper.TK(building.Name.Package!, building.Name.Key!));
        }

        GetCityScoreNeeded = root.LandSubdivisionSystem.GetSubdivision(GetCoord)?.UnlockAmount ?? 0;
        InitializeOrExit<LockedBuildingDialogViewModel>(go, viewModel => viewModel.Initialize(this));
    }
}
