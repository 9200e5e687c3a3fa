using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Core.Util.Storage;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;

namespace Quarn.Tests.Services;

/// <summary>The way of an event from the game to the tracking service, through all that can happen to it.</summary>
public sealed class BatchedTrackServiceTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly ManualHeartBeat heartBeat = new();
    private readonly ManualThreadDispatcher mainThread = new(invokeOnThisThread: true);
    private readonly TrackingConsent consent = new() { IsGiven = true };
    private readonly List<IDisposable> runs = [];
    private readonly List<SingleThreadDispatcher> files = [];

    private DateTime now = new(2030, 1, 7, 9, 0, 0, DateTimeKind.Utc);
    private RecordingClient server = new();
    private NetStatusBase network = null!;
    private BatchedTrackService service = null!;
    private int starts;

    public void Dispose()
    {
        runs.ForEach(static run => run.Dispose());
        TimeUtil.OverrideDateTimeUtc = null;
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>An hour without a network, lost answers, an expired session, and kills, also in the middle of an upload or of a start.</summary>
    [Fact]
    public void EachEventArrivesOnceWhateverHappens()
    {
        var random = new Random(5);
        var sent = new List<string>();
        Start();
        for (var minute = 0; minute < 180; minute++)
        {
            network.IsOnline = minute is < 60 or > 120;
            var fate = random.Next(8);
            server.Trouble = () => fate switch
            {
                0 => Task.FromResult(new ServiceClientResult<string>(TransportError.Timeout, isRetryable: true)),
                1 => new TaskCompletionSource<ServiceClientResult<string>>().Task,
                _ => null,
            };
            for (var i = random.Next(60); i > 0; i--)
            {
                sent.Add($"e{sent.Count}");
                _ = sent.Count % 9 == 0 ? service.LogMilestone(sent[^1], "1") : service.LogCount(sent[^1]);
            }

            PassMinute();
            if (fate == 1 || random.Next(10) == 0)
            {
                Kill();
            }
        }

        server.Trouble = static () => null;
        PassMinute();
        PassMinute();

        var arrived = server.Events.Values.Select(static e => e.GetString("counter") ?? e.GetString("milestone") ?? "").Where(static name => name.StartsWith('e'));
        Assert.Equal(sent.Order(StringComparer.Ordinal), arrived.Order(StringComparer.Ordinal));
        Assert.All(server.Events.Values, static e => Assert.Equal("42", e.GetString("playerId")));
        Assert.Equal(0, service.WaitingEvents);
        Assert.Equal(0, CountStored());
    }

    [Fact]
    public void WithoutConsentNothingIsKeptWrittenOrSent()
    {
        consent.IsGiven = false;
        Start();
        service.LogCount("early");
        service.InitializeAppLoadId();
        PassMinute();
        Assert.Empty(server.Requests);
        Assert.Empty(Directory.GetFileSystemEntries(CurrentFolder));

        consent.IsGiven = true;
        service.LogCount("late");
        PassMinute();
        Assert.Contains(server.Events.Values, static e => e.GetString("counter") == "late");
        Assert.DoesNotContain(server.Events.Values, static e => e.GetString("counter") == "early");
    }

    /// <summary>A queue that overflows forgets its oldest events, on the device too.</summary>
    [Fact]
    public void TheDeviceHoldsNoMoreThanTheQueue()
    {
        Start();
        network.IsOnline = false;
        for (var i = 0; i < 12000; i++)
        {
            service.LogCount($"c{i}");
        }

        Assert.InRange(CountStored(), 10000, 10100);
        Kill();
        network.IsOnline = true;
        PassMinute();
        PassMinute();
        Assert.Contains(server.Events.Values, static e => e.GetString("counter") == "c11999");
    }

    private string CurrentFolder => Path.Combine(folder, $"run{starts}");

    private int CountStored()
    {
        service.Dispose();
        return Directory.GetFiles(CurrentFolder, "*", SearchOption.AllDirectories).Sum(static f => File.ReadLines(f).Count());
    }

    private void Start()
    {
        Directory.CreateDirectory(CurrentFolder);
        TimeUtil.OverrideDateTimeUtc = now;
        var hooks = new TrackHooks();
        var ids = new TrackAppLoadIdProvider(new InMemoryPreferences(), server, hooks, "1.0", initializeForServer: false);
        var transport = new TrackServiceJson(server, ids, hooks);
        network ??= new NetStatus(new WebClientNoOp(), mainThread, new NetSettings.Builder().Build()!) { IsOnline = true };
        service = new BatchedTrackService(
            transport,
            server,
            network,
            heartBeat,
            new TrackSettings { StoragePath = CurrentFolder },
            MakeStorage("normal"),
            MakeStorage("high"),
            ids,
            hooks,
            consent);
        runs.Add(service);
        WaitForFiles();

        FileJobStorage<TrackEventBase> MakeStorage(string name)
        {
            files.Add(new SingleThreadDispatcher(int.MaxValue));
            return new FileJobStorage<TrackEventBase>(
                mainThread, "calls", Path.Combine(CurrentFolder, name), "Calls", new BatcherSettings(10000, 399, 1000, 0, 0), new TrackJobSerializer(new JsonTrackCallFactory()), files[^1]);
        }
    }

    /// <summary>The next run finds the files as they are at this moment: an end writes nothing that wasn't written before.</summary>
    private void Kill()
    {
        service.Dispose();
        var old = CurrentFolder;
        starts++;
        foreach (var file in Directory.GetFiles(old, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(CurrentFolder, Path.GetRelativePath(old, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }

        Start();
    }

    private void PassMinute()
    {
        TimeUtil.OverrideDateTimeUtc = now += TimeSpan.FromMinutes(1.1);
        WaitForFiles();
        heartBeat.Pump();
        WaitForFiles();
    }

    // What they hand over to the main thread may give them more to do.
    private void WaitForFiles()
    {
        for (var i = 0; i < 3 || mainThread.HasQueuedActions; i++)
        {
            files[^1].WaitToFinish();
            files[^2].WaitToFinish();
            mainThread.ProcessQueue();
        }
    }
}
