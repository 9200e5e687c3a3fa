/*
 * These tests run the service client against a loopback server over real sockets, to check
 * headers, errors, timeouts, session events, logging and leaks together. NewClient joins a client
 * to the server, SignedIn gives it a session with a token, and Call starts a request and steps the
 * headless host until it ends. The server's list of requests shows what was really sent, and the
 * result shows what the caller gets. Requests must go through Call, since the host has to be
 * stepped while they run.
 */
using System.Diagnostics;
using System.IO.Compression;
using System.Net.NetworkInformation;
using System.Text;
using Quarn.Core.EngineUtil;
using Quarn.Core.Net;
using Quarn.Core.Net.EngineWebRequestImplementation;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Tests.Logging;
using Spirefold.Engine;
using Spirefold.Tests;

namespace Quarn.Tests.Services;

/// <summary>The whole road, from the service client to a real server and back.</summary>
public sealed class ServiceClientTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test, so every test has its own host and Dispose ends
    /// it.
    /// </summary>
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void CarriesTheSessionAndCompressesWhatIsLong()
    {
        using var server = new LoopbackServer(LoopbackServer.Reply(200, """{"status":0}"""));
        var client = SignedIn(NewClient(server));
        client.SetQxAppLoadId(5);
        // These headers count for one request only. The first call carries them, with the content
        // type replaced, and the second must not.
        client.SetAdditionnalHeaders(new Dictionary<string, string> { ["once"] = "1", ["Content-Type"] = "application/json-patch+json" });
        // A text of 600 characters is long enough for the body to be sent as gzip.
        var text = new string('a', 600);

        var answer = Call(() => client.RequestJson("/first", WebMethod.Post, new Dictionary<string, object?> { ["text"] = text }));
        // Quotes and braces in the query are escaped, while the colon and the double slash at the
        // start stay. "third" below has no slash and gains one.
        Call(() => client.RequestString("//second?q={\"a\":1}", WebMethod.Get));
        Call(() => client.SimpleRequestString("third", WebMethod.Put, "{}", null));

        Assert.Equal(0L, answer.ResponseValue["status"]);
        var (first, second, third) = (server.Requests.ElementAt(0), server.Requests.ElementAt(1), server.Requests.ElementAt(2));
        Assert.Equal(["/first", "//second?q=%7B%22a%22:1%7D", "/third"], server.Requests.Select(r => r.Path));
        Assert.Equal(
            ["game", "token s3cret", "24", "5", "1", "application/json-patch+json", "gzip"],
            new[] { "app-id", "Authorization", "network-id", "Qx-App-Load-Id", "once", "Content-Type", "Content-Encoding" }.Select(h => first.Headers[h]));
        using var unpacked = new StreamReader(new GZipStream(new MemoryStream(first.Body), CompressionMode.Decompress));
        Assert.Equal($$"""{"text":"{{text}}"}""", unpacked.ReadToEnd());
        Assert.False(second.Headers.ContainsKey("once") || second.Headers.ContainsKey("Content-Type"));
        // A simple request names the app but does not carry the session's token.
        Assert.False(third.Headers.ContainsKey("Authorization"));
        Assert.Equal(("game", "{}"), (third.Headers["app-id"], Encoding.UTF8.GetString(third.Body)));
    }

    /// <summary>
    /// The cases write raw replies, so the length announced can differ from what is sent. With a
    /// length of 5 the body {"a":1} is cut to {"a": and cannot be read as JSON, while a length of
    /// 99 is never reached and counts as a network error. A wrong content type does no harm, but an
    /// array fails where an object is needed. Broken gzip and unreadable JSON are not worth another
    /// try, whereas lost connections and a 503 are.
    /// </summary>
    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 2\r\nContent-Type: image/png\r\n\r\n{}", TransportError.None, WebError.None, false)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n[]", TransportError.CouldNotDeserializeResponse, WebError.None, false)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\n{\"a\":1}", TransportError.CouldNotDeserializeResponse, WebError.None, false)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 99\r\n\r\n{\"a\":1}", TransportError.InternalError, WebError.NetworkingError, true)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Encoding: gzip\r\nContent-Length: 8\r\n\r\nnot gzip", TransportError.InternalError, WebError.UnknownError, false)]
    [InlineData("HTTP/1.1 503 Busy\r\nContent-Length: 0\r\n\r\n", TransportError.InternalError, WebError.Status, true)]
    [InlineData("", TransportError.InternalError, WebError.NetworkingError, true)]
    public void EndsInAResultHoweverRudeTheServer(string reply, TransportError error, WebError cause, bool isRetryable)
    {
        using var server = new LoopbackServer(async (_, stream) =>
        {
            await stream.WriteAsync(Encoding.ASCII.GetBytes(reply));
            // Closing the stream is what ends the short replies, and for the empty case it is all
            // that the client sees.
            stream.Close();
        });

        var result = Call(() => NewClient(server).RequestJson("x", WebMethod.Get));

        Assert.Equal((error == TransportError.None, isRetryable), (result.IsSuccessful, result.IsRetryable));
        if (!result.IsSuccessful)
        {
            Assert.Equal(error, result.ErrorValue.ErrorType);
            // A failure to read the JSON has no web error inside, and the fallback to None covers
            // it.
            Assert.Equal(cause, (result.ErrorInfo.InnerError?.Error as WebErrorInfo<WebError>)?.ErrorType ?? WebError.None);
        }
    }

    [Fact]
    public void ReadsAHugeReply()
    {
        // Thirty million characters force the reply to arrive in many pieces, which must be joined
        // without loss.
        var text = new string('a', 30_000_000);
        using var server = new LoopbackServer(LoopbackServer.Reply(200, $$"""{"text":"{{text}}"}"""));

        Assert.Equal(text, Call(() => NewClient(server).RequestJson("x", WebMethod.Get)).ResponseValue["text"]);
    }

    [Fact]
    public void EndsAStalledCallAfterTheServiceTimeoutAndTheTransferAfterItsOwn()
    {
        // The server stays silent for 20 seconds, longer than each limit tested here, so only a
        // timeout can end the calls in time.
        using var server = new LoopbackServer((_, _) => Task.Delay(20_000));
        // With a service timeout of 0 the call is left to the transfer timeout of one second.
        var patient = NewClient(server, serviceTimeout: 0, transferTimeout: 1);
        var watch = Stopwatch.StartNew();

        var late = Call(() => NewClient(server, serviceTimeout: 0.5).RequestString("x", WebMethod.Get));
        // The limit is half a second. The range leaves room for coarse timers and slow machines
        // but stays well below the 15 seconds of the transfer timeout.
        Assert.InRange(watch.Elapsed.TotalSeconds, 0.4, 5);
        var stalled = Call(() => patient.RequestString("x", WebMethod.Get));

        // The two limits are told apart by their errors: the service's own gives Timeout, the
        // transfer's gives InternalError with the web error inside. Both may be tried again.
        Assert.Equal((TransportError.Timeout, true, null), (late.ErrorValue.ErrorType, late.IsRetryable, late.Response));
        Assert.Equal((TransportError.InternalError, true), (stalled.ErrorValue.ErrorType, stalled.IsRetryable));
        Assert.Equal("Request timed out after 1 seconds.", stalled.ErrorInfo!.InnerError!.Message);
    }

    [Fact]
    public void TellsAnExpiredSessionAndADeletedAccount()
    {
        // The path of a request picks the entry, so "/2" gets the last one. Header names and the
        // expired category come in differing case and must be recognised all the same.
        string[] errors =
        [
            "ERROR-CATEGORY: PVX.AUTH.EXPIRED",
            "error-category: pvx.auth.Exception",
            "ERROR-CATEGORY: pvx.auth.Exception\r\nERROR-MESSAGE: qis.account.accountNotFound",
        ];
        using var server = new LoopbackServer((request, stream) =>
            stream.WriteAsync(Encoding.ASCII.GetBytes(LoopbackServer.Reply(403, "", errors[int.Parse(request.Path[1..])]))).AsTask());
        var client = NewClient(server);
        var events = new List<string>();
        client.SessionExpired += (_, _) => events.Add("expired");
        client.AccountDeleted += (_, _) => events.Add("deleted");

        // The simple request gets the same expired answer, but it does not speak for the session
        // and so raises no event.
        Call(() => client.SimpleRequestString("0", WebMethod.Get, "", null));
        Assert.Empty(events);
        for (var i = 0; i < errors.Length; i++)
        {
            Assert.Equal(403, Call(() => client.RequestString($"{i}", WebMethod.Get)).Response!.Status);
        }

        // The middle answer has an auth exception without the message about the account, and that
        // alone raises neither event.
        Assert.Equal(["expired", "deleted"], events);
    }

    [Fact]
    public void IsReadyWithAToken()
    {
        var client = new ServiceClient(new WebClientNoOp(), new ServicesSettings());
        var ready = 0;
        client.Ready += (_, _) => ready++;
        var session = new ServiceSession(null, new Qid(7), default, default, null);

        client.SetSession(session);
        // A session alone is not enough, because the client becomes ready only when the session
        // gets its token.
        Assert.False(client.HasUserAuth || client.WaitForReady().IsCompleted);
        session.SetToken("t", DateTime.MaxValue);
        Assert.True(client.HasUserAuth && client.WaitForReady().IsCompleted);
        // Internal auth takes the place of the user's session, so a token set on the old session
        // afterwards must neither make the client ready nor raise Ready again.
        client.SetInternalAuth();
        session.SetToken("t", DateTime.MaxValue);
        Assert.False(client.HasUserAuth || client.WaitForReady().IsCompleted);
        Assert.Equal(1, ready);

        client.Dispose();
        // A disposed client answers with an error result and does not throw.
        Assert.Equal(TransportError.PreconditionFailed, Call(() => client.RequestJson("x", WebMethod.Get)).ErrorValue.ErrorType);
    }

    [Fact]
    public void KeepsSecretsOutOfEveryLogLine()
    {
        // The capture starts before the client is made, so that lines from its setup are checked
        // too.
        using var log = new LogCapture();
        using var server = new LoopbackServer(LoopbackServer.Reply(403, """{"token":"s3cret","sso_token":{"token":"s3cret"},"name":"it's Ann"}"""));
        var client = SignedIn(NewClient(server));
        var body = new Dictionary<string, object?> { ["password"] = "s3cret", ["secret"] = "s3cret", ["name"] = "it's Ann" };

        var result = Call(() => client.RequestString("login", WebMethod.Post, body));
        // Reading the failed result as a typed answer is one more step that could log the reply.
        result.ExtractResponse(null, 1, 2, _ => 0, _ => 0);
        // The longer body takes the compressed way, which must hide secrets just as the plain one
        // does.
        body["text"] = new string('a', 600);
        Call(() => client.RequestJson("login", WebMethod.Post, body));

        // Hiding applies to the log only, and the caller still gets the reply unchanged.
        Assert.Contains("s3cret", result.Response!.Text);
        // The name must appear in at least three texts. Without this the next check would also
        // pass if nothing were logged.
        Assert.True(log.Texts.Count(t => t.Contains("Ann")) >= 3);
        Assert.DoesNotContain(log.Lines, line => $"{line.Message}{line.Exception}".Contains("s3cret"));
        if (!OperatingSystem.IsWindows())
        {
            // The logged curl command has to work when pasted into a shell, where an apostrophe
            // inside single quotes is written as '\''.
            Assert.Contains(log.Texts, text => text.StartsWith("curl ") && text.Contains("""it'\''s Ann"""));
        }
    }

    [Fact]
    public void AThousandCallsLeaveNothingBehind()
    {
        var reply = LoopbackServer.Reply(200, $$"""{"text":"{{new string('a', 50_000)}}"}""");
        using var server = new LoopbackServer(reply);
        var client = NewClient(server);
        // Fifty calls first fill caches and pools, so that their one-time cost is not counted as a
        // leak.
        Repeat(50);
        var before = GC.GetTotalMemory(forceFullCollection: true);

        Repeat(1000);

        // Shrinking is fine, hence the open lower end. A thousand kept replies of 50,000
        // characters would take at least 50 MB, far above the limit of 5 MB.
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - before, long.MinValue, 5_000_000);
        Assert.InRange(OpenConnections(server.Port), 0, 4);

        void Repeat(int calls)
        {
            for (var i = 0; i < calls; i++)
            {
                Assert.True(Call(() => client.RequestJson("x", WebMethod.Get).CallbackDisposeRequestOnSuccess()).IsSuccessful);
            }

            // The server notes every request, and those notes would otherwise grow the measured
            // memory.
            server.Requests.Clear();
        }
    }

    /// <summary>
    /// Matching the remote port counts the client's ends of the connections. Those in TimeWait are
    /// already closed and only wait for the system to forget them.
    /// </summary>
    private static int OpenConnections(int port) =>
        IPGlobalProperties.GetIPGlobalProperties().GetActiveTcpConnections()
            .Count(c => c.RemoteEndPoint.Port == port && c.State != TcpState.TimeWait);

    /// <summary>
    /// The web client and the service settings share one dispatcher. By default the service timeout
    /// of 10 seconds comes before the transfer timeout of 15, and tests change one or both to
    /// choose which strikes.
    /// </summary>
    private static ServiceClient NewClient(LoopbackServer server, double serviceTimeout = 10, double transferTimeout = 15)
    {
        var dispatcher = new EngineThreadDispatcher();
        var net = new NetSettings.Builder { DefaultTimeoutTimeSpan = TimeSpan.FromSeconds(transferTimeout) };
        return new ServiceClient(new EngineWebClient(net.Build(), dispatcher), new ServicesSettings.Builder
        {
            QuarnAppId = "game",
            QuarnServiceUrl = server.Url,
            ServiceTimeoutTimeSpan = TimeSpan.FromSeconds(serviceTimeout),
            ThreadDispatcher = dispatcher,
        }.Build());
    }

    /// <summary>
    /// The network number 24 and the token return in the headers that the first test expects.
    /// </summary>
    private static ServiceClient SignedIn(ServiceClient client)
    {
        var session = new ServiceSession(null, new Qid(7), (Snid)24, new Snuid("7"), null);
        session.SetToken("s3cret", DateTime.MaxValue);
        client.SetSession(session);
        return client;
    }

    /// <summary>
    /// Steps the host until the task is done, so reading Result does not block the thread that the
    /// request depends on. A task that fails throws an AggregateException here.
    /// </summary>
    private T Call<T>(Func<Task<T>> call)
    {
        host.Step();
        var task = call();
        host.StepInRealTime(() => task.IsCompleted);
        return task.Result;
    }
}
