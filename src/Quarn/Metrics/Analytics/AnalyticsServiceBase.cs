namespace Quarn.Metrics.Analytics;

public abstract class AnalyticsServiceBase
{
    /// <summary>The player can play now.</summary>
    public abstract void OnStartInteractive();

    /// <summary>The player has been through the first lessons.</summary>
    public abstract void OnFtueCompleted();
}
