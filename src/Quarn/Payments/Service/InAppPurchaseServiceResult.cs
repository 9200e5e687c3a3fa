/*
 * Carries one answer of the purchase service, and the constructor decides which: a response
 * dictionary, or an error with no response.
 */
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

public sealed class InAppPurchaseServiceResult : Result
{
    public InAppPurchaseServiceResult(IDictionary<string, object?> response) => Response = response;

    public InAppPurchaseServiceResult(ErrorInfo errorInfo)
        : base(errorInfo)
    {
    }

    /// <summary>Null for an error.</summary>
    public IDictionary<string, object?>? Response { get; }
}
