namespace Spirefold;

/// <summary>What can be said of a tile wherever it lies: its building and the colours for it, or the parcel that is still locked.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class InspectPanelViewModel : ViewModelBase
{
    private BuildingInspectController? buildingController;
    private Observable<TileCoordinates?>? inspectCoords;
    private InspectCakeViewModel? cakeInspect;

    public TileData? GetInspectData => Coord is { } coord ? Board.Get(coord.index) : null;

    public ZoneType GetZoneType => GetInspectData?.ZoneType(Database) ?? ZoneType.EMPTY;

    public int SubType => Building?.ZoneData?.SubType ?? 0;

    public bool Visiting => Board.Visiting;

    public bool HasDeliveryRoute => Building?.RoutingData is not null;

    public bool IsPremium => Building?.IsPremium() == true;

    public bool PickersUnlocked => FeatureMonitoringSystem.Instance.IsFeatureUnlocked(ProtoFeature.Paint);

    public bool ShouldShowColorPicker =>
        !Visiting && PickersUnlocked && GetZoneType != ZoneType.FROSTING && !(GetZoneType == ZoneType.SHOP && IsPremium) && IsOnOwnLand;

    public bool ShouldShowIconPicker => !Visiting && PickersUnlocked && GetZoneType == ZoneType.SHOP && !IsPremium && IsOnOwnLand;

    public bool ShouldShowTabbedContent => ShouldShowColorPicker || ShouldShowIconPicker;

    public bool ShouldShowSubdivision => !Visiting && Coord is { } coord && !Board.Land.IsUnlocked(coord);

    public bool ShouldShowFlavor => true;

    public bool ShouldShowHappiness => false;

    public bool ShouldShowLike => false;

    public string GetNameKey => Building?.CarType + "_name";

    public string GetDescKey => GetInspectData?.Id + "_description";

    public string GetTypeName => GameHelper.T("Dialogs", Building?.id + "_name");

    public string GetSubdivisionDescKey => Parcel?.LandType switch
    {
        SubdivisionType.Premium => "LockedPremiumSubdivision_desc",
        SubdivisionType.LockedCityScore => "LockedSubdivision_desc",
        _ => GetInspectData?.Id + "_desc",
    };

    public string GetSubdivisionName => Parcel is { } parcel ? GameHelper.T("Dialogs", parcel.id + "_name") : "";

    public int GetSubdivisionTileCount => Parcel?.Tiles?.Length ?? 0;

    public int RequiredCityScore => Parcel?.UnlockAmount ?? 0;

    public int CurrentCityScore => Board.CityScore.Value;

    private static GameboardModel Board => GameboardModel.Instance;

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    private TileCoordinates? Coord => inspectCoords?.Value;

    private bool IsOnOwnLand => Coord is { } coord && Board.Land.IsUnlocked(coord);

    private ProtoBuilding? Building => ProtoBuilding.Find(Database, GetInspectData?.Id);

    private ProtoSubdivision? Parcel => Coord is { } coord ? Board.Land.GetSubdivision(coord) : null;

    public void Initialize(BuildingInspectController? controller, Observable<TileCoordinates?> coords)
    {
        (buildingController, inspectCoords) = (controller, coords);
        base.Initialize(null, null);
        NotifyAllPropertiesChanged();
        if (GetZoneType != ZoneType.FROSTING && Coord is { } coord && SceneObject.GetBelow<InspectCakeViewModel>() is { } picker)
        {
            cakeInspect = picker;
            picker.Initialize(this, GetZoneType, SubType, coord);
        }
    }

    public void OnCloseClick() => buildingController?.Close();

    public void OnLikeClick()
    {
        if (Coord is { } coord)
        {
            Board.SendLike?.Invoke(coord, "like");
        }
    }

    protected override void OnDisable()
    {
        cakeInspect?.OnClose();
        base.OnDisable();
    }
}
