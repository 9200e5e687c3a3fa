using System.Globalization;
using System.Text;
using Result = Spirefold.MinigamePachinkoSimulation.Result;

namespace Spirefold;

/// <summary>What every drop of a board brings, as a table for a spreadsheet.</summary>
public sealed class PachinkoReport
{
    private readonly StringBuilder text = new();
    private readonly IReadOnlyList<Result> results;
    private readonly IReadOnlyList<Result> valid;
    private readonly BoardZone[] zones;
    private readonly int numBalls;

    private PachinkoReport(PachinkoBoard board, IReadOnlyList<Result> results)
    {
        this.results = results;
        valid = [.. results.Where(static r => r is { Stuck: false, Mulligan: false })];
        zones = [.. board.Zones.DistinctBy(static zone => zone.Id)];
        numBalls = board.NumBalls;
    }

    private static IReadOnlyList<string> Currencies => MinigamePachinkoSimulation.CurrencyOrder;

    /// <param name="leastWinnings">Of <see cref="ProtoMinigame.MinimumLuckyRewards"/>.</param>
    public static string Emit(PachinkoBoard board, IReadOnlyList<Result> results, int leastWinnings)
    {
        var report = new PachinkoReport(board, results);
        report.EmitSummary();
        report.EmitExpectedOutcomes();
        report.EmitDrops();
        report.EmitRemaps("Invalid Ball Drop", 0);
        report.EmitRemaps($"Unlucky Ball Drop {leastWinnings}", leastWinnings);
        return report.text.ToString();
    }

    private void EmitSummary()
    {
        EmitHeader("Summary:,,");
        var bounces = Currencies.Select(id => Average(valid, result => result.Bounces.GetValueOrDefault(id))).ToArray();
        EmitRow(
            "", "Averages", Number(Average(valid, static result => result.Time)),
            Currencies.Select(id => Positive(Average(valid, result => result.Winnings.GetValueOrDefault(id)))),
            "", "", bounces.Select(Positive), Number(bounces.Sum()), zones.Select(static _ => ""));
        EmitRow(
            "", "Chances", "",
            Currencies.Select(id => Share(valid, result => result.Winnings.GetValueOrDefault(id) > 0)),
            Share(results, static result => result.Mulligan), Share(results, static result => result.Stuck),
            Currencies.Select(id => Share(valid, result => result.Bounces.GetValueOrDefault(id) > 0)), "",
            zones.Select(zone => Share(results, result => result.Zone?.Id == zone.Id)));
        text.AppendLine();
    }

    /// <summary>Each landing raises its zone's multiplier, so later balls bring more.</summary>
    private void EmitExpectedOutcomes()
    {
        EmitHeader("Expected Outcomes:,,");
        var landed = results.Where(static result => !result.Stuck).ToArray();
        var multipliers = zones.ToDictionary(static zone => zone.Id, static zone => (double)zone.StartMultiplier);
        var totals = new double[Currencies.Count];
        for (var ball = 1; ball <= numBalls; ball++)
        {
            var expected = Currencies.Select(id => Average(landed, result => Multiplier(result) * result.Winnings.GetValueOrDefault(id))).ToArray();
            totals = [.. totals.Zip(expected, static (total, more) => total + Math.Max(more, 0))];
            foreach (var zone in zones)
            {
                multipliers[zone.Id] += zone.Increment * results.Count(result => result.Zone?.Id == zone.Id) / (double)results.Count;
            }

            EmitRow(
                "", $"Ball {ball}", "", expected.Select(Positive), "", "", Currencies.Select(static _ => ""), "",
                zones.Select(zone => results.Any(result => result.Zone?.Id == zone.Id && !result.Mulligan) ? $"x{Number(multipliers[zone.Id])}" : ""));
        }

        EmitRow("", "Total", "", totals.Select(Positive));
        text.AppendLine();

        double Multiplier(Result result) => result.Zone is { } zone ? multipliers[zone.Id] : 1;
    }

    private void EmitDrops()
    {
        text.AppendLine("Individual ball drops:");
        EmitHeader("angle,seed,time");
        foreach (var result in results)
        {
            var bounces = Currencies.Select(id => result.Bounces.GetValueOrDefault(id)).ToArray();
            EmitRow(
                result.Angle, $"{result.Seed}", Number(result.Time),
                Currencies.Select(id => Count(result.Stuck ? 0 : result.Winnings.GetValueOrDefault(id))),
                Mark(result.Mulligan), Mark(result.Stuck), bounces.Select(Count), Number(bounces.Sum()),
                zones.Select(zone => Mark(result.Zone?.Id == zone.Id)));
        }
    }

    private void EmitRemaps(string header, int leastWinnings)
    {
        text.AppendLine().AppendLine().AppendLine(header).AppendLine("Angle,Seed,BetterAngle,BetterSeed");
        foreach (var remap in MinigamePachinkoSimulation.FindRemaps(results, leastWinnings))
        {
            EmitRow(remap.Angle!, $"{remap.Seed}", remap.BetterAngle!, $"{remap.BetterSeed}");
        }

        text.AppendLine().AppendLine().AppendLine($"Max {header} Frame Adjust {FindFrameAdjust(leastWinnings)}");
    }

    /// <summary>By how many angles a release is moved at most.</summary>
    private int FindFrameAdjust(int leastWinnings)
    {
        var (most, changes, last) = (0, 0, (Result?)null);
        foreach (var result in results)
        {
            var isBad = result.IsBad(leastWinnings);
            changes = !isBad ? 0 : last is not null && last.Angle != result.Angle ? changes + 1 : changes;
            most = Math.Max(most, changes);
            last = isBad ? result : null;
        }

        return most;
    }

    private void EmitHeader(string start) => EmitRow(
        start, Currencies, "mulligan", "stuck", Currencies.Select(static id => $"*{id}"), "*total",
        zones.Select(static zone => $"=\"'{zone.Id}' x{zone.StartMultiplier} +{zone.Increment}\""));

    private void EmitRow(params object[] cells) =>
        text.AppendLine(string.Join(',', cells.SelectMany(static cell => cell as IEnumerable<string> ?? [(string)cell])));

    private static double Average(IReadOnlyCollection<Result> drops, Func<Result, double> value) => drops.Count > 0 ? drops.Average(value) : 0;

    private static string Share(IReadOnlyCollection<Result> drops, Func<Result, bool> condition) =>
        drops.Count(condition) is var count and > 0 ? $"{Number(100.0 * count / drops.Count)}%" : "";

    private static string Number(double value) => value.ToString("0.00", CultureInfo.InvariantCulture);

    private static string Positive(double value) => value > 0 ? Number(value) : "";

    private static string Count(int value) => value >= 1 ? Number(value) : "";

    private static string Mark(bool value) => value ? "1" : "";
}
