using Quarn.Core.Util;

namespace Quarn.Payments.IAP;

/// <summary>Whether a new subscriber gets the introductory price.</summary>
public sealed class SubscriptionIntroductoryPricingEligibilityResult : Result
{
    public SubscriptionIntroductoryPricingEligibilityResult(IDictionary<string, object?> response) => Response = response;

    public SubscriptionIntroductoryPricingEligibilityResult(ErrorInfo errorInfo)
        : base(errorInfo)
    {
    }

    /// <summary>As the service sent it; null for an error.</summary>
    public IDictionary<string, object?>? Response { get; }
}
