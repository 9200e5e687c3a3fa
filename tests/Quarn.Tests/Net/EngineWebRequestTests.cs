using Quarn.Core.Net;
using Quarn.Core.Net.EngineWebRequestImplementation;
using Spirefold.Engine;

namespace Quarn.Tests.Net;

public sealed class EngineWebRequestTests : IDisposable
{
    private readonly HeadlessHost host = new() { FrameSeconds = 0.5 };
    private readonly List<FakeTransfer> transfers = [];

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(0, "-1009,The Internet connection appears to be offline.", WebError.NoInternet, true, 4)]
    [InlineData(0, "The network connection was lost.", WebError.NetworkingError, true, 4)]
    [InlineData(0, "-1200,bad certificate", WebError.SslError, true, 4)]
    [InlineData(0, "javax.net.ssl.SSLHandshakeException: x", WebError.UnknownError, true, 4)]
    [InlineData(0, "java.net.UnknownHostException: x", WebError.NoDns, true, 1)]
    [InlineData(0, "Could not resolve host: x", WebError.NoDns, true, 1)]
    [InlineData(0, "Network is unreachable", WebError.NoInternet, true, 1)]
    [InlineData(0, "-1001,slow", WebError.Timeout, true, 1)]
    [InlineData(0, "-1000,bad address", WebError.BadRequest, false, 1)]
    [InlineData(0, "503: busy", WebError.Status, true, 1)]
    [InlineData(200, "odd", WebError.UnknownError, false, 1)]
    [InlineData(503, null, WebError.Status, true, 1)]
    [InlineData(500, null, WebError.Status, false, 1)]
    [InlineData(302, null, null, false, 1)]
    public void ClassifiesHowATransferEnds(int code, string? failure, WebError? error, bool isRetryable, int attempts)
    {
        var resends = new List<bool>();
        var request = NewRequest(() => new FakeTransfer { ResponseCode = code, Error = failure, DownloadedText = "body" });
        request.OnInternalWebError += (_, args) => resends.Add(args.WillRetry);

        var result = End(request.Send());

        Assert.Equal((error is null, error, isRetryable), (result.IsSuccessful, result.ErrorInfo?.Error.ErrorType, result.IsRetryable));
        Assert.Equal(attempts, transfers.Count);
        Assert.Equal(attempts > 1 ? [true, true, true, false] : [], resends);
        Assert.Equal(attempts - 1, transfers.Count(t => t.IsDisposed));
    }

    [Fact]
    public void RecoversAStatusThatStandsOnlyInAHeader()
    {
        var request = NewRequest(() => new FakeTransfer
        {
            ResponseHeaders = new Dictionary<string, string> { ["STATUS"] = "HTTP/1.1 404" },
            DownloadedText = "why",
        });

        var response = End(request.Send()).Response!;

        Assert.Equal((404, "why", "HTTP/1.1 404"), (response.Status, response.Text, response.GetHeader("status")));
    }

    [Fact]
    public void TakesAnAnswerThatIsMadeUpForOneOfTheTransfer()
    {
        var answered = NewRequest(() => new FakeTransfer { IsDone = false });
        var answer = answered.Send();
        answered.Attempt!.FakeResponse(null, new Dictionary<string, string> { ["STATUS"] = "HTTP/1.1 200" }, "made up");
        Assert.Equal((200, "made up"), (End(answer).Response!.Status, End(answer).Response!.Text));

        var late = NewRequest(() => new FakeTransfer { IsDone = false });
        var outcome = late.Send();
        late.Attempt!.FakeTimeout();
        Assert.Equal(WebError.Timeout, End(outcome).ErrorInfo!.Error.ErrorType);

        var stuck = NewRequest(() => new FakeTransfer { IsDone = false });
        stuck.ProgressTimeoutTimeSpan = TimeSpan.FromSeconds(2);
        outcome = stuck.Send();
        stuck.Attempt!.FakeProgress = 0.5f;
        host.Step(4);
        Assert.False(outcome.IsCompleted);
        Assert.Equal(WebError.ProgressTimeout, End(outcome).ErrorInfo!.Error.ErrorType);
    }

    [Fact]
    public void EndsATransferThatStandsStillAndOneThatNobodyWants()
    {
        var request = NewRequest(() => new FakeTransfer { IsDone = false });
        request.ProgressTimeoutTimeSpan = TimeSpan.FromSeconds(2);
        var stuck = request.Send();
        var unwanted = NewRequest(() => new FakeTransfer { IsDone = false });
        var dropped = unwanted.Send();

        host.Step(3);
        transfers[0].DownloadProgress = 0.1f;
        unwanted.Dispose();
        host.Step(5);
        Assert.False(stuck.IsCompleted);
        Assert.True(dropped.IsCompleted);
        host.Step();
        Assert.True(stuck.IsCompleted);

        Assert.Equal(WebError.Canceled, End(dropped).ErrorValue.ErrorType);
        Assert.Equal("Request made no progress for 2 seconds and timed out.", End(stuck).ErrorInfo!.Message);
    }

    [Fact]
    public void AnyNumberMayBeUnderWay()
    {
        var sent = Enumerable.Range(0, 500).Select(_ => NewRequest(() => new FakeTransfer { IsDone = false, ResponseCode = 200 }).Send()).ToList();
        host.Step();
        Assert.DoesNotContain(sent, task => task.IsCompleted);

        transfers.ForEach(transfer => transfer.IsDone = true);
        host.Step();

        Assert.All(sent, task => Assert.True(task.IsCompletedSuccessfully));
    }

    [Fact]
    public void IsSentOnceAndRaisesItsEventsOnce()
    {
        var client = new EngineWebClient(new NetSettings.Builder().Build(), null)
        {
            CreateEngineWebRequestProxy = (_, _) => new FakeTransfer { ResponseCode = 200 },
        };
        var events = new List<string>();
        client.OnRequestStarted += (_, _) => events.Add("started");
        client.OnSuccess += (_, _) => events.Add("success");
        client.OnError += (_, _) => events.Add("error");
        var request = client.CreateRequest("http://host/", new Dictionary<string, string> { ["a b"] = "1&2" })!;

        Assert.True(End(request.Send()).IsSuccessful);
        Assert.Contains("sent", End(request.Send()).ErrorInfo!.Message);
        Assert.Contains("No URL specified for web request.", End(client.CreateRequest(WebMethod.Get, "", null)!.Send()).ErrorInfo!.Message);

        Assert.Equal(["started", "success"], events);
        Assert.Equal("a%20b=1%262", request.Text);
    }

    private EngineWebRequest NewRequest(Func<FakeTransfer> makeTransfer) =>
        new(null, new NetSettings.Builder().Build(), null, (_, _) =>
        {
            transfers.Add(makeTransfer());
            return transfers[^1];
        })
        {
            Url = "http://host/",
        };

    private WebResult End(Task<WebResult> sending)
    {
        host.StepUntil(() => sending.IsCompleted);
        return sending.Result;
    }
}
