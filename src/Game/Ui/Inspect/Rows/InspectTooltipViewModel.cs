using Quarn.Content.QLocalization;

namespace Spirefold;

/// <summary>Explains a number of the building that is looked at.</summary>
public abstract class InspectTooltipViewModel : TooltipViewModel
{
    private static readonly Dictionary<ZoneType, (string Guest, string Icon)> Guests = new()
    {
        [ZoneType.SHOP] = ("Shopper", "shop"),
        [ZoneType.OFFICE] = ("Employee", "office"),
        [ZoneType.FACTORY] = ("Worker", "factories"),
    };

    public LocalizerToken GetBuildingName => GameHelper.TK("Dialogs", Tile?.Id + "_name", 1);

    public LocalizerToken GetVisiterName => GameHelper.TK("Dialogs", $"InspectArrival{Guest.Guest}_name");

    public string GetPopulationIcon => "ui_icon_inspectpop_" + Guest.Icon;

    protected static TileCoordinates Coord => GameboardInputSystem.Instance.inspectCoords.Value ?? default;

    protected static ProtoBuilding? Building => ProtoBuilding.Find(ModelRoot.Instance.ProtoDB, Tile?.Id);

    protected static bool IsFactory => Building?.ZoneData?.Type == ZoneType.FACTORY;

    private static TileData? Tile => GameboardModel.Instance.Get(Coord.index);

    private static (string Guest, string Icon) Guest => Guests.GetValueOrDefault(Building?.ZoneData?.Type ?? ZoneType.EMPTY, ("Visitor", "homes"));
}
