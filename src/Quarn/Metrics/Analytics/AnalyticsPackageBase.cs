namespace Quarn.Metrics.Analytics;

/// <summary>Sessions and what happens in them, as the rest of the program reaches it.</summary>
public abstract class AnalyticsPackageBase
{
    public abstract AnalyticsServiceBase Service { get; }

    public abstract AnalyticsHooks AnalyticsHooks { get; }
}
