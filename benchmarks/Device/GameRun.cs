using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Spirefold.Engine;
using TransactionSystem;

namespace Spirefold.Benchmarks.Device;

/// <summary>
/// The whole game in its largest city, held against its budgets: playable after 3 s, 25 pictures a second with a moving camera and 250 draw
/// calls, 4 ms of logic a frame and no memory when still, 3 ms a commit, 700 MB, and no growth in a day of play.
/// </summary>
internal static class GameRun
{
    private const int MovingFrames = 400;
    private const int MinuteFrames = 3_600;
    private const double LongFrame = 0.25;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("spirefold-budgets-");
        PlayedCity.PutInto(folder.FullName, PlayedCity.Week4);
        DataFolder.Use(folder.FullName);
        using (var host = new WindowHost("Budgets", 1280, 720))
        {
            GameStart.Begin();
            while (GameComponent.InstanceOrNull?.DLCStartupComplete.Value != true)
            {
                host.Run(1);
            }

            Report($"Playable after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms");
            Draw(host);
        }

        // What lies beside a saved game belongs to it.
        folder.Delete(recursive: true);
        PlayedCity.PutInto(folder.FullName, PlayedCity.Week4);
        using (var host = new HeadlessHost(DateTimeOffset.UtcNow, folder.FullName))
        {
            GameStart.Begin();
            host.StepUntil(static () => GameComponent.InstanceOrNull?.DLCStartupComplete.Value == true, int.MaxValue);
            Greet(() => host.StepSeconds(1));
            Think(host);
            Commit(host);
            LiveADay(host);
        }

        folder.Delete(recursive: true);
    }

    private static void Draw(WindowHost host)
    {
        Greet(() => host.Run(30));
        var camera = ModelRoot.Instance.GameboardCameraSystem;
        foreach (var zoom in (float[])[0.3f, 0.7f])
        {
            camera.Zoom.Value = zoom;
            host.Run(60);
            var watch = Stopwatch.StartNew();
            var (longest, calls) = (TimeSpan.Zero, 0);
            for (var i = 0; i < MovingFrames; i++)
            {
                camera.SetCameraFocus(new Vector2(4 * MathF.Sin(i * 0.05f), 4 * MathF.Cos(i * 0.05f)));
                var begun = watch.Elapsed;
                host.Run(1);
                longest = TimeSpan.FromTicks(Math.Max(longest.Ticks, (watch.Elapsed - begun).Ticks));
                calls = Math.Max(calls, DrawStatistics.Calls);
            }

            Report($"Zoom {zoom}, moving: {MovingFrames / watch.Elapsed.TotalSeconds:0.0} frames a second, the longest {longest.TotalMilliseconds:0} ms, {calls} draw calls, tier {ModelRoot.Instance.PerformanceSystem.GetCurrentPerfTierIndex()}");
        }

        Report($"{Process.GetCurrentProcess().WorkingSet64 >> 20} MB");
    }

    private static void Think(HeadlessHost host)
    {
        host.Step(MinuteFrames);
        var (watch, longest, still) = (Stopwatch.StartNew(), TimeSpan.Zero, 0);
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < MinuteFrames; i++)
        {
            var (begun, memory) = (watch.Elapsed, GC.GetAllocatedBytesForCurrentThread());
            host.Step();
            longest = TimeSpan.FromTicks(Math.Max(longest.Ticks, (watch.Elapsed - begun).Ticks));
            still += GC.GetAllocatedBytesForCurrentThread() == memory ? 1 : 0;
        }

        Report($"Logic: {watch.Elapsed.TotalMilliseconds / MinuteFrames:0.00} ms a frame, the longest {longest.TotalMilliseconds:0.0} ms; {(GC.GetAllocatedBytesForCurrentThread() - allocated) / MinuteFrames} bytes a frame, none in {100 * still / MinuteFrames} % of them");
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

        Report($"A commit: {times.Order().ElementAt(times.Count / 2):0.0} ms, the longest {times.Max():0.0} ms");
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

        Report($"Memory that the game itself holds, in MB, after each hour of a day: {string.Join(' ', sizes)}");
    }

    // What the player earned meanwhile.
    private static void Greet(Action wait)
    {
        wait();
        while (ToDoList.Controller is ModalController screen)
        {
            screen.Close();
            wait();
        }
    }

    private static void Report(FormattableString text) => Console.WriteLine(text.ToString(CultureInfo.InvariantCulture));
}
