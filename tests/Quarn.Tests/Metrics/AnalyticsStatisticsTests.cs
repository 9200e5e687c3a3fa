using Quarn.Metrics.Analytics;
using Quarn.Metrics.Analytics.Adapters;
using Quarn.Qdk.Services.Log;
using LogServiceBase = Quarn.Metrics.Analytics.Adapters.LogServiceBase;

namespace Quarn.Tests.Metrics;

/// <summary>What becomes of the many things that are measured.</summary>
public sealed class AnalyticsStatisticsTests
{
    private readonly RecordingLog log = new();
    private readonly AnalyticsWorld world;

    public AnalyticsStatisticsTests()
    {
        world = new AnalyticsWorld { Log = log };
        world.Start();
    }

    [Fact]
    public void FrameTimesAreReportedAsPercentiles()
    {
        foreach (var milliseconds in (double[])[1, 2, 3, 4, 5, 6, 7, 8, 9])
        {
            world.Service.DoTrackFrameTime(milliseconds);
        }

        world.PassAway(TimeSpan.FromMinutes(1));
        world.Service.DoTrackFrameTime(9.6);
        Assert.Equal(["fps_average=5", "fps_p50=5", "fps_p90=9", "fps_p95=9", "fps_p99=9", "fps_p100=10"], log.Reports);

        // Each report waits twice as long as the one before. What happens in the background doesn't count.
        log.Reports.Clear();
        world.Service.DoTrackFrameTime(16.5);
        world.Pause(true);
        world.Service.DoTrackFrameTime(1000);
        world.Pause(false);
        world.PassAway(TimeSpan.FromSeconds(119));
        world.Service.DoTrackFrameTime(16.5);
        Assert.Empty(log.Reports);
        world.PassAway(TimeSpan.FromSeconds(1));
        world.Service.DoTrackFrameTime(16.5);
        Assert.Equal(["fps_average=16", "fps_p50=16", "fps_p90=16", "fps_p95=16", "fps_p99=16", "fps_p100=17"], log.Reports);
    }

    [Fact]
    public void OperationsAreTimedWithoutTheBackgroundAndGivenUpWhenTheyNeverEnd()
    {
        var discarded = new List<string>();
        world.Hooks.DiscardedRecordedEvent += (_, args) => discarded.Add(args.EventName);
        world.Telemetry.BeginRecordedEvent("load", out var load);
        world.Telemetry.BeginRecordedEvent("lost", out var lost);
        world.PassAway(TimeSpan.FromSeconds(10));
        world.Pause(true);
        world.PassAway(TimeSpan.FromHours(1));
        world.Pause(false);
        world.PassAway(TimeSpan.FromSeconds(10));
        Assert.True(world.Telemetry.EndRecordedEvent(load));
        Assert.Equal("event_load_p50=20000", log.Reports[1]);

        world.Pass(TimeSpan.FromMinutes(5));
        Assert.Equal(["lost"], discarded);
        Assert.False(world.Telemetry.EndRecordedEvent(lost));
    }

    [Fact]
    public void OutcomesAreCounted()
    {
        foreach (var outcome in (string?[])[null, null, "Timeout", "never"])
        {
            world.Telemetry.BeginCodeFlow("save", null, out var flow);
            _ = outcome switch
            {
                null => world.Telemetry.EndCodeFlowWithSuccess(flow, "success"),
                "never" => true,
                _ => world.Telemetry.EndCodeFlowWithFailure(flow, outcome),
            };
        }

        world.PassAway(TimeSpan.FromMinutes(5));
        world.Service.OnHeartBeat();
        Assert.Equal(["codeFlow_save_Success_success=2", "codeFlow_save_Failure_Timeout=1", "codeFlow_save_Missing_=1"], log.Reports);
    }

    [Fact]
    public void ALogThatAnswersAtOnceIsMeasuredWhileItIsToldOfOthers()
    {
        log.AnswersAtOnce = true;
        world.PassAway(TimeSpan.FromMinutes(1));
        Assert.True(world.Telemetry.OnRecordedEvent("save", TimeSpan.FromMilliseconds(10)));
        Assert.Equal("event_save_average=10", log.Reports[0]);
    }

    [Fact]
    public void AMixedSpendIsSplitIntoWhatWasPaidAndWhatWasFree()
    {
        Assert.True(world.Service.OnGameEconomyAction("gems", " shop/ crate @fair ", GameEconomy.MixedSpend, -100, 500, -30));
        Assert.False(world.Service.OnGameEconomyAction("gems", "@fair", GameEconomy.Free, 1, 1));
        Assert.False(world.Service.OnGameEconomyAction("gems", "shop", GameEconomy.Paid, 1, 1, 1));

        var call = Assert.Single(world.Track.Records, static r => r.Kind == "economy").Data;
        Assert.Equal("shop crate @fair mixed_spend", string.Join(' ', call["kingdom"], call["phylum"], call["genus"], call["currencyFlow"]));
        var change = Assert.Single(world.Track.Records, static r => r.Kind == "economy.game_economy").Data;
        Assert.Equal("30 0 570 500 600 500", string.Join(' ', change["amount3"], change["amount4"], change["family"], change["genus"], change["currency3"], change["currency4"]));
    }

    private sealed class RecordingLog : LogServiceBase
    {
        public List<string> Reports { get; } = [];

        public bool AnswersAtOnce { get; set; }

        public override void LogPerformance(LogPerformanceBuilder builder) => Reports.Add($"{builder.Category}={builder.FrameTime}");

        public override void LogLoadTime(LogLoadTimeBuilder builder) => Reports.Add($"{builder.Category}={builder.LoadTime}");

        public override void LogCrash(LogCrashBuilder builder) => Reports.Add($"{builder.CrashInfo}={builder.SessionDuration}");

        public override void StartBatch()
        {
        }

        public override void EndBatch()
        {
            if (AnswersAtOnce)
            {
                RaiseBeginLogBatch(this, new LogEventArgs<LogBatchResult>(Task.FromResult(new LogBatchResult([])), "log"));
            }
        }
    }
}
