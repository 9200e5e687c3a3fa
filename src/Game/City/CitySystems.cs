namespace Spirefold;

/// <summary>The model of the shown city, made in the order in which its parts need each other.</summary>
public sealed class CitySystems : IDisposable
{
    public CitySystems(IProtoDatabase protoDB, ICityHost host)
    {
        CityScoreMonitoringSystem = new CityScoreMonitoringSystem(protoDB, host.LocalBlob);
        FeatureMonitoringSystem = new FeatureMonitoringSystem(protoDB, host.LocalBlob);
        CityEconomy = new CityEconomy(protoDB, FeatureMonitoringSystem);
        GameboardModel = new GameboardModel(protoDB, host, CityScoreMonitoringSystem, FeatureMonitoringSystem, CityEconomy);
        BuildModeModel = new BuildModeModel(protoDB, host, GameboardModel);
        ProjectMonitoringSystem = new ProjectMonitoringSystem(protoDB, host, GameboardModel, FeatureMonitoringSystem, CityScoreMonitoringSystem);
    }

    public CityScoreMonitoringSystem CityScoreMonitoringSystem { get; }

    public FeatureMonitoringSystem FeatureMonitoringSystem { get; }

    public CityEconomy CityEconomy { get; }

    public GameboardModel GameboardModel { get; }

    public BuildModeModel BuildModeModel { get; }

    public ProjectMonitoringSystem ProjectMonitoringSystem { get; }

    public void Dispose()
    {
        ProjectMonitoringSystem.Dispose();
        FeatureMonitoringSystem.Dispose();
        CityScoreMonitoringSystem.Dispose();
    }
}
