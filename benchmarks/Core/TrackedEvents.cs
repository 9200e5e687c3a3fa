/*
 * Measures one LogCount call on a complete tracking package, beside serializing a similar record
 * to JSON. Start builds the package on a headless host, with a no-op web client and a temporary
 * folder for storage, and End takes it down again. Both benchmarks use the same Place, so the text
 * that they handle is comparable.
 */
using BenchmarkDotNet.Attributes;
using Quarn.Core.EngineUtil;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;
using Spirefold.Engine;

namespace Spirefold.Benchmarks;

/// <summary>
/// What a tracked count costs the thread that plays: written, stamped, queued, and handed to the worker that keeps it on the device. The budget is
/// 10 µs. For comparison, the same record as JSON text alone.
/// </summary>
[MemoryDiagnoser]
[InvocationCount(4096)]
[IterationCount(20)]
public class TrackedEvents
{
    private static readonly Taxonomy Place = new("dialog", "daily_quest", "ready", "task", "1234");

    /// <summary>
    /// A new folder for each instance, so no records from an earlier run are found in it.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private HeadlessHost host = null!;
    private TrackPackage package = null!;

    [GlobalSetup]
    public void Start()
    {
        host = new HeadlessHost();
        Config.Current = new Config(["|enable|Error|.*|console"]);
        // One dispatcher serves the service client, the network status, the heart beat and the
        // package, so they all share one main thread queue.
        var dispatcher = new EngineThreadDispatcher();
        var web = new WebClientNoOp();
        package = new TrackPackage(
            new ServiceClient(web, new ServicesSettings.Builder { QuarnAppId = "game", ThreadDispatcher = dispatcher }.Build()!),
            new NetStatus(web, dispatcher, new NetSettings.Builder().Build()),
            dispatcher.GenerateHeartBeat()!,
            dispatcher,
            new InMemoryPreferences(),
            new TrackingConsent { IsGiven = true },
            new TrackSettings { StoragePath = folder, FloodTime = TimeSpan.Zero });
    }

    [GlobalCleanup]
    public void End()
    {
        package.Dispose();
        // The package goes before the host that it was built on, and the folder last, since the
        // package stores its records there.
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The dictionary is built inside the measured call, so its memory and the timestamp count
    /// toward the baseline too.
    /// </summary>
    [Benchmark(Baseline = true)]
    public string TextAlone() => Json.Serialize(new Dictionary<string, object?>
    {
        ["counter"] = "dialog",
        ["clientDeviceTs"] = TimeUtil.CurrentTimestamp(),
        ["value"] = 1L,
        ["kingdom"] = Place.Kingdom,
        ["phylum"] = Place.Phylum,
        ["class"] = Place.Class,
        ["family"] = Place.Family,
        ["genus"] = Place.Genus,
    });

    /// <summary>
    /// BenchmarkDotNet waits for a returned task, so the time runs until the count's task has
    /// completed, not just until the call returns.
    /// </summary>
    [Benchmark]
    public Task<Result> Count() => package.Service.LogCount("dialog", 1, Place);
}
