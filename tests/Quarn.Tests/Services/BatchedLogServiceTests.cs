using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Core.Util.Storage;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Log;
using Spirefold.Engine;

namespace Quarn.Tests.Services;

public sealed class BatchedLogServiceTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly ManualHeartBeat heartBeat = new();
    private readonly ImmediateThreadDispatcher thread = new();
    private readonly RecordingClient server = new();
    private readonly TrackingConsent consent = new() { IsGiven = true };
    private readonly List<BatchedLogService> services = [];
    private LogService? transport;

    public void Dispose()
    {
        services.ForEach(static service => service.Dispose());
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void WhatFailsOrIsRefusedComesAgain()
    {
        var service = Open();
        service.Log([Entry("a"), Entry("b")], new Dictionary<string, string> { ["os"] = "1", ["x"] = "1" });
        service.Log([Entry("c")], new Dictionary<string, string> { ["os"] = "2" });
        server.Trouble = static () => Task.FromResult(new ServiceClientResult<string>(TransportError.Timeout, isRetryable: true));
        service.Flush();
        server.Trouble = static () => Answer("""{"data":[{"status_code":0},{"status_code":3,"error_data":{"code":7}},{"status_code":0}]}""");
        service.Flush();

        var (path, body) = server.Requests[^1];
        Assert.Equal("log/v1/app/7/levels", path);
        Assert.Equal("""{"data":[{"msg":"a","level":"warn"},{"msg":"b","level":"warn"},{"msg":"c","level":"warn"}],"modifiers":{"os":"2","x":"1"}}""", body);
        Assert.Equal(2, server.Requests.Count);

        // The one that was refused is offered once more.
        service.Dispose();
        service = Open();
        server.Trouble = static () => Answer("""{"data":[{"status_code":0}]}""");
        service.Flush();
        Assert.Equal("""{"data":[{"msg":"b","level":"warn"}]}""", server.Requests[^1].Body);
        service.Dispose();
        Open().Flush();
        Assert.Equal(3, server.Requests.Count);
    }

    [Fact]
    public void WhatHoldsForAllEntriesOutlivesTheProgramAsTheyDo()
    {
        var prefs = new InMemoryPreferences();
        Open(prefs).Log([Entry("a")], new Dictionary<string, string> { ["os"] = "1" });
        services[^1].Dispose();

        server.Trouble = static () => Answer("""{"data":[{"status_code":0}]}""");
        var service = Open(prefs);
        service.Flush();
        Assert.Equal("""{"data":[{"msg":"a","level":"warn"}],"modifiers":{"os":"1"}}""", server.Requests[^1].Body);
        service.Dispose();

        // It was for those alone.
        service = Open(prefs);
        service.Log("warn", Entry("b").Entry);
        service.Flush();
        Assert.Equal("""{"data":[{"msg":"b","level":"warn"}]}""", server.Requests[^1].Body);
    }

    [Fact]
    public async Task RecordsThatComeBeforeAPlayerHasSignedInWaitForHim()
    {
        var session = server.Session;
        server.SetSession(null);
        server.Trouble = static () => Answer("""{"data":[{"status_code":0}]}""");
        var answers = new List<int>();
        using var service = new LogService(server);
        service.QueuedLogResultsReceived += (_, args) => answers.Add(args.Result.EntryResults.Count);

        Assert.True((await service.Log([.. Enumerable.Repeat(Entry("a"), 250)])).IsSuccessful);
        Assert.Equal("Too many log entries are queued", (await service.Log([.. Enumerable.Repeat(Entry("b"), 7)])).ErrorInfo!.Message);
        Assert.True((await service.Log("warn", Entry("c").Entry)).IsSuccessful);
        Assert.Empty(server.Requests);

        server.SetSession(session);
        server.SetSession(session);
        Assert.Equal([1], answers);
        Assert.EndsWith("""{"msg":"a","level":"warn"},{"msg":"c","level":"warn"}]}""", Assert.Single(server.Requests).Body);

        server.SetSession(null);
        service.QueuesDisabled = true;
        await service.Log("warn", Entry("d").Entry);
        Assert.Equal("""{"msg":"d"}""", server.Requests[^1].Body);
    }

    [Fact]
    public void WhatWaitsForAPlayerOutlivesTheProgram()
    {
        var session = server.Session;
        server.SetSession(null);
        server.Trouble = static () => Answer("""{"data":[{"status_code":0},{"status_code":0}]}""");
        var service = Open();
        service.Log([Entry("a"), Entry("b")]);
        service.Flush();
        service.Dispose();

        // He signs in, but has to be asked first, and then the link breaks.
        service = Open();
        service.Flush();
        consent.IsGiven = false;
        server.SetSession(session);
        Assert.Empty(server.Requests);
        consent.IsGiven = true;
        var answer = server.Trouble;
        server.Trouble = static () => Task.FromResult(new ServiceClientResult<string>(TransportError.Timeout, isRetryable: true));
        server.SetSession(session);
        service.Dispose();

        server.Trouble = answer;
        service = Open();
        service.Flush();
        Assert.Equal("""{"data":[{"msg":"a","level":"warn"},{"msg":"b","level":"warn"}]}""", server.Requests[^1].Body);
        service.Dispose();
        Open().Flush();
        Assert.Equal(2, server.Requests.Count);

        // A program without players needs none.
        server.SetSession(null);
        transport!.QueuesDisabled = true;
        services[^1].Log([Entry("c")]);
        services[^1].Flush();
        Assert.Equal("""{"data":[{"msg":"c","level":"warn"}]}""", server.Requests[^1].Body);
    }

    [Fact]
    public void LinesOfTheProgramsOwnLogArriveButNotThoseAboutSendingThem()
    {
        var service = Open();
        var appender = new LogServiceAppender(new LogSampler(1, sampleByUser: false), service, DeviceInformation.Get());
        var time = new DateTime(2030, 1, 2, 3, 4, 5, DateTimeKind.Utc);
        appender.WriteMessage(LogLevel.Error, "Quarn.Qdk.Services.Track.TrackServiceJson", "oh, ada@example.com", new InvalidOperationException("outer", new FormatException($"in {DataFolder.Path}/x")), "unused", time);
        appender.WriteMessage(LogLevel.Warn, "Plain", "trace", null, new string('s', 6000), time);
        appender.WriteMessage(LogLevel.Error, "Quarn.Qdk.Services.Log.LogService", "not me", null, null, time);
        appender.WriteMessage(LogLevel.Info, typeof(FileJobStorageLog).FullName!, "nor me", null, null, time);
        server.Trouble = static () => Answer("""{"data":[{"status_code":0},{"status_code":0}]}""");
        service.Flush();

        var body = Assert.Single(server.Requests).Body;
        Assert.StartsWith(
            """{"data":[{"logName":"Quarn.Qdk.Services.Track.TrackServiceJson","logLevel":"error","message":"oh, ***","occurredAtTime":"2030-01-02 03:04:05+00:00","exceptionType":"InvalidOperationException-FormatException","exceptionMessage":"in ~/x","stackTrace":"null","PackageName":"Quarn.Qdk.Services.Track","PackageVersion":"2.4.2","level":"error"},{"logName":"Plain",""",
            body);
        Assert.Contains($"\"{new string('s', 5000)}\"", body);
        Assert.Contains("\"modifiers\":{\"DeviceOS\":", body);
        Assert.DoesNotMatch("not me|nor me", body);
        Assert.DoesNotContain(Environment.MachineName, body);
    }

    [Fact]
    public void PerformanceRecordsHaveTheirKindAndTheirTexts()
    {
        var service = Open();
        server.Trouble = static () => Answer("""{"data":[{"status_code":0}]}""");
        service.LogPerformance(new PerformanceMetricLoginFunnelFailure { Category = "c", ErrorMessage = "e" });
        service.Flush();

        var (path, body) = Assert.Single(server.Requests);
        Assert.Matches("^log/v1/app/7/perf/sn/47/client/[0-9]+/metrics$", path);
        Assert.Equal("""{"data":[{"category":"c","loginType":null,"context":null,"funnelStep":null,"errorMessage":"e","metric":"login_funnel_failure"}]}""", body);
        Assert.Equal("osVersion", new PerformanceMetricDeviceInfo().ToJson().Keys.Last());
    }

    private static Task<ServiceClientResult<string>> Answer(string text) => Task.FromResult(new ServiceClientResult<string>(text, null, null));

    private static LogEntry Entry(string message) => new("warn", new Dictionary<string, string> { ["msg"] = message });

    private BatchedLogService Open(PreferencesBase? prefs = null)
    {
        var settings = new LogSettings { StoragePath = folder };
        var files = new SingleThreadDispatcher();
        var queue = MakeStorage("queuedCalls");
        transport = new LogService(server, queue, consent);
        var service = new BatchedLogService(
            transport, new NetStatus(new WebClientNoOp(), thread, new NetSettings.Builder().Build()) { IsOnline = true }, heartBeat, settings, MakeStorage("logCalls"), queue, consent, prefs);
        services.Add(service);

        files.WaitToFinish();
        return service;

        FileJobStorage<LogEntry> MakeStorage(string name) =>
            new(thread, name, folder, "LogCalls", new BatcherSettings(100, 399, 100, 0, 0), new LogJobSerializer(), files);
    }
}
