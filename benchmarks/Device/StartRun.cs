/*
 * Starts the game in a window and prints when each stage was reached, counted from the start of
 * the process, so the runtime's own start is included. PlayUntilCity then runs frame by frame and
 * notes the slow ones together with the loading steps that were open. The loading segments, the
 * compiled methods and the slow frames are printed once the city is playable, so that writing them
 * doesn't slow what is measured.
 */
using System.Diagnostics;
using System.Globalization;
using System.Runtime;
using Spirefold.Engine;

namespace Spirefold.Benchmarks.Device;

/// <summary>From the start of the program to the playable city: how long each step takes, and each frame that the loading bar stands still.</summary>
internal static class StartRun
{
    /// <summary>
    /// In seconds: about one frame at 60 a second.
    /// </summary>
    private const double LateFrame = 0.016;

    /// <param name="folder">A played game's data; by default a new player begins.</param>
    public static void Run(string? folder)
    {
        // Made only when no folder is given, and only this one is deleted at the end. A folder
        // that the caller names stays.
        var temporary = folder is null ? Directory.CreateTempSubdirectory() : null;
        DataFolder.Use(folder ?? temporary!.FullName);
        using (var host = new WindowHost("Start"))
        {
            Report("Window", SinceProcessStart());
            GameStart.Begin();
            host.Run(1);
            Report("First picture", SinceProcessStart());
            var late = PlayUntilCity(host);
            Report("Playable city", SinceProcessStart());
            foreach (var (name, segment) in GameComponent.Instance.LoadReport.GetLoadingSegments())
            {
                // Start and duration are turned from seconds into milliseconds, so 0.25 prints as
                // 250.
                Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{segment.StartTime * 1000,8:0} {segment.Duration * 1000,6:0} ms  {name}"));
            }

            Console.WriteLine(string.Create(
                CultureInfo.InvariantCulture,
                $"{JitInfo.GetCompiledMethodCount()} methods were compiled meanwhile, in {JitInfo.GetCompilationTime().TotalMilliseconds:0} ms, {JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds:0} of them on the main thread"));
            late.ForEach(Console.WriteLine);
        }

        // Stands after the using block, so the host is disposed before its data folder goes.
        temporary?.Delete(recursive: true);
    }

    private static List<string> PlayUntilCity(WindowHost host)
    {
        var late = new List<string>();
        while (GameComponent.InstanceOrNull?.DLCStartupComplete.Value != true)
        {
            var watch = Stopwatch.StartNew();
            // Read before the frame, because a step may end during it. The message then shows what
            // was open on both sides, such as a step that began within the slow frame.
            var running = RunningSteps();
            host.Run(1);
            if (watch.Elapsed.TotalSeconds > LateFrame)
            {
                late.Add(string.Create(
                    CultureInfo.InvariantCulture,
                    $"A frame of {watch.Elapsed.TotalMilliseconds:0} ms, {DrawStatistics.Preparation.TotalMilliseconds:0} of them to prepare drawing, from {running} to {RunningSteps()}"));
            }
        }

        return late;
    }

    /// <summary>
    /// Names the steps that have begun but not ended, or gives an empty text while there is no game
    /// component.
    /// </summary>
    private static string RunningSteps() => string.Join(
        ", ", (GameComponent.InstanceOrNull?.LoadReport.GetLoadingSegments().Values ?? []).Where(static s => !s.HasEnded).Select(static s => s.Name));

    /// <summary>
    /// Both times are local wall-clock times, so a clock change during the start would shift the
    /// result.
    /// </summary>
    private static TimeSpan SinceProcessStart() => DateTime.Now - Process.GetCurrentProcess().StartTime;

    private static void Report(string what, TimeSpan time) => Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{what} after {time.TotalMilliseconds:0} ms"));
}
