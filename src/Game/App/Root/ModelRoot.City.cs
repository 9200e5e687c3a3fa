namespace Spirefold;

public sealed partial class ModelRoot
{
    public CitySystems City { get; internal set; } = null!;

    public GameboardModel GameboardModel => City.GameboardModel;

    public LandSubdivisionSystem LandSubdivisionSystem => City.GameboardModel.Land;

    public CityEconomy CityEconomy => City.CityEconomy;

    public BuildModeModel BuildModeModel => City.BuildModeModel;

    public CityScoreMonitoringSystem CityScoreMonitoringSystem => City.CityScoreMonitoringSystem;

    public FeatureMonitoringSystem FeatureMonitoringSystem => City.FeatureMonitoringSystem;

    public ProjectMonitoringSystem ProjectMonitoringSystem => City.ProjectMonitoringSystem;
}
