using Quarn.Core.JsonUtil;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Track;

/// <summary>What the tracking service says to an upload: which batches and records it refused.</summary>
internal sealed record UploadReply(int TotalBatches, IReadOnlyDictionary<string, UploadReply.Batch> BatchResults)
{
    /// <param name="text">The answer.</param>
    /// <param name="operation">For the messages of exceptions.</param>
    public static UploadReply ParseOrThrow(string text, string operation)
    {
        if (Json.Deserialize(text) is not Dictionary<string, object?> content)
        {
            throw new FormatException($"Unable to parse {operation} response json. Null content");
        }

        var total = content.GetIntOrThrow("batches");
        return new UploadReply(total, Read(content, "batchResults", $"Unable to parse {operation} response json.", entry =>
        {
            var batch = ReadBatch(entry, operation);
            return (batch.BatchUuid, batch);
        }));
    }

    /// <summary>Null for a record that arrived.</summary>
    public Fault? FindFault(string batchUuid, int index, Func<Batch, bool> isBatchFailure) =>
        !BatchResults.TryGetValue(batchUuid, out var batch) ? null
        : isBatchFailure(batch) ? new Fault(batch.HttpCode, batch.ErrorCode, batch.ErrorMsg)
        : batch.Records.GetValueOrDefault(index);

    private static Batch ReadBatch(Dictionary<string, object?> entry, string operation)
    {
        var (code, uuid) = (entry.GetInt("httpCode"), entry.GetStringOrThrow("batchUuid"));
        var records = code != 200
            ? new Dictionary<int, Fault>()
            : Read(entry, "records", $"Unable to parse {operation} batch response json.", static record => (record.GetIntOrThrow("index"), FaultOf(record)));
        var fault = FaultOf(entry);
        return new Batch(uuid, code, fault.ErrorCode, fault.ErrorMsg, records);
    }

    private static Fault FaultOf(Dictionary<string, object?> entry) =>
        new(entry.GetInt("httpCode"), entry.GetInt("errorCode"), entry.GetString("errorMsg") ?? "");

    private static Dictionary<TKey, T> Read<TKey, T>(
        Dictionary<string, object?> content, string key, string problem, Func<Dictionary<string, object?>, (TKey Key, T Value)> read)
        where TKey : notnull
    {
        try
        {
            return (content.GetValueOrDefault(key) as List<object?> ?? [])
                .Select(entry => read(entry as Dictionary<string, object?> ?? throw new FormatException("Null content")))
                .ToDictionary(static entry => entry.Key, static entry => entry.Value);
        }
        catch (Exception exception)
        {
            throw new FormatException($"{problem} Parsing '{key}[]' key failed. {exception.Message}", exception);
        }
    }

    public sealed record Batch(string BatchUuid, int HttpCode, int ErrorCode, string ErrorMsg, IReadOnlyDictionary<int, Fault> Records);

    public sealed record Fault(int HttpCode, int ErrorCode, string ErrorMsg);
}
