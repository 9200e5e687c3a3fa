/*
 * Gathers what the web payment form needs from the service's answer to a purchase that has begun.
 * FromDictionary draws on three nested dictionaries: the player's saved cards and receipt email,
 * the authorization's demands for zip and email, and the product's total and description. It then
 * hands all of it to the constructor, which checks the card list.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP;

/// <summary>What the form of a web purchase shows.</summary>
public sealed class StripeDisplayParameters
{
    public StripeDisplayParameters(
        IReadOnlyList<WebStoreCardInfo> savedCards, bool isZipRequired, string displayPrice, string taxDescription, bool isEmailRequired, string email)
    {
        Preconditions.NotNull(savedCards, "StripeDisplayParameters: input saved cards cannot be null");
        (SavedCards, IsZipRequired, DisplayPrice) = (savedCards, isZipRequired, displayPrice);
        (TaxDescription, IsEmailRequired, Email) = (taxDescription, isEmailRequired, email);
    }

    public IReadOnlyList<WebStoreCardInfo> SavedCards { get; }

    public string Email { get; }

    public bool IsZipRequired { get; }

    public bool IsEmailRequired { get; }

    public string IconUrl => "";

    public string DisplayPrice { get; }

    public string TaxDescription { get; }

    /// <param name="dictionary">The purchase service's answer to the beginning of a purchase.</param>
    public static StripeDisplayParameters? FromDictionary(IDictionary<string, object?>? dictionary)
    {
        // A null answer yields null instead of an empty form, so callers must test the result.
        if (!Preconditions.NotNull(dictionary, "StripeDisplayParameters.FromDictionary: Input dictionary cannot be null"))
        {
            return null;
        }

        var player = dictionary!.GetDictionaryOrDefault("player_data");
        var authorization = dictionary!.GetDictionaryOrDefault("auth_result");
        var pricing = dictionary!.GetDictionaryOrDefault("product_pricing");
        var cards = player.GetListOrDefault<IDictionary<string, object?>>("saved_cards");
        // The cards are read with the server's key names, not the script ones, into a new list
        // that later changes to the answer's list do not reach. Texts fall back to "".
        return new StripeDisplayParameters(
            [.. cards.Select(static card => WebStoreCardInfo.FromDictionary(card, WebStoreCardInfo.ServerKeySchema))],
            authorization.GetBool("zip_required"),
            pricing.GetString("total", "")!,
            pricing.GetString("description", "")!,
            authorization.GetBool("email_required"),
            player.GetString("receipt_email", "")!);
    }
}
