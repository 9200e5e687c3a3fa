/*
 * These tests cover the helpers that turn a service's raw result into a typed value or the
 * caller's own error. They build finished or failed tasks by hand, pass them through
 * CheckIfResponseSuccessful, ExtractResponse, ParseQsr or the dispose callback, and compare what
 * comes out. No client or network takes part.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Tests.Services;

public sealed class ServiceUtilsTests
{
    /// <summary>
    /// The values are negative because codes from a body are matched in that form. Unknown is for
    /// errors that match no entry, and Internal for answers that cannot be understood.
    /// </summary>
    private enum BankError
    {
        Unknown = -100,
        Internal = -101,
        Closed = -5,
    }

    /// <summary>
    /// A status that is null gives way to status_code, where the text "0" also means success, but a
    /// plain "code" does not count as a status. The error may be in "error" or "error_data", and
    /// both 5 and -5 lead to Closed. Code 6 becomes -6, which the enum lacks, so the result is
    /// Unknown and the number goes into the message.
    /// </summary>
    [Theory]
    [InlineData("""{"status":0}""", null, "")]
    [InlineData("""{"status":null,"status_code":"0"}""", null, "")]
    [InlineData("""{"code":0}""", BankError.Internal, "Unable to parse status/status_code from response data.")]
    [InlineData("""{"status":7,"error":{"code":5,"message":"shut"}}""", BankError.Closed, "shut")]
    [InlineData("""{"status":7,"error":1,"error_data":{"code":-5,"message":"shut"}}""", BankError.Closed, "shut")]
    [InlineData("""{"status":7,"error":{"code":6,"message":"odd"}}""", BankError.Unknown, "[Unknown Error Code: -6] odd")]
    [InlineData("""{"status":7}""", BankError.Internal, "Unable to parse error info")]
    public async Task ReadsTheStatusOfABody(string body, object? error, string message)
    {
        var json = (Dictionary<string, object?>)Json.Deserialize(body)!;
        var call = Task.FromResult(new ServiceClientResult<Dictionary<string, object?>>(json, null, null));

        var result = await call.CheckIfResponseSuccessful(BankError.Unknown, BankError.Internal);

        // The error is null exactly when success is expected, so one comparison covers both kinds
        // of case.
        Assert.Equal((error is null, error, message), (result.IsSuccessful, result.ErrorInfo?.Error, result.ErrorInfo?.Message ?? ""));
    }

    /// <summary>
    /// Category and message are compared joined by a bar. "bank.shut|today" contains "shut|to" and
    /// so gives Closed, while "bank|flooded" contains neither key. Null stands for empty headers,
    /// which give Internal.
    /// </summary>
    [Theory]
    [InlineData("bank.shut", "today", BankError.Closed, "today")]
    [InlineData("bank", "flooded", BankError.Unknown, "Error unrecognized: bank|flooded")]
    [InlineData(null, null, BankError.Internal, "Error occurred, but no error headers were provided.")]
    public async Task ReadsTheErrorHeadersOfAFailedCall(string? category, string? text, object error, string message)
    {
        var headers = new Dictionary<string, string> { ["Error-Category"] = category ?? "", ["Error-Message"] = text ?? "" };
        var response = new BasicWebResponse(400, "", null, headers);
        // Both keys fit the first case, and the result must be that of the earlier one, so the
        // order of the list matters.
        KeyValuePair<string, BankError>[] errors = [new("shut|to", BankError.Closed), new("bank.shut", BankError.Unknown)];
        var failed = Task.FromResult(new ServiceClientResult<string>(TransportError.InternalError, null, response));
        var succeeded = Task.FromResult(new ServiceClientResult<string>("fine", null, response));

        var result = await failed.ExtractResponse(errors, BankError.Unknown, BankError.Internal, int.Parse);
        Assert.Equal((error, message), (result.ErrorInfo!.Error, result.ErrorInfo.Message));

        // Only the check for success looks at the headers of a call that went well.
        Assert.Equal(category is null, (await succeeded.CheckIfResponseSuccessful(errors, BankError.Unknown, BankError.Internal)).IsSuccessful);
        // The parser returns the length of "fine", which is 4, although the error headers are
        // there.
        Assert.Equal(4, (await succeeded.ExtractResponse(errors, BankError.Unknown, BankError.Internal, s => s.Length)).SuccessValue);
    }

    [Fact]
    public async Task TurnsEveryOtherEndIntoTheCallersError()
    {
        // The ends are a canceled task, a faulted one, a transport error without a response, and a
        // success whose text int.Parse rejects. The messages below follow the same order.
        var ends = new[]
        {
            Task.FromCanceled<ServiceClientResult<string>>(new CancellationToken(true)),
            Task.FromException<ServiceClientResult<string>>(new IOException("why")),
            Task.FromResult(new ServiceClientResult<string>(TransportError.Timeout)),
            Task.FromResult(new ServiceClientResult<string>("no number", null, null)),
        };
        var messages = new List<string>();
        foreach (var end in ends)
        {
            // Awaiting must not throw for any of them, since callers rely on getting a result in
            // every case.
            messages.Add((await end.ExtractResponse(null, BankError.Unknown, BankError.Internal, int.Parse)).ErrorInfo!.Message);
        }

        Assert.Equal(
            [
                "ExtractResponse antecedent was canceled.", "ExtractResponse antecedent was faulted.", "No response.",
                "An exception occurred while parsing the response.",
            ],
            messages);
    }

    /// <summary>
    /// In the first case the 204 selects the data, so the empty error_data is never parsed and the
    /// unknown "new" is skipped. The 404 selects the error even though there is none, and the
    /// parser gets null. Without an http_code, "success" does not rescue the third case. The text
    /// null gives no envelope at all.
    /// </summary>
    [Theory]
    [InlineData("""{"data":[1,2],"http_code":204,"new":{},"error_data":{}}""", "data 1")]
    [InlineData("""{"http_code":404,"status_code":3}""", "error none")]
    [InlineData("""{"error_data":7,"success":true}""", "error 7")]
    [InlineData("null", null)]
    public void ParsesOnlyTheBranchThatTheEnvelopeSelects(string text, string? expected)
    {
        // The envelope is read from the text of the response, as the result's own value is empty
        // here. Both array reads must return true for "True " to be cut out, so a false one would
        // stay visible and fail the test.
        var envelope = new ServiceClientResult<string>("", null, new BasicWebResponse(200, text, null, null)).ParseQsr(
            data => $"data {data!.ReadArrayStart() && data.ReadArrayInitial()} {data.ReadInt()}".Replace("True ", ""),
            error => error?.ReadInt() ?? -1);

        // The error parser returns -1 when it gets no reader, and that is shown as "none".
        Assert.Equal(expected, envelope?.Result.Match(data => data, error => $"error {(error < 0 ? "none" : error)}"));
    }

    [Fact]
    public async Task DisposesTheRequestOfASuccessfulCallOnly()
    {
        // A failed call keeps its request undisposed, so that its owner can still look at it.
        var (good, bad) = (new Request(), new Request());

        await Task.FromResult(new ServiceClientResult<string>("", good, null)).CallbackDisposeRequestOnSuccess();
        await Task.FromResult(new ServiceClientResult<string>(TransportError.Unknown, bad)).CallbackDisposeRequestOnSuccess();

        Assert.Equal((true, false), (good.IsDisposed, bad.IsDisposed));
    }

    /// <summary>
    /// A request that cannot be sent and only remembers whether it was disposed.
    /// </summary>
    private sealed class Request : WebRequestBase
    {
        public bool IsDisposed { get; private set; }

        public override TimeSpan AgeTimeSpan => default;

        public override float Progress => 0;

        public override float UploadProgress => 0;

        public override Task<WebResult> Send() => throw new NotSupportedException();

        public override bool HasSent() => false;

        protected override void Dispose(bool disposing) => IsDisposed = true;
    }
}
