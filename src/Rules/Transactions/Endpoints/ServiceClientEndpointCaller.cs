/*
 * Posts init and batch requests as JSON and turns the replies into typed responses. Both calls go
 * through Request, which builds the address and a body with a single key, then through Unwrap and
 * EndpointResultParser. They differ on failure: init throws, whereas batch returns a result that
 * holds the error.
 */
using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Qdk.Services.Common;

namespace TransactionSystem;

/// <summary>Calls the game server through the service client, whose session names the player.</summary>
public sealed class ServiceClientEndpointCaller : IEndpointCaller
{
    public const string BaseInitEndpoint = "/init";
    public const string BaseBatchEndpoint = "/batch";

    private readonly ServiceClientBase serviceClient;
    private readonly string baseEndpoint;

    public ServiceClientEndpointCaller(ServiceClientBase serviceClient, string? baseEndpoint)
    {
        // Refused here because each address is built from this text; without it the mistake would
        // show only at the first call.
        if (string.IsNullOrEmpty(baseEndpoint))
        {
            throw new ArgumentException("ServiceClientEndpointCaller construction failed! baseEndpoint is not defined!");
        }

        this.serviceClient = serviceClient;
        this.baseEndpoint = baseEndpoint;
    }

    /// <summary>A label chooses one of the server versions that run side by side.</summary>
    public static string FormatEndpoint(string baseEndpoint, string? label, string endpoint) =>
        string.IsNullOrEmpty(label) ? baseEndpoint + endpoint : $"{baseEndpoint}:{label}{endpoint}";

    public async Task<InitEndpointResponse> CallInitEndpointAsync(Pid playerId, long deviceId, string? initLabel)
    {
        // The client id travels as its number, not as its name.
        var result = await Request(initLabel, BaseInitEndpoint, "clientId", (int)DeviceInformation.Get().GetClientId());
        // Without the initial state there is nothing to return, so a failed call throws.
        return result.IsSuccessful
            ? EndpointResultParser.ParseInitResponse(result.Response?.Status, Unwrap(result.ResponseValue))
            : throw new IOException("Init failed: " + result.ErrorInfo);
    }

    public async Task<BatchEndpointResponse> CallBatchEndpointAsync(Pid playerId, BatchEndpointArgs args)
    {
        // The label comes from the batch itself, so the request goes to the server version that
        // the batch names. With base "game", label "b" and endpoint "/batch" the address is
        // "game:b/batch"; without a label it is "game/batch".
        var result = await Request(args.Batch?.ServerLabel, BaseBatchEndpoint, "payload", ProtobufHelper.SerializeToBase64Protobuf(args));
        // A failed call takes the same shape as a failure the server reports, so the caller has
        // one path for both. The status is null when no response came.
        return result.IsSuccessful
            ? EndpointResultParser.ParseBatchResponse(result.Response?.Status, Unwrap(result.ResponseValue))
            : new BatchEndpointResponse(
                result.Response?.Status, new BatchResult { ResultType = BatchResultType.Exception, Exception = result.ErrorInfo.ToString() });
    }

    // The answer may come inside of an envelope.
    private static Dictionary<string, object?> Unwrap(Dictionary<string, object?> reply) =>
        reply.GetValueOrDefault("payload") as Dictionary<string, object?> ?? reply;

    private Task<ServiceClientResult<Dictionary<string, object?>>> Request(string? label, string endpoint, string key, object value) =>
        serviceClient.RequestJson(
            FormatEndpoint(baseEndpoint, label, endpoint), WebMethod.Post, new Dictionary<string, object?> { [key] = value });
}
