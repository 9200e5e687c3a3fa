using System.Globalization;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>A product as the platform's store describes it: in the player's language and currency.</summary>
public class StoreProduct : IEquatable<StoreProduct>
{
    public static readonly StoreProductKeySchema DefaultKeySchema =
        new("productId", "name", "description", "displayPrice", "currency", "priceAmount");

    private const string NoCurrency = "XXX";

    public StoreProduct(string? productId, string? name, string? description, string? displayPrice, string? currency, decimal priceAmount)
    {
        (ProductId, Name, Description, DisplayPrice) = (productId, name, description, displayPrice);
        (Currency, PriceAmount) = (string.IsNullOrEmpty(currency) ? NoCurrency : currency, priceAmount);
    }

    public string? ProductId { get; }

    public string? Name { get; }

    public string? Description { get; }

    /// <summary>As the store writes it.</summary>
    public string? DisplayPrice { get; }

    public string Currency { get; }

    public decimal PriceAmount { get; }

    public bool IsValid => ProductId is not null && Name is not null && Description is not null && DisplayPrice is not null;

    public static StoreProduct FromDictionary(IDictionary<string, object?> dictionary) => FromDictionary(dictionary, DefaultKeySchema);

    public static StoreProduct FromDictionary(IDictionary<string, object?> dictionary, StoreProductKeySchema keys) => new(
        dictionary.GetString(keys.ProductIdKey),
        dictionary.GetString(keys.NameKey),
        dictionary.GetString(keys.DescriptionKey),
        dictionary.GetString(keys.DisplayPriceKey),
        dictionary.GetString(keys.CurrencyKey),
        dictionary.GetDecimal(keys.PriceAmountKey));

    public Dictionary<string, object?> ToDictionary() => ToDictionary(DefaultKeySchema);

    public Dictionary<string, object?> ToDictionary(StoreProductKeySchema keys) => new()
    {
        [keys.ProductIdKey] = ProductId,
        [keys.NameKey] = Name,
        [keys.DescriptionKey] = Description,
        [keys.DisplayPriceKey] = DisplayPrice,
        [keys.CurrencyKey] = Currency,
        [keys.PriceAmountKey] = (double)PriceAmount,
    };

    /// <summary>One line for each missing field.</summary>
    public ErrorInfo ValidationErrorInfo() => new(null, string.Join(
        "\n", Missing("Product Id was null.", "Name was null.", "Description was null.", "DisplayPrice was null.")));

    public string GetErrorReasonString() => string.Concat(
        Missing("ProductId is invalid. ", "Name is invalid. ", "Description is invalid. ", "DisplayPrice is invalid."));

    public bool Equals(StoreProduct? other) =>
        other is not null
        && (ProductId, Name, Description, DisplayPrice, Currency, PriceAmount)
            == (other.ProductId, other.Name, other.Description, other.DisplayPrice, other.Currency, other.PriceAmount);

    public override bool Equals(object? obj) => Equals(obj as StoreProduct);

    public override int GetHashCode() => HashCode.Combine(ProductId, Name, Description, DisplayPrice, Currency, PriceAmount);

    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"[ ProductId={ProductId}, Name={Name}, Description={Description}, DisplayPrice={DisplayPrice}, Currency={Currency}, PriceAmount={PriceAmount}");

    private IEnumerable<string> Missing(string productId, string name, string description, string displayPrice)
    {
        (string? Value, string Text)[] fields = [(ProductId, productId), (Name, name), (Description, description), (DisplayPrice, displayPrice)];
        return fields.Where(static field => field.Value is null).Select(static field => field.Text);
    }
}
