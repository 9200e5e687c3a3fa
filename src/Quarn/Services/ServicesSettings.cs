using Quarn.Core.ErrorHandling;
using Quarn.Core.Net;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Common;

/// <summary>The settings of a service client. A bare one has no address; the defaults come from the <see cref="Builder"/>.</summary>
public record ServicesSettings
{
    /// <summary>Sent with every call.</summary>
    public string? QuarnAppId { get; init; }

    /// <summary>Ends in a slash: paths are appended as they are.</summary>
    public string? QuarnServiceUrl { get; init; }

    /// <summary>How long a call may take; zero sets no limit.</summary>
    public TimeSpan ServiceTimeoutTimeSpan { get; init; }

    public float ServiceTimeout => (float)ServiceTimeoutTimeSpan.TotalSeconds;

    /// <summary>Where the timeout runs.</summary>
    public ThreadDispatcherBase? ThreadDispatcher { get; init; }

    /// <summary>The smallest body, in bytes, that is worth compressing; null compresses none.</summary>
    public uint? MinimumCompressionLength { get; set; } = 512;

    public sealed record Builder : ServicesSettings
    {
        public Builder()
        {
            QuarnServiceUrl = ServiceAddress.Url;
            ServiceTimeoutTimeSpan = TimeSpan.FromSeconds(10);
        }

        public Builder(ServicesSettings settings)
            : base(settings)
        {
        }

        /// <summary>Bad values are logged, and taken as they are.</summary>
        public ServicesSettings Build()
        {
            Preconditions.NotNull(QuarnAppId, "ServicesSettings.QuarnAppId");
            Preconditions.NotNullOrEmpty(QuarnServiceUrl, "QuarnServiceUrl is null/empty.");
            Preconditions.True(ServiceTimeoutTimeSpan >= TimeSpan.Zero, "ServiceTimeoutTimeSpan is negative.");
            return new ServicesSettings(this);
        }
    }
}
