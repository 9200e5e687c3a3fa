/*
 * Adds purchase steps to the "inAppPurchase" counter of a track service and drops what LogCount
 * returns, so callers learn no outcome.
 */
using Quarn.Qdk.Services.Track;

namespace Quarn.Payments.IAP.Impl;

internal static class PurchaseCounts
{
    private const string Counter = "inAppPurchase";

    /// <summary>One step of a purchase.</summary>
    public static void CountPurchase(this TrackServiceBase trackService, Taxonomy taxonomy, string? attribute, long? value = 1) =>
        _ = trackService.LogCount(Counter, value, taxonomy, attribute);
}
