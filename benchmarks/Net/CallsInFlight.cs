/*
 * Keeps a fixed number of service calls running against a simulated transfer and measures a host
 * step. Setup wires the client to a factory of Transfer objects, then starts loops that await one
 * call and make the next. The transfers finish by frame count, so stepping the host drives them;
 * no network is involved.
 */
using BenchmarkDotNet.Attributes;
using Quarn.Core.EngineUtil;
using Quarn.Core.Net;
using Quarn.Core.Net.EngineWebRequestImplementation;
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Common;
using Spirefold.Engine;

namespace Spirefold.Benchmarks;

/// <summary>
/// What service calls cost the main thread: a frame with that many small ones in flight, each of which takes 12 frames and is followed by another.
/// The budget is 1 ms for 500; 0 is the empty frame to compare with.
/// </summary>
[MemoryDiagnoser]
public class CallsInFlight
{
    private const int FramesOfACall = 12;

    private HeadlessHost host = null!;
    private ServiceClient client = null!;

    [Params(0, 500)]
    public int Calls { get; set; }

    [GlobalSetup]
    public void Start()
    {
        host = new HeadlessHost();
        Config.Current = new Config(["|enable|Error|.*|console"]);
        var dispatcher = new EngineThreadDispatcher();
        var web = new EngineWebClient(new NetSettings.Builder().Build(), dispatcher) { CreateEngineWebRequestProxy = (_, _) => new Transfer() };
        client = new ServiceClient(web, new ServicesSettings.Builder { QuarnAppId = "game", ThreadDispatcher = dispatcher }.Build());
        for (var i = 0; i < Calls; i++)
        {
            // Spreads the starts so that the calls don't all end in the same frame. For 500 calls,
            // 500 / 12 is 41, and a step comes before calls 0, 41, 82 and so on. With 0 calls the
            // loop is never entered; any other count must be at least 12, or the divisor is 0.
            if (i % (Calls / FramesOfACall) == 0)
            {
                host.Step();
            }

            _ = CallAgainAndAgain();
        }
    }

    [GlobalCleanup]
    public void End() => host.Dispose();

    [Benchmark]
    public void Frame() => host.Step();

    private async Task CallAgainAndAgain()
    {
        while (Host.IsPlaying)
        {
            await client.RequestJson("city/visit", WebMethod.Post, new Dictionary<string, object?> { ["id"] = 7 }).CallbackDisposeRequestOnSuccess();
        }
    }

    private sealed class Transfer : IEngineWebRequestProxy
    {
        /// <summary>
        /// Counted from the transfer's creation: one made in frame 100 is done from frame 112 on.
        /// </summary>
        private readonly long lastFrame = Clock.Frame + FramesOfACall;

        public byte[]? Body { get; set; }

        public int Timeout { get; set; }

        public float UploadProgress => 1;

        public float DownloadProgress => 0;

        /// <summary>
        /// Together with no error and no time-out, this presents each transfer as a success.
        /// </summary>
        public int ResponseCode => 200;

        public string? Error => null;

        public IReadOnlyDictionary<string, string>? ResponseHeaders { get; } = new Dictionary<string, string> { ["Content-Type"] = "application/json" };

        public string DownloadedText => """{"status":0,"visitor":{"id":7,"name":"Ann"}}""";

        public byte[]? DownloadedBytes => null;

        public bool IsDone => Clock.Frame >= lastFrame;

        public bool HasTimedOut => false;

        public void SetRequestHeader(string name, string value)
        {
        }

        public void Send()
        {
        }

        public void Dispose()
        {
        }
    }
}
