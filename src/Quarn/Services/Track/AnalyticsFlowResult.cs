/*
 * Carries the flow and the sandbox flag, or the error; a failure leaves null and false, so look at
 * the error before IsSandbox.
 */
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Track;

/// <summary>Where the tracking service leads this game's events.</summary>
public sealed class AnalyticsFlowResult : Result
{
    public AnalyticsFlowResult(string? analyticsFlow, bool isSandbox) => (AnalyticsFlow, IsSandbox) = (analyticsFlow, isSandbox);

    public AnalyticsFlowResult(ErrorInfo errorInfo)
        : base(errorInfo)
    {
    }

    public string? AnalyticsFlow { get; }

    public bool IsSandbox { get; }
}
