/*
 * Carries one purchase request and turns it into a dictionary for JSON and back. ToJsonDictionary
 * writes and FromJsonDict reads under the field names of a key schema, so one reader serves files
 * that name their fields differently. Both fall back to DefaultKeySchema, and a request must be
 * read with the schema it was written with. The properties have no setters, so changing a request
 * means building a new one.
 */
using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>A purchase request as it is kept, until the store's answer comes back to it.</summary>
public sealed class PassthroughData : IEquatable<PassthroughData>
{
    /// <summary>
    /// These names stand in stored requests: after renaming one, FromJsonDict no longer finds that
    /// field in what was saved before.
    /// </summary>
    public static readonly PassthroughDataKeySchema DefaultKeySchema = new("request_id", "product_id", "start_time", "metadata", "item");

    public PassthroughData(
        string? purchaseRequestId, string? productId, DateTime startTime, IReadOnlyDictionary<string, object?> metadata, PurchasableItem? purchasableItem)
    {
        Preconditions.NotNull(purchasableItem, "PurchasableItem is null when constructing PassthroughData. ProductId={0}", productId);
        (PurchaseRequestId, ProductId, StartTime) = (purchaseRequestId, productId, startTime);
        (Metadata, PurchasableItem) = (metadata, purchasableItem);
    }

    public string? PurchaseRequestId { get; }

    /// <summary>What the store calls the product.</summary>
    public string? ProductId { get; }

    public DateTime StartTime { get; }

    public IReadOnlyDictionary<string, object?> Metadata { get; }

    public PurchasableItem? PurchasableItem { get; }

    /// <summary>
    /// Clamped before the cast, because a long wait doesn't fit an int: 30 days are 2,592,000,000
    /// ms and come out as int.MaxValue. A start time in the future gives a negative number.
    /// </summary>
    public int MillsecondsSinceStartTime =>
        (int)Math.Clamp((TimeUtil.CurrentDateTime() - StartTime.ToUniversalTime()).TotalMilliseconds, int.MinValue, int.MaxValue);

    public static Result<PassthroughData, ErrorInfo> FromJsonDict(IDictionary<string, object?> dictionary, PassthroughDataKeySchema? keySchema = null)
    {
        var keys = keySchema ?? DefaultKeySchema;
        try
        {
            // The throwing getters make a missing id, product, time or metadata end in the catch
            // below, so the caller gets an Error result instead of an exception. The item is read
            // with a default and may be absent from the dictionary.
            return Result<PassthroughData, ErrorInfo>.Success(new PassthroughData(
                dictionary.GetObjectOrThrow<string>(keys.PurchaseRequestIdKey),
                dictionary.GetObjectOrThrow<string>(keys.ProductIdKey),
                ParseStartTime(dictionary.GetObjectOrThrow<string>(keys.StartTimeKey)),
                dictionary.GetDictionaryOrThrow(keys.MetadataKey).AsReadOnly(),
                PurchasableItem.FromDictionary(dictionary.GetDictionaryOrDefault(keys.PurchasableItemKey))));
        }
        catch (Exception exception)
        {
            var message = "PassthroughData JSON parsing. Unable to create an object from json. json=" + Json.Serialize(dictionary);
            return Result<PassthroughData, ErrorInfo>.Error(new ErrorInfo(null, message, null, exception), message, null, exception);
        }
    }

    /// <summary>The current time, and a log line, for what is no time.</summary>
    public static DateTime ParseStartTime(string text)
    {
        const DateTimeStyles Utc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;
        // A text without an offset counts as UTC, and one with an offset is converted: 12:00 at
        // +02:00 comes back as 10:00 UTC.
        if (DateTime.TryParseExact(text, "o", CultureInfo.InvariantCulture, Utc, out var time))
        {
            return time;
        }

        Log<PassthroughData>.Warn("Cannot parse date for PassthroughData. StartTime={0}, code=purchase_requests_load_failed", text);
        return TimeUtil.CurrentDateTime();
    }

    public IReadOnlyDictionary<string, object?> ToJsonDictionary(PassthroughDataKeySchema? keySchema = null)
    {
        var keys = keySchema ?? DefaultKeySchema;
        // The time must be written in the "o" format, since ParseStartTime accepts no other and
        // would put the current time in its place. A null item is written as an empty dictionary.
        return new Dictionary<string, object?>
        {
            [keys.PurchaseRequestIdKey] = PurchaseRequestId,
            [keys.ProductIdKey] = ProductId,
            [keys.StartTimeKey] = StartTime.ToString("o", CultureInfo.InvariantCulture),
            [keys.MetadataKey] = Metadata,
            [keys.PurchasableItemKey] = PurchasableItem?.ToDictionary() ?? [],
        };
    }

    public PurchaseRequestInfo ToPurchaseRequestInfo() => new(PurchaseRequestId, Metadata, PurchasableItem);

    /// <summary>
    /// Time, metadata and item don't count: two requests with the same ids are equal even if their
    /// metadata differ. GetHashCode must use the same two fields.
    /// </summary>
    public bool Equals(PassthroughData? other) =>
        other is not null && PurchaseRequestId == other.PurchaseRequestId && ProductId == other.ProductId;

    public override bool Equals(object? obj) => Equals(obj as PassthroughData);

    public override int GetHashCode() => HashCode.Combine(PurchaseRequestId, ProductId);

    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"PurchaseRequestId: {PurchaseRequestId}, ProductId: {ProductId}, StartTime: {StartTime}, Metadata: {PrintUtil.ConvertToString(Metadata)}, PurchasableItem: {PurchasableItem}");
}
