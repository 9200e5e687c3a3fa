namespace Spirefold;

/// <summary>What an advisor's points are for, and three buildings that bring them.</summary>
public sealed class EnhancementDialogTooltipViewModel : ViewModelBase
{
    private static readonly IReadOnlyDictionary<string, RecordName<ProtoBuilding>[]> Examples = new Dictionary<string, RecordName<ProtoBuilding>[]>
    {
        ["EPYellow"] = [new("BuildingShop_1"), new("BuildingOffice_1"), new("BuildingPostOffice_1")],
        ["EPGreen"] = [new("BuildingPark_1"), new("BuildingStadiumSoccer_1"), new("BuildingWaterTower")],
        ["EPViolet"] = [new("BuildingSchool_1"), new("BuildingLibrary"), new("BuildingOffice_1")],
        ["EPPink"] = [new("BuildingFireStation_1"), new("BuildingHospital_1"), new("BuildingPoliceStation_1")],
        ["EPWhite"] = [new("BuildingOffice_1"), new("BuildingWindTurbine"), new("BuildingPostOffice_1")],
    };

    private EnhancementDialogTooltipController? controller;
    private ProtoProjectSchedule? schedule;

    public string? ProjectPointIcon => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(schedule?.Currency ?? "")?.Icon2;

    /// <summary>In the bundle "Dialogs".</summary>
    public string TooltipKey => schedule?.id + "_points_tooltip";

    public string? Building1 => ExampleAt(0);

    public string? Building2 => ExampleAt(1);

    public string? Building3 => ExampleAt(2);

    public void Initialize(EnhancementDialogTooltipController controller, ProtoProjectSchedule schedule)
    {
        (this.controller, this.schedule) = (controller, schedule);
        base.Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    public void CloseDialog() => controller?.OnBackButton();

    private string? ExampleAt(int index) => Examples.GetValueOrDefault(schedule?.Currency ?? "")?[index];
}
