namespace Quarn.Metrics.Analytics;

/// <summary>Somebody whom the analytics service tells everything, from its first moment to its last.</summary>
public abstract class UserAcquisitionAdapterBase
{
    public abstract void Bind(AnalyticsHooksBase hooks, AnalyticsTelemetryBase telemetry);

    public abstract void Unbind(AnalyticsHooksBase hooks);
}
