namespace Quarn.Payments.IAP;

/// <summary>What a store learns beside the request.</summary>
public sealed class AdditionalPurchaseParams(string? userHash, IDictionary<string, object?>? prePurchaseParams)
{
    /// <summary>Tells the store's own watch against fraud that two purchases have one buyer, but not who that is.</summary>
    public string? UserHash { get; } = userHash;

    public StripeDisplayParameters? StripeDisplayParams { get; } = StripeDisplayParameters.FromDictionary(prePurchaseParams);
}
