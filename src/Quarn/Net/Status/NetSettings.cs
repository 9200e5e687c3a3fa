namespace Quarn.Core.Net;

/// <summary>The tunables of the network layer. A bare one is all zeros; the defaults come from the <see cref="Builder"/>.</summary>
public record NetSettings
{
    /// <summary>For the address lookup and the connection each.</summary>
    public TimeSpan ActiveCheckTimeoutTimeSpan { get; set; }

    public TimeSpan ActiveCheckArtificialLatency { get; set; }

    /// <summary>The pause between two online checks.</summary>
    public TimeSpan PeriodicCheckDelayTimeSpan { get; set; }

    /// <summary>The host that the online check connects to.</summary>
    public string? ActiveCheckUrl { get; set; }

    public int ActiveCheckPort { get; set; }

    /// <summary>The part of its timeout after which an open request counts as lagging.</summary>
    public float LagSignalThresholdFraction { get; set; }

    public TimeSpan DefaultTimeoutTimeSpan { get; set; }

    public TimeSpan DefaultProgressTimeoutTimeSpan { get; set; }

    /// <summary>Re-sends of one request after failures of the link.</summary>
    public int MaxInternalErrorRetries { get; set; }

    public int MaxConcurrentRequests { get; set; }

    public TimeSpan WebQueueWaitForInternetTimeoutTimeSpan { get; set; }

    public sealed record Builder : NetSettings
    {
        public Builder()
        {
            ActiveCheckTimeoutTimeSpan = TimeSpan.FromSeconds(10);
            PeriodicCheckDelayTimeSpan = TimeSpan.FromSeconds(10);
            ActiveCheckUrl = ServiceAddress.Host;
            ActiveCheckPort = ServiceAddress.CheckPort;
            LagSignalThresholdFraction = 0.5f;
            DefaultTimeoutTimeSpan = TimeSpan.FromSeconds(15);
            MaxInternalErrorRetries = 3;
            MaxConcurrentRequests = 10;
            WebQueueWaitForInternetTimeoutTimeSpan = TimeSpan.FromSeconds(5);
        }

        public Builder(NetSettings settings)
            : base(settings)
        {
        }

        public NetSettings Build() => new(this);
    }
}
