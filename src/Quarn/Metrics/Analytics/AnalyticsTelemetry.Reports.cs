/*
 * Gathers how long events take and how code flows end, and sends summaries when a timer is due.
 * Record sorts durations into histograms and CountOutcome counts endings; both pass their results
 * to the shared Report, which writes to the remote log or, without one, to the track service.
 * Calls of the remote log are themselves measured through MeasureLogCall and Measure. Sending can
 * therefore add new entries, so the gathered data is copied or cleared before it goes out.
 */
using System.Globalization;
using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Quarn.Metrics.Analytics.Adapters;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Log;
using Quarn.Qdk.Services.Track;

namespace Quarn.Metrics.Analytics;

// What is gathered, and when it is reported.
public sealed partial class AnalyticsTelemetry
{
    private static readonly (string Name, int Percent)[] Percentiles = [("p50", 50), ("p90", 90), ("p95", 95), ("p99", 99)];

    /// <summary>
    /// Must cover the highest index that GetBucket returns. With one minute and a base of 1.5 that
    /// is 27, which takes 28 buckets.
    /// </summary>
    private readonly int bucketCount;
    private readonly OrderedDictionary<EventKey, Histogram> durations = [];
    private readonly OrderedDictionary<EventKey, OrderedDictionary<(CodeFlowState State, string Info), int>> outcomes = [];
    private readonly ReportTimer eventReports = new();
    private readonly ReportTimer flowReports = new();

    /// <summary>Tells the measured calls of the remote log apart.</summary>
    public string? LogServiceUserData { get; set; }

    private int GetBucket(TimeSpan duration)
    {
        // The lower bound of 1 keeps the logarithm from going below zero, so shorter durations
        // fall into bucket 0. With a base of 1.5, 100 ms gives 11.36 and so bucket 11. Clamp
        // throws if MaxRecordedEventTime is under one millisecond.
        var milliseconds = Math.Clamp(duration.TotalMilliseconds, 1, Settings.MaxRecordedEventTime.TotalMilliseconds);
        return (int)Math.Log(milliseconds, Settings.RecordedEventTimePowerBase);
    }

    private void Record(EventKey key, TimeSpan duration)
    {
        // Without room the duration is not gathered, even for a known key, but the hook below is
        // still raised.
        if (HasRoom(durations.Count, Settings.TelemetryRecordEventLimit, "TelemetryRecordEventLimit"))
        {
            if (!durations.TryGetValue(key, out var samples))
            {
                durations[key] = samples = new Histogram(bucketCount);
            }

            // The bucket is limited by the clamp; the milliseconds are passed on as they are.
            samples.Add(GetBucket(duration), duration.TotalMilliseconds, duration.TotalMilliseconds);
            // One timer serves all keys: when it is due, every histogram is reported, whichever
            // key was just recorded.
            if (eventReports.IsDue(state.UtcNow, Settings.SendRecordedEventEveryTimeSpan, Settings.SentRecordedEventLimiterMultiplier))
            {
                // The log's own calls are measured too, and may end at once.
                foreach (var (reported, histogram) in durations.ToArray())
                {
                    Report(reported, histogram);
                }
            }
        }

        hooks.Raise(new RecordedEventArgs(key.Phase, key.UserData, key.Name, key.NameUserData, duration));
    }

    private void Report(EventKey key, Histogram samples)
    {
        // Kept because Clear comes before the count is sent. A percentile's position is count *
        // percent / 100, so p95 of 200 samples is at 190. The product is a long, as 50 million
        // samples times 99 would overflow an int.
        var count = samples.Count;
        if (count == 0)
        {
            return;
        }

        (string Name, double Value)[] values =
        [
            ("average", (int)(samples.Total / count)),
            .. Percentiles.Select(p => (p.Name, (double)samples.MeanAt((int)((long)count * p.Percent / 100)))),
            ("p100", (int)(samples.Max + 0.5f)),
        ];
        // Cleared before sending, so that durations recorded by the sending itself stay for the
        // next report. The values above are already worked out in an array.
        samples.Clear();
        Report(key, count, "event", values.Select(v => ($"event_{key.Name}_{v.Name}", v.Name, v.Value)));
    }

    private void CountOutcome(EventKey key, CodeFlowState outcome, string? info, bool mayReport)
    {
        if (!HasRoom(outcomes.Count, Settings.TelemetryCodeFlowLimit, "TelemetryCodeFlowLimit"))
        {
            return;
        }

        if (!outcomes.TryGetValue(key, out var counts))
        {
            outcomes[key] = counts = [];
        }

        // A null info and an empty one share a counter.
        counts[(outcome, info ?? "")] = counts.GetValueOrDefault((outcome, info ?? "")) + 1;
        // If mayReport is false the timer is not asked, and the count waits for a later call that
        // may report.
        if (mayReport && flowReports.IsDue(state.UtcNow, Settings.SendCodeFlowEveryTimeSpan, Settings.SentCodeFlowLimiterMultiplier))
        {
            var ended = outcomes.ToArray();
            // Emptied before the loop, since reporting can count outcomes of the log's own calls,
            // which belong to the next round.
            outcomes.Clear();
            foreach (var (reported, reportedCounts) in ended)
            {
                // The sum covers all outcomes of the key: 8 of one and 2 of another are sent as 8
                // and 2, both with 10 samples.
                Report(reported, reportedCounts.Values.Sum(), "code_flow", reportedCounts.Select(c => (
                    $"codeFlow_{reported.Name}_{c.Key.State}_{c.Key.Info}", c.Key.Info.Length == 0 ? c.Key.State.ToString() : $"{c.Key.State}_{c.Key.Info}", (double)c.Value)));
            }
        }
    }

    /// <summary>To the remote log or, without one, as counts.</summary>
    private void Report(EventKey key, int samples, string counter, IEnumerable<(string Category, string Class, double Value)> values)
    {
        if (state.LogServiceFacade is not { } log)
        {
            var phase = SharedState.GetPhaseText(key.Phase, key.UserData);
            var genus = key.NameUserData.Length == 0 ? null : key.NameUserData;
            foreach (var (_, @class, value) in values)
            {
                // A count has no field for the number of samples, so it travels as text in the
                // taxonomy.
                var taxonomy = new Taxonomy(key.Name, phase, @class, samples.ToString(CultureInfo.InvariantCulture), genus);
                state.TrackService.LogCount(counter, (long)value, taxonomy, state.SessionId).DiscardErrors();
            }

            return;
        }

        var record = state.Describe(new LogPerformanceBuilder { NumberOfSamples = samples });
        record.GamePhase += key.NameUserData.Length == 0 ? "" : "-" + key.NameUserData;
        log.StartBatch();
        // One builder is filled anew for each value; phase and number of samples stay the same
        // throughout the batch.
        foreach (var (category, _, value) in values)
        {
            (record.Category, record.FrameTime) = (category, value);
            log.LogPerformance(record);
        }

        log.EndBatch();
    }

    private void MeasureLogCall<T>(object? sender, LogEventArgs<T> args)
        where T : Result => Measure(this, args.MethodName, LogServiceUserData, args.LogTask);

    /// <summary>Times the task and counts how it ends.</summary>
    internal static void Measure<T>(AnalyticsTelemetryBase telemetry, string name, string? userData, Task<T> task)
        where T : Result
    {
        telemetry.BeginCodeFlow(name, userData, out var flow);
        telemetry.BeginRecordedEvent(name, userData, out var timed);
        task.Callback(ended =>
        {
            // If the telemetry has become inactive meanwhile, neither the flow nor the timed event
            // is ended.
            if (!telemetry.IsActive)
            {
                return;
            }

            // Faults and cancellation are tested first, because reading Result would throw for
            // them. An error without text becomes "unknown", so that null always means success.
            var problem = ended.IsFaulted ? "TaskFaulted"
                : ended.IsCanceled ? "TaskCanceled"
                : ended.Result.PeekSuccessful() ? null
                : ended.Result.ErrorInfo?.Error?.ToString() is { Length: > 0 } error ? error : "unknown";
            _ = problem is null ? telemetry.EndCodeFlowWithSuccess(flow, "success") : telemetry.EndCodeFlowWithFailure(flow, problem);
            telemetry.EndRecordedEvent(timed);
        }).LogIfAnyErrors(Log<AnalyticsTelemetry>.Instance, "Measure");
    }
}
