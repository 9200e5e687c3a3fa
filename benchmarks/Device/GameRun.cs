using System.Diagnostics;
using Spirefold.Engine;
using TransactionSystem;

namespace Spirefold.Benchmarks.Device;

/// <summary>
/// The whole game in its largest city, held against its budgets: playable after 3 s, 25 pictures a second with a moving camera and 250 draw
/// calls, 4 ms of logic a frame and no memory when still, 3 ms a commit, 700 MB, and no growth in a day of play.
/// </summary>
internal static class GameRun
{
    private const int MinuteFrames = 3_600;
    private const double LongFrame = 0.25;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("spirefold-budgets-");
        PlayedCity.PutInto(folder.FullName, PlayedCity.Week4);
        DataFolder.Use(folder.FullName);
        using (var host = new WindowHost("Budgets", 1280, 720))
        {
            RealGame.Begin(() => host.Run(1));
            RealGame.Report($"Playable after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms");
            RealGame.CloseAll(() => host.Run(30));
            RealGame.MoveCamera(host, 0.3f, 0.7f);
            RealGame.Report($"{Process.GetCurrentProcess().WorkingSet64 >> 20} MB");
        }

        // What lies beside a saved game belongs to it.
        folder.Delete(recursive: true);
        PlayedCity.PutInto(folder.FullName, PlayedCity.Week4);
        using (var host = new HeadlessHost(DateTimeOffset.UtcNow, folder.FullName))
        {
            RealGame.Begin(() => host.Step());
            RealGame.CloseAll(() => host.StepSeconds(1));
            Think(host);
            Commit(host);
            LiveADay(host);
        }

        folder.Delete(recursive: true);
    }

    private static void Think(HeadlessHost host)
    {
        var times = RealGame.Time(MinuteFrames, () => host.Step());
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        host.Step(MinuteFrames);
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        RealGame.Report($"Logic: {times.Average():0.00} ms a frame, the longest {times[0]:0.0} ms; {allocated / MinuteFrames} bytes a frame");
    }

    private static void Commit(HeadlessHost host)
    {
        var game = ModelRoot.Instance;
        List<double> times = [];
        for (var i = 0; i < 100; i++)
        {
            var begun = Stopwatch.GetTimestamp();
            var commit = game.TransactionProcessor.CommitAsync(new ChangePlayerName($"Player {i}", "en"));
            times.Add(Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
            host.Run(() => commit);
        }

        RealGame.Report($"A commit: {times.Order().ElementAt(times.Count / 2):0.0} ms, the longest {times.Max():0.0} ms");
    }

    private static void LiveADay(HeadlessHost host)
    {
        host.FrameSeconds = LongFrame;
        var sizes = new List<long>();
        for (var hour = 0; hour < 24; hour++)
        {
            host.StepSeconds(3_600);
            sizes.Add(GC.GetTotalMemory(forceFullCollection: true) >> 20);
        }

        RealGame.Report($"Memory that the game itself holds, in MB, after each hour of a day: {string.Join(' ', sizes)}");
    }
}
