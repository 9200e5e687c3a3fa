using System.Globalization;

namespace Spirefold;

/// <summary>The player's city score as a value that can be watched.</summary>
public sealed class CityScoreMonitoringSystem : IDisposable
{
    private const string TrackingId = "cityScore";

    private readonly IProtoDatabase protoDB;
    private readonly CityScore cityScore;
    private bool isDisposed;

    public CityScoreMonitoringSystem(IProtoDatabase protoDB, PlayerBlob blob)
    {
        this.protoDB = protoDB;
        cityScore = blob.CityScore;
        cityScore.Changed += OnCityScoreChanged;
        CityScore.Value = cityScore.Value;
    }

    public static CityScoreMonitoringSystem Instance => ModelRoot.Instance.CityScoreMonitoringSystem;

    public Observable<int> CityScore { get; } = new();

    public void Dispose()
    {
        if (!isDisposed)
        {
            isDisposed = true;
            cityScore.Changed -= OnCityScoreChanged;
        }
    }

    private void OnCityScoreChanged(CityScore.ModifiedEventArgs args)
    {
        Count(args);
        ReportThreshold(args.OldValue, args.NewValue);
        CityScore.Value = args.NewValue;
    }

    private void Count(CityScore.ModifiedEventArgs args)
    {
        var building = protoDB.GetDataByTypeAndId<ProtoBuilding>(args.ReferenceId ?? "");
        (string Phylum, string? Class)? source = args.Reason switch
        {
            Spirefold.CityScore.CityScoreModificationReason.Citizen => ("citizens", null),
            Spirefold.CityScore.CityScoreModificationReason.Building => (building?.GetZoneTrackingName() ?? "empty", building?.id),
            _ => null,
        };
        if (source is var (phylum, @class))
        {
            var score = args.NewValue.ToString(CultureInfo.InvariantCulture);
            StatManager.TrackCount("game_action", "city_score", phylum, @class, null, score, args.NewValue - args.OldValue);
        }
    }

    /// <summary>Tells the attribution service of the first threshold that a change crosses. Old cities have crossed them all.</summary>
    private void ReportThreshold(int before, int now)
    {
        if (before == 0 || before == now || before >= protoDB.GetSetting(Settings.CityScoreElderSetting) || ClientPackages.InstanceOrNull?.UserAcquisitionTracker is not { } tracker)
        {
            return;
        }

        (string Name, SettingName Setting)[] thresholds =
            [("CityScore_Early", Settings.CityScoreEarlySetting), ("CityScore_Mid", Settings.CityScoreMidSetting), ("CityScore_Elder", Settings.CityScoreElderSetting)];
        if (Array.Find(thresholds, t => before < protoDB.GetSetting(t.Setting) && now >= protoDB.GetSetting(t.Setting)) is { Name: { } name })
        {
            tracker.TrackCustomEvent(name, new Dictionary<string, string> { [TrackingId] = now.ToString(CultureInfo.InvariantCulture) });
        }
    }
}
