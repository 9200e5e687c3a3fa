/*
 * Bundles the service, the hooks, the sampler and the telemetry, so that other code can be handed
 * one object and reach all four through their base classes.
 */
namespace Quarn.Metrics.Analytics;

/// <summary>Sessions and what happens in them, as the rest of the program reaches it.</summary>
public abstract class AnalyticsPackageBase
{
    public abstract AnalyticsServiceBase AnalyticsService { get; }

    public abstract AnalyticsHooksBase AnalyticsHooks { get; }

    public abstract AnalyticsSamplerBase AnalyticsSampler { get; }

    public abstract AnalyticsTelemetryBase AnalyticsTelemetry { get; }
}

/// <summary>
/// Holds parts that were made elsewhere. It passes on the same four objects for its whole life and
/// doesn't dispose them.
/// </summary>
public sealed class AnalyticsContainerPackage(
    AnalyticsHooksBase hooks, AnalyticsSamplerBase sampler, AnalyticsTelemetryBase telemetry, AnalyticsServiceBase service) : AnalyticsPackageBase
{
    public override AnalyticsServiceBase AnalyticsService { get; } = service;

    public override AnalyticsHooksBase AnalyticsHooks { get; } = hooks;

    public override AnalyticsSamplerBase AnalyticsSampler { get; } = sampler;

    public override AnalyticsTelemetryBase AnalyticsTelemetry { get; } = telemetry;
}
