namespace Spirefold;

/// <summary>What an advisor's points are for, and three buildings that bring them.</summary>
public sealed class EnhancementDialogTooltipViewModel : ViewModelBase
{
    private static readonly IReadOnlyDictionary<string, RecordName<ProtoBuilding>[]> Examples = new Dictionary<string, RecordName<ProtoBuilding>[]>
    {
        ["EPYellow"] = [new("BuildingPostOffice_1"), new("BuildingTrainStation"), new("BuildingBank_1")],
        ["EPGreen"] = [new("BuildingPark_1"), new("BuildingStadiumSoccer_1"), new("BuildingWaterTower")],
        ["EPViolet"] = [new("BuildingSchool_1"), new("BuildingLibrary"), new("BuildingMuseum")],
        ["EPPink"] = [new("BuildingFireStation_1"), new("BuildingHospital_1"), new("BuildingPoliceStation_1")],
        ["EPWhite"] = [new("BuildingWindTurbine"), new("BuildingSolarField"), new("BuildingHighrise")],
    };

    private EnhancementDialogTooltipController? controller;
    private ProtoProjectSchedule? schedule;

    public string? ProjectPointIcon => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(schedule?.Currency ?? "")?.Icon2;

    /// <summary>In the bundle "Dialogs".</summary>
    public string TooltipKey => schedule?.id + "_points_tooltip";

    public string? Building1 => ExampleAt(0);

    public string? Building2 => ExampleAt(1);

    public string? Building3 => ExampleAt(2);

    /// <summary>In the bundle "Building".</summary>
    public string Name1 => Building1 + "_name";

    public string Name2 => Building2 + "_name";

    public string Name3 => Building3 + "_name";

    public void Initialize(EnhancementDialogTooltipController controller, ProtoProjectSchedule schedule)
    {
        (this.controller, this.schedule) = (controller, schedule);
        base.Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    public void CloseDialog() => controller?.OnBackButton();

    private string? ExampleAt(int index) => Examples.GetValueOrDefault(schedule?.Currency ?? "")?[index];
}
