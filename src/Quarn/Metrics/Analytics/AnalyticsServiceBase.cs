namespace Quarn.Metrics.Analytics;

public abstract class AnalyticsServiceBase
{
    /// <summary>The player can play now.</summary>
    public abstract void OnStartInteractive();
}
