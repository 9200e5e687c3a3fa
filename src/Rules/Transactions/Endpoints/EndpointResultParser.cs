/*
 * Turns the server's decoded JSON replies into typed responses. Both parse methods hand the text
 * under "results" to ReadResults, which decodes it through ProtobufHelper. Batch replies may also
 * carry their own status code and a failure text, which becomes a BatchResult of type Exception.
 */
using Quarn.Core.Util;

namespace TransactionSystem;

/// <summary>Reads the game server's answers: messages in Base64, under the key "results".</summary>
public static class EndpointResultParser
{
    public static object? GetValueOrDefault(IReadOnlyDictionary<string, object?> dictionary, string key) => dictionary.GetValueOrDefault(key);

    public static InitEndpointResponse ParseInitResponse(int? statusCode, IReadOnlyDictionary<string, object?>? payload) =>
        new(statusCode, ReadResults<InitResult>(payload));

    /// <summary>A text under "payload" is what the server says about its failure.</summary>
    public static BatchEndpointResponse ParseBatchResponse(int? statusCode, IReadOnlyDictionary<string, object?>? payload)
    {
        if (payload is null)
        {
            return new BatchEndpointResponse(statusCode, null);
        }

        // A status inside the reply outranks the one passed in. It has to be settled first,
        // because the choice below depends on it: 500 with a text under "payload" becomes an
        // exception result, while 200 with the same text goes on to "results".
        statusCode = payload.TryGetValue("statusCode", out var status) ? PlayerBlob.ToInt32(status) : statusCode;
        return new BatchEndpointResponse(
            statusCode,
            GetValueOrDefault(payload, "payload") is string failure && statusCode is not (null or 200)
                ? new BatchResult { ResultType = BatchResultType.Exception, Exception = failure }
                : ReadResults<BatchResult>(payload));
    }

    /// <summary>
    /// A missing or non-text "results" gives null, but text that cannot be decoded throws a
    /// FormatException.
    /// </summary>
    private static T? ReadResults<T>(IReadOnlyDictionary<string, object?>? payload)
        where T : class =>
        payload is not null && GetValueOrDefault(payload, "results") is string results
            ? ProtobufHelper.DeserializeFromBase64Protobuf<T>(results)
            : null;
}
