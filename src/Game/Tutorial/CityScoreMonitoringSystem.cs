namespace Spirefold;

/// <summary>The player's city score as a value that can be watched.</summary>
public sealed class CityScoreMonitoringSystem : IDisposable
{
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

    private void OnCityScoreChanged(CityScore.ModifiedEventArgs args) => CityScore.Value = args.NewValue;
}
