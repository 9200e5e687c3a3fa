/*
 * Collects frame times in one histogram for each pair of phase and user data, and reports average,
 * percentiles and maximum of them all when the timer says so. Add does the work: it sorts the
 * frame into a bucket, chooses the interval from the mean of all frames since the last report, and
 * calls Report for each histogram. Report empties the histogram but leaves it in the dictionary
 * for the next round.
 */
using System.Globalization;
using Quarn.Metrics.Analytics.Adapters;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Track;

namespace Quarn.Metrics.Analytics;

/// <summary>How long frames take, for each place in the game. It reports whole milliseconds, though the names say fps.</summary>
internal sealed class FrameTimeStatistics(SharedState state)
{
    private static readonly (string Name, int Percent)[] Percentiles = [("p50", 50), ("p90", 90), ("p95", 95), ("p99", 99)];

    private readonly Dictionary<(GamePhase Phase, string UserData), Histogram> histograms = [];
    private readonly ReportTimer reports = new();
    private int samples;
    private double total;

    public void Start(DateTime now) => reports.Start(now);

    public void Add(GamePhase phase, string userData, double milliseconds)
    {
        var settings = state.Settings;
        if (!histograms.TryGetValue((phase, userData), out var histogram))
        {
            histograms[(phase, userData)] = histogram = new Histogram(settings.MaxFrameTimeStored);
        }

        // Buckets are whole milliseconds: 20.3 goes to 21, but 16.6 goes to 16 and 16.7 to 17. The
        // bucket number is also the value added, so averages and percentiles rest on rounded
        // times, while the maximum keeps the exact one, even beyond the last bucket.
        var bucket = Math.Min(GetBucket(milliseconds), settings.MaxFrameTimeStored - 1);
        histogram.Add(bucket, bucket, milliseconds);
        samples++;
        total += milliseconds;
        // A low mean frame time is a high frame rate, hence the crossed names. Samples and total
        // span all places, so one interval holds for them all.
        var interval = total / samples < settings.LowFrameRateInMs
            ? settings.SendFpsToBackendForHighFrameRatesTimeSpan
            : settings.SendFpsToBackendForLowFrameRatesTimeSpan;
        if (reports.IsDue(state.UtcNow, interval, settings.FrameRateLimiterMultiplier))
        {
            foreach (var (place, reported) in histograms)
            {
                Report(place.Phase, place.UserData, reported);
            }

            (samples, total) = (0, 0);
        }
    }

    /// <summary>The next whole millisecond, except just below the usual frame times: those are edges of their own.</summary>
    private static int GetBucket(double milliseconds) => (int)Math.Ceiling(milliseconds) switch
    {
        17 when milliseconds < 1000f / 60 => 16,
        34 when milliseconds < 1000f / 30 => 33,
        67 when milliseconds < 1000f / 15 => 66,
        var whole => whole,
    };

    private void Report(GamePhase phase, string userData, Histogram histogram)
    {
        // May be less than the number of frames added, since a full bucket halves all counts.
        // Percentiles look up a position from 0: of 10 samples, p50 takes 10 * 50 / 100 - 1 = 4,
        // the fifth. With a single sample the Math.Max keeps the position at 0. The long stops
        // large counts from overflowing when multiplied.
        var count = histogram.Count;
        if (count == 0)
        {
            return;
        }

        (string Name, int Value)[] values =
        [
            ("average", (int)(histogram.Total / count)),
            .. Percentiles.Select(p => (p.Name, (int)Math.Round(histogram.MeanAt(Math.Max((int)((long)count * p.Percent / 100), 1) - 1)))),
            ("p100", (int)(histogram.Max + 0.5)),
        ];
        // The values above are already computed into an array, so the histogram can be emptied
        // before they are sent.
        histogram.Clear();
        if (state.LogServiceFacade is { } log)
        {
            var record = state.Describe(new LogPerformanceBuilder { NumberOfSamples = count }, phase, userData);
            log.StartBatch();
            foreach (var (name, value) in values)
            {
                (record.Category, record.FrameTime) = ("fps_" + name, value);
                log.LogPerformance(record);
            }

            log.EndBatch();
            return;
        }

        foreach (var (name, value) in values)
        {
            // The average is plain "fps" here, whereas the log service above gets it as
            // "fps_average".
            var kingdom = name == "average" ? "fps" : "fps_" + name;
            var taxonomy = new Taxonomy(kingdom, SharedState.GetPhaseText(phase, userData), name, count.ToString(CultureInfo.InvariantCulture));
            state.TrackService.LogCount("performance", value, taxonomy, state.SessionId).DiscardErrors();
        }
    }
}
