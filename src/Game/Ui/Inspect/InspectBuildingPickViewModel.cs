namespace Spirefold;

/// <summary>The marker over the building that is looked at: how far it has grown, and what can be done with it.</summary>
public sealed class InspectBuildingPickViewModel : ViewModelBase
{
    private BuildingInspectController? controller;
    private TileCoordinates coord;
    private ProtoBuilding? building;

    /// <summary>Nobody moves another's buildings.</summary>
    public bool ShowMove => !GameboardModel.Instance.Visiting;

    public bool ShowRotate => ShowMove;

    public bool ShowBackground => ShowMove;

    /// <summary>It grows with the animals that come.</summary>
    public bool ShowLevelSlider => GrowsByCritters && !IsMaxLevel;

    public bool IsMaxLevel => GrowsByCritters && string.IsNullOrEmpty(building?.ConstructionData.UpgradeTo);

    public float SliderFill => IsMaxLevel ? 1 : XpNeeded > 0 ? Math.Min(1, (float)Xp / XpNeeded) : 0;

    public string SliderText => IsMaxLevel
        ? GameHelper.T("Dialogs", "MAX_CAPS")
        : GameHelper.T2("Dialogs", "RatioSprite", "num1", Xp, "num2", XpNeeded, "sprite", "<sprite name=\"xpcritter\">");

    /// <summary>Counted from 1.</summary>
    public int LevelNum => (building?.Level(ModelRoot.Instance.ProtoDB) ?? 0) + 1;

    private bool GrowsByCritters => building?.ConstructionData.UpgradeXpProgression == BuildingXPProgression.CRITTER;

    private int Xp => GameboardModel.Instance.Get(coord.index)?.Xp ?? 0;

    private int XpNeeded => building?.ConstructionData.UpgradeXp ?? 0;

    public void Initialize(BuildingInspectController controller, TileCoordinates coord)
    {
        Initialize(null, null);
        (this.controller, this.coord) = (controller, coord);
        building = ProtoBuilding.Find(ModelRoot.Instance.ProtoDB, GameboardModel.Instance.Get(coord.index)?.Id);
        NotifyAllPropertiesChanged();
    }

    public void OnCloseButton() => controller?.Close();

    /// <summary>Takes the building up.</summary>
    public void OnMoveButton()
    {
        var origin = GameboardModel.Instance.GetOriginIndex(coord.index);
        controller?.Close(() => MergeController.ShowTileData(origin));
    }

    /// <summary>A quarter turn, or a half one where there is no room for that.</summary>
    public void OnRotateButton()
    {
        if (building is null || GameboardModel.Instance.Get(coord.index) is not { } tile)
        {
            return;
        }

        var game = ModelRoot.Instance;
        var turn = new BuildingTurn(game.ProtoDB, game.GameboardModel, coord, tile, building);
        game.GameboardModel.BankThenCommitAsync(now => new ModifyCity(now, game.GameboardModel.CityId.Value, turn.GetActions())).LogExceptions();
        StatManager.TrackCount("game_action", building.GetZoneTrackingName(), building.id, "rotate", null, game.CityScoreText, 1);
    }
}
