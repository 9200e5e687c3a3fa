/*
 * Checks how ServiceClientEndpointCaller turns the text of a reply into a response, and what
 * becomes of failures. Canned stands in for the network: it sends back one fixed text, or a
 * transport error when it has none, and keeps the path it was called with. The tests build a
 * caller around it and call the batch or the init endpoint. A failed batch call comes back as a
 * result, a failed init call throws, and an unreadable batch result throws in either case.
 */
using Quarn.Core.Net;
using Quarn.Qdk.Services.Common;

namespace Rules.Tests.Transactions;

public sealed class EndpointTests
{
    private static readonly string Desync = ProtobufHelper.SerializeToBase64Protobuf(new BatchResult { ResultType = BatchResultType.Desync });

    /// <summary>
    /// The stub reports 200 for each text, so the 201 and 500 expected here must come from the
    /// body, where the status may be a number or a string and may sit inside the payload. Plain
    /// text in the payload becomes an exception only with the failing status; with 200 it is
    /// ignored. The second row needs three dollar signs because its text ends in two closing
    /// braces.
    /// </summary>
    public static TheoryData<string, int?, BatchResultType?, string?> Replies => new()
    {
        { $$"""{"results":"{{Desync}}"}""", 200, BatchResultType.Desync, null },
        { $$$"""{"payload":{"statusCode":"201","results":"{{{Desync}}}"}}""", 201, BatchResultType.Desync, null },
        { """{"statusCode":500,"payload":"It broke."}""", 500, BatchResultType.Exception, "It broke." },
        { """{"statusCode":200,"payload":"It works."}""", 200, null, null },
        { "{}", 200, null, null },
    };

    [Theory]
    [MemberData(nameof(Replies))]
    public async Task AnAnswerMayComeInSeveralForms(string reply, int? status, BatchResultType? type, string? exception)
    {
        var client = new Canned(reply);
        var response = await new ServiceClientEndpointCaller(client, "game").CallBatchEndpointAsync(default, Args("abc"));
        Assert.Equal((status, type, exception), (response.StatusCode, response.BatchResult?.ResultType, response.BatchResult?.Exception));
        // The server label of the batch is set between the service name and the endpoint.
        Assert.Equal("game:abc/batch", client.LastPath);
    }

    [Fact]
    public async Task AFailedCallIsAResultForABatchAndAnErrorForTheStart()
    {
        var caller = new ServiceClientEndpointCaller(new Canned(null), "game");
        var response = await caller.CallBatchEndpointAsync(default, Args(null));
        // The batch call must not throw on a transport error: its caller gets an Exception result
        // that carries the message.
        Assert.Equal(BatchResultType.Exception, response.BatchResult!.ResultType);
        Assert.Contains("Message=no network", response.BatchResult.Exception);
        // The start has no such result to put the error in, so the same failure surfaces as an
        // IOException.
        Assert.StartsWith("Init failed: Error=", (await Assert.ThrowsAsync<IOException>(() => caller.CallInitEndpointAsync(default, 7, null))).Message);

        // The first text is not Base64 at all; the second is, but does not hold a readable batch
        // result. Both must end in the same FormatException.
        foreach (var garbled in new[] { "?", "AAAA" })
        {
            caller = new ServiceClientEndpointCaller(new Canned($$"""{"results":"{{garbled}}"}"""), "game");
            await Assert.ThrowsAsync<FormatException>(() => caller.CallBatchEndpointAsync(default, Args(null)));
        }
    }

    /// <summary>
    /// An empty batch is enough, since the stub never looks at what is sent; only the label
    /// matters, for the path.
    /// </summary>
    private static BatchEndpointArgs Args(string? label) => new() { Batch = new TransactionBatch([], "0") { ServerLabel = label } };

    /// <summary>Always gives the same reply; without one the call fails.</summary>
    private sealed class Canned(string? reply) : ServiceClientCommon
    {
        public string? LastPath { get; private set; }

        public override ServicesSettings Settings { get; } = new();

        protected override Task<ServiceClientResult<string>> DoRequest(
            string uri, WebMethod method, string? jsonStr, ServiceSession? overrideSession, ServicesSettings? overrideSettings)
        {
            LastPath = uri;
            // The message here is what the failure test looks for in the result, so the two texts
            // have to agree.
            return Task.FromResult(reply is null
                ? new ServiceClientResult<string>(TransportError.InternalError, errorMessage: "no network")
                : new ServiceClientResult<string>(reply, null, new BasicWebResponse(200, reply, null, null)));
        }

        protected override Task<ServiceClientResult<string>> DoSimpleRequest(
            string uri, WebMethod method, string? jsonStr, IReadOnlyDictionary<string, string>? headers, ServicesSettings? overrideSettings) =>
            throw new NotSupportedException();
    }
}
