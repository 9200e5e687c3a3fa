/*
 * Converts a saved card between a record and a dictionary. The caller passes a schema that names
 * the keys, so one pair of methods serves both spellings.
 */
using Quarn.Core.Util;

namespace Quarn.Payments.IAP;

/// <summary>A card that the web store has saved.</summary>
public sealed record WebStoreCardInfo(string Id, string Brand, string CardNumber)
{
    /// <summary>
    /// The two schemas differ only in the number's key: "card_number" here, "cardNumber" for
    /// JsKeySchema.
    /// </summary>
    public static readonly WebStoreCardInfoKeySchema ServerKeySchema = new("id", "brand", "card_number");
    public static readonly WebStoreCardInfoKeySchema JsKeySchema = new("id", "brand", "cardNumber");

    public static WebStoreCardInfo FromDictionary(IDictionary<string, object?> dictionary, WebStoreCardInfoKeySchema schema) => new(
        dictionary.GetString(schema.IdKey, "")!, dictionary.GetString(schema.BrandKey, "")!, dictionary.GetString(schema.CardNumber, "")!);

    /// <summary>
    /// Read back with the same schema, the result gives an equal record.
    /// </summary>
    public Dictionary<string, object?> ToDictionary(WebStoreCardInfoKeySchema schema) => new()
    {
        [schema.IdKey] = Id,
        [schema.BrandKey] = Brand,
        [schema.CardNumber] = CardNumber,
    };

    public sealed record WebStoreCardInfoKeySchema(string IdKey, string BrandKey, string CardNumber);
}
