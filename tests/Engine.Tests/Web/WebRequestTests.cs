using System.Collections;
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Spirefold.Tests;

namespace Spirefold.Engine.Tests;

public sealed class WebRequestTests : IDisposable
{
    private const string ConnectionLost = "The network connection was lost.";

    private readonly HeadlessHost host = new();
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose()
    {
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void CarriesMethodHeadersAndBodyAndEndsInARoutine()
    {
        using var server = new LoopbackServer(LoopbackServer.Reply(404, "no such häuser", "Error-Category: pvx", "Content-Type: text/plain; charset=nonsense"));
        var request = new WebRequest(server.Url + "a?b=%7B1%7D", "PATCH") { Body = "{}"u8.ToArray() };
        request.SetHeader("Content-Type", "application/json-patch+json");
        request.SetHeader("app-id", "77");
        var ended = false;
        new SceneObject("owner").Add<Owner>().StartRoutine(Steps());

        host.StepInRealTime(() => ended);

        Assert.Equal((404, "", "no such häuser", false), (request.StatusCode, request.Error, request.Text, request.Succeeded));
        Assert.Equal("pvx", request.ResponseHeaders!["ERROR-CATEGORY"]);
        Assert.Equal((1, 1), (request.Progress, request.UploadProgress));
        var received = Assert.Single(server.Requests);
        Assert.Equal(("PATCH", "/a?b=%7B1%7D", "{}"), (received.Method, received.Path, Encoding.UTF8.GetString(received.Body)));
        Assert.Equal(("application/json-patch+json", "77"), (received.Headers["content-type"], received.Headers["app-id"]));

        IEnumerator Steps()
        {
            yield return request.Send();
            ended = request.IsDone && MainThread.IsCurrent;
        }
    }

    [Fact]
    public void UnpacksACompressedReply()
    {
        var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Fastest, leaveOpen: true))
        {
            gzip.Write("hello"u8);
        }

        using var server = new LoopbackServer(async (_, stream) =>
        {
            await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Encoding: gzip\r\nContent-Length: {packed.Length}\r\n\r\n"));
            await stream.WriteAsync(packed.ToArray());
        });

        Assert.Equal("hello", Finish(new WebRequest(server.Url)).Text);
    }

    [Theory]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nonly this", 200, ConnectionLost)]
    [InlineData("HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n5\r\nhel", 200, ConnectionLost)]
    [InlineData("", 0, ConnectionLost)]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Encoding: gzip\r\nContent-Length: 8\r\n\r\nnot gzip", 200, "unsupported compression method")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 2000\r\n\r\n", 200, "longer than 1000 bytes")]
    [InlineData("220 this is another protocol\r\n", 0, "invalid")]
    public void NamesTheFailureOfARudeReply(string reply, int status, string error)
    {
        using var server = new LoopbackServer(async (_, stream) =>
        {
            await stream.WriteAsync(Encoding.ASCII.GetBytes(reply));
            if (reply.Contains("2000"))
            {
                await stream.WriteAsync(new byte[2000]);
            }

            stream.Close();
        });

        var request = Finish(new WebRequest(server.Url) { MaxReplyBytes = 1000 });

        Assert.Contains(error, request.Error);
        Assert.Equal((status, null, false), (request.StatusCode, request.Bytes, request.Succeeded));
    }

    [Fact]
    public void NamesTheFailureOfAConnection()
    {
        var closed = new LoopbackServer("");
        closed.Dispose();
        using var plain = new TcpListener(IPAddress.Loopback, 0);
        plain.Start();
        plain.AcceptTcpClientAsync().ContinueWith(client => client.Result.GetStream().Write("no handshake here"u8), TaskScheduler.Default);
        var unknownHost = new HttpRequestException(HttpRequestError.NameResolutionError);

        Assert.Equal(ConnectionLost, Finish(new WebRequest(closed.Url)).Error);
        Assert.Equal("Could not resolve host: h", WebFailure.Describe(unknownHost, "h"));
        Assert.StartsWith("-1200,", Finish(new WebRequest($"https://{plain.LocalEndpoint}/")).Error);
        Assert.StartsWith("-1000,", Finish(new WebRequest("gopher://host/")).Error);
    }

    [Fact]
    public void EndsAStalledTransferAfterItsTimeoutAndAnUnwantedOneAtOnce()
    {
        using var server = new LoopbackServer(async (_, stream) =>
        {
            await stream.WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\nhalf"u8.ToArray());
            await Task.Delay(10_000);
        });
        var unwanted = new WebRequest(server.Url).Send();
        unwanted.Dispose();

        var stalled = Finish(new WebRequest(server.Url) { Timeout = 1 });

        Assert.Equal((WebRequest.TimeoutError, null), (stalled.Error, stalled.Bytes));
        Assert.True(unwanted.IsDone && unwanted.Error == "Request aborted");
    }

    [Fact]
    public void ReadsFilesAndTellsAnEmptyOneFromAMissingOne()
    {
        var (full, empty) = (Path.Combine(folder, "a #%41.bytes"), Path.Combine(folder, "empty"));
        File.WriteAllText(full, "content");
        File.WriteAllText(empty, "");

        Assert.Equal("content", Finish(new WebRequest(full)).Text);
        Assert.Equal("content", Finish(new WebRequest(new Uri(folder + "/").AbsoluteUri + "a%20%23%2541.bytes")).Text);
        var nothing = Finish(new WebRequest(empty));
        Assert.True(nothing is { Succeeded: true, Bytes: [] });
        var missing = Finish(new WebRequest(Path.Combine(folder, "missing")));
        Assert.True(missing is { Succeeded: false, Bytes: null, StatusCode: 0, Error.Length: > 0 });
    }

    private WebRequest Finish(WebRequest request)
    {
        request.Send();
        host.StepInRealTime(() => request.IsDone);
        return request;
    }

    private sealed class Owner : Component;
}
