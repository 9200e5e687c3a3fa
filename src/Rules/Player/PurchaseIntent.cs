using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>A purchase for real money that has begun and whose outcome is open.</summary>
public sealed class PurchaseIntent
{
    public const string SerializationKeyTimeStamp = "TimeStamp";
    public const string SerializationKeyStoreEntryId = "StoreEntryId";
    public const string SerializationKeyProductId = "ProductId";
    public const string SerializationKeyRequestId = "RequestId";

    public PurchaseIntent()
    {
    }

    public PurchaseIntent(DateTimeOffset timestamp, string? storeEntryId, string? productId, string? requestId)
    {
        TimeStamp.Value = timestamp;
        StoreEntryId.Value = storeEntryId;
        ProductId.Value = productId;
        RequestId.Value = requestId;
    }

    public Observable<DateTimeOffset> TimeStamp { get; } = new();

    public Observable<string?> StoreEntryId { get; } = new();

    public Observable<string?> ProductId { get; } = new();

    public Observable<string?> RequestId { get; } = new();

    public static int GetChecksum(IList<PurchaseIntent>? list, string fieldName, OperationLog? operationLog)
    {
        var checksum = ChecksumHelper.GetListChecksum(list, static (i, name, log) => i.GetChecksum(name, log), operationLog);
        operationLog?.AppendLineFormat(LogLevel.Info, "Checksum: {0}: {1}", fieldName, checksum);
        return checksum;
    }

    public void Serialize(JsonTextWriter json)
    {
        json.BeginObject();
        PlayerBlob.WriteDate(json.Key(SerializationKeyTimeStamp), TimeStamp.Value);
        json.Key(SerializationKeyStoreEntryId).Value(StoreEntryId.Value);
        json.Key(SerializationKeyProductId).Value(ProductId.Value);
        json.Key(SerializationKeyRequestId).Value(RequestId.Value);
        json.EndObject();
    }

    public void Deserialize(IReadOnlyDictionary<string, object?> json)
    {
        TimeStamp.Value = PlayerBlob.ExtractDateTimeOffset(json, SerializationKeyTimeStamp) ?? default;
        StoreEntryId.Value = PlayerBlob.ExtractString(json, SerializationKeyStoreEntryId);
        ProductId.Value = PlayerBlob.ExtractString(json, SerializationKeyProductId);
        RequestId.Value = PlayerBlob.ExtractString(json, SerializationKeyRequestId);
    }

    public void CopyFrom(PurchaseIntent source)
    {
        TimeStamp.Value = source.TimeStamp.Value;
        StoreEntryId.Value = source.StoreEntryId.Value;
        ProductId.Value = source.ProductId.Value;
        RequestId.Value = source.RequestId.Value;
    }

    public int GetChecksum(string fieldName, OperationLog? operationLog)
    {
        var checksum = ChecksumHelper.GetChecksum(TimeStamp.Value, "", null)
            ^ ChecksumHelper.GetChecksum(StoreEntryId.Value, "", null)
            ^ ChecksumHelper.GetChecksum(ProductId.Value, "", null)
            ^ ChecksumHelper.GetChecksum(RequestId.Value, "", null);
        operationLog?.AppendLineFormat(LogLevel.Info, "Checksum: {0}: {1}", fieldName, checksum);
        return checksum;
    }
}
