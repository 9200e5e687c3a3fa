using System.Globalization;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP;

/// <summary>One purchase that the game asks for.</summary>
public sealed class PurchaseRequest : IEquatable<PurchaseRequest>
{
    public const int REQUEST_EXPIRATION_IN_DAYS = 30;

    public PurchaseRequest(string? productId, IDictionary<string, object?>? metadata)
    {
        ProductId = productId;
        ReadOnlyMetadata = (metadata ?? new Dictionary<string, object?>()).AsReadOnly();
    }

    public PurchaseRequest(PurchasableItem purchasableItem, IDictionary<string, object?>? metadata)
        : this(purchasableItem.ProductId, metadata) => PurchasableItem = purchasableItem;

    public TimeSpan Expires { get; } = TimeSpan.FromDays(REQUEST_EXPIRATION_IN_DAYS);

    public string RequestId { get; } = Guid.NewGuid().ToString();

    public string? TransactionId { get; set; }

    /// <summary>The purchaser looks it up when the game did not.</summary>
    public PurchasableItem? PurchasableItem { get; set; }

    public string? ProductId { get; }

    /// <summary>Where a web store shows the product.</summary>
    public string? ProductUrl { get; set; }

    /// <summary>The game's own notes. They come back with the purchase, even after a restart.</summary>
    public IReadOnlyDictionary<string, object?> ReadOnlyMetadata { get; }

    public DateTime StartTime { get; } = TimeUtil.CurrentDateTime();

    public bool IsProcessing() => TransactionId is null;

    public bool HasExpired() => TimeUtil.CurrentDateTime() - StartTime > Expires;

    public bool Equals(PurchaseRequest? other) => other is not null && RequestId == other.RequestId;

    public override bool Equals(object? obj) => Equals(obj as PurchaseRequest);

    public override int GetHashCode() => RequestId.GetHashCode();

    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"[RequestId={RequestId}, PurchasableItem={PurchasableItem}, ProductId={ProductId}, StartTime={StartTime}, Metadata={PrintUtil.ConvertToString(ReadOnlyMetadata)}, Expires={Expires}, ProductUrl={ProductUrl}]");
}
