/*
 * Reads the web store's setup from the service's dictionary. The "stripe" part becomes StripeData
 * only if its key is a non-empty text; otherwise Stripe is null, which callers must check before
 * they use the key.
 */
using Quarn.Core.Util;

namespace Quarn.Payments.IAP;

/// <summary>How the web store is set up.</summary>
public sealed record WebConfigResult(WebConfigResult.StripeData? Stripe)
{
    public static WebConfigResult FromDictionary(IDictionary<string, object?> dictionary) =>
        new(StripeData.FromDictionary(dictionary.GetDictionaryOrDefault("stripe")));

    public sealed record StripeData(string PublishableKey)
    {
        /// <summary>Null without a key.</summary>
        public static StripeData? FromDictionary(IDictionary<string, object?> dictionary) =>
            dictionary.GetString("pub_key") is { Length: > 0 } key ? new StripeData(key) : null;
    }
}
