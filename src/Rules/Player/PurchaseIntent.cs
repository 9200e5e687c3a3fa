using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>A purchase for real money that has begun and whose outcome is open.</summary>
public sealed partial class PurchaseIntent : ISavedRecord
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

    [Saved(SerializationKeyTimeStamp)] public Observable<DateTimeOffset> TimeStamp { get; } = new();

    [Saved(SerializationKeyStoreEntryId)] public Observable<string?> StoreEntryId { get; } = new();

    [Saved(SerializationKeyProductId)] public Observable<string?> ProductId { get; } = new();

    [Saved(SerializationKeyRequestId)] public Observable<string?> RequestId { get; } = new();

    public static int GetChecksum(IList<PurchaseIntent>? list, string fieldName, OperationLog? operationLog)
    {
        var checksum = ChecksumHelper.GetListChecksum(list, static (i, name, log) => i.GetChecksum(name, log), operationLog);
        operationLog?.AppendLineFormat(LogLevel.Info, "Checksum: {0}: {1}", fieldName, checksum);
        return checksum;
    }

    public void Serialize(JsonTextWriter json)
    {
        json.BeginObject();
        WriteSavedBody(json);
        json.EndObject();
    }

    public void Deserialize(IReadOnlyDictionary<string, object?> json) => ReadSaved(json);

    public void CopyFrom(PurchaseIntent source) => CopySaved(source);

    public int GetChecksum(string fieldName, OperationLog? operationLog)
    {
        var checksum = GetSavedChecksum(null);
        operationLog?.AppendLineFormat(LogLevel.Info, "Checksum: {0}: {1}", fieldName, checksum);
        return checksum;
    }
}
