/*
 * Turns the service's dictionary for one subscription into a record that outsiders can only read;
 * values get in through FromDictionary. The cancellation date is read more strictly than the
 * others: null passes as no cancellation, but unreadable text, or a value that is not text, throws
 * a FormatException. The other dates go through ToDate, which turns unreadable text into the
 * smallest date. Equality rests on four identifying texts.
 */
using System.Globalization;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP;

/// <summary>How a subscription stands. Two records of one subscription are equal, whenever they were read.</summary>
public sealed class SubscriptionInfo : IEquatable<SubscriptionInfo>
{
    /// <summary>
    /// Text without a zone is taken as UTC, and text with an offset is converted: 12:00+02:00
    /// becomes 10:00 UTC. All dates here can therefore be compared with each other.
    /// </summary>
    private const DateTimeStyles Utc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;

    /// <summary>
    /// Falls back to -1.
    /// </summary>
    public long GameSkuId { get; private init; }

    /// <summary>Dates are the smallest one when there is none.</summary>
    public DateTime CancelledAt { get; private init; }

    public DateTime CreatedAt { get; private init; }

    public DateTime ExpiresAt { get; private init; }

    public DateTime RenewedAt { get; private init; }

    public DateTime StartedAt { get; private init; }

    public DateTime UpdatedAt { get; private init; }

    public string OriginalTransactionIdentifier { get; private init; } = "";

    public string PlayerId { get; private init; } = "";

    public string Qid { get; private init; } = "";

    public string ProductId { get; private init; } = "";

    public string VendorId { get; private init; } = "";

    /// <summary>
    /// Goes through the static object.Equals, so null on either side is handled: two nulls are
    /// equal, and one null is not.
    /// </summary>
    public static bool operator ==(SubscriptionInfo? left, SubscriptionInfo? right) => Equals(left, right);

    public static bool operator !=(SubscriptionInfo? left, SubscriptionInfo? right) => !Equals(left, right);

    /// <summary>Throws when the date of cancellation is none: who has canceled must not seem to be a subscriber.</summary>
    public static SubscriptionInfo FromDictionary(IDictionary<string, object?> dictionary) => new()
    {
        GameSkuId = dictionary.GetLong("appId", -1),
        CancelledAt = dictionary.GetObject("cancelled_at") switch
        {
            null => default,
            string text => DateTime.Parse(text, CultureInfo.InvariantCulture, Utc),
            var other => throw new FormatException($"{other} is no date."),
        },
        CreatedAt = ToDate(dictionary.GetString("created_at")),
        ExpiresAt = ToDate(dictionary.GetString("expires_at")),
        RenewedAt = ToDate(dictionary.GetString("renewed_at")),
        StartedAt = ToDate(dictionary.GetString("started_at")),
        UpdatedAt = ToDate(dictionary.GetString("updatedAt")),
        OriginalTransactionIdentifier = dictionary.GetString("original_transaction_id", "")!,
        PlayerId = dictionary.GetString("playerId", "")!,
        Qid = dictionary.GetString("qid", "")!,
        ProductId = dictionary.GetString("product_id", "")!,
        VendorId = dictionary.GetString("vendor_id", "")!,
    };

    /// <summary>The smallest date for what is none.</summary>
    public static DateTime ToDate(string? text) => DateTime.TryParse(text, CultureInfo.InvariantCulture, Utc, out var date) ? date : default;

    /// <summary>
    /// Dates and GameSkuId are left out, so a renewal or cancellation does not make records
    /// unequal; compare the dates themselves to notice one.
    /// </summary>
    public bool Equals(SubscriptionInfo? other) =>
        other is not null
        && (ProductId, OriginalTransactionIdentifier, VendorId, PlayerId)
            == (other.ProductId, other.OriginalTransactionIdentifier, other.VendorId, other.PlayerId);

    public override bool Equals(object? obj) => Equals(obj as SubscriptionInfo);

    /// <summary>
    /// Must combine the same four fields as Equals, or equal records would get lost in sets and
    /// dictionaries.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(ProductId, OriginalTransactionIdentifier, VendorId, PlayerId);
}
