/*
 * Steps that the runs of the whole game share: start it, clear the screens that greet the player,
 * then time frames or a moving camera. Callers pass in how a frame passes, so Begin and CloseAll
 * work with a window as well as a headless host. Begin has to come first, since the camera run
 * reads systems that exist only in a started game.
 */
using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Benchmarks.Device;

/// <summary>What runs of the whole game have in common.</summary>
internal static class RealGame
{
    private const int MovingFrames = 300;

    /// <param name="step">Lets a frame pass.</param>
    public static void Begin(Action step)
    {
        GameStart.Begin();
        // A game component that doesn't exist yet counts as not complete, since null isn't true.
        // Only the step can end this loop, so it must move the game on.
        while (GameComponent.InstanceOrNull?.DLCStartupComplete.Value != true)
        {
            step();
        }
    }

    /// <summary>Closes what greets the player.</summary>
    public static void CloseAll(Action wait)
    {
        wait();
        // Closing one screen may bring up the next, so the controller is read anew after each
        // wait. The loop ends at the first that isn't modal, or at none.
        while ((ToDoList.OuterController ?? ToDoList.Controller) is ModalController screen)
        {
            screen.Close();
            wait();
        }
    }

    /// <summary>Looks at the city from a few heights with a moving camera, and reports each.</summary>
    public static void MoveCamera(WindowHost host, params ReadOnlySpan<float> zooms)
    {
        var (camera, system) = (ModelRoot.Instance.GameboardCameraSystem, ModelRoot.Instance.PerformanceSystem);
        foreach (var zoom in zooms)
        {
            camera.Zoom.Value = zoom;
            // These frames let the view settle at the new height and aren't timed.
            host.Run(60);
            var (calls, turn) = (0, 0);
            var times = Time(MovingFrames, () =>
            {
                // Both coordinates use the same turn, which goes up only after the second is read.
                // The focus runs on a circle of radius 4, about 2.4 times round in 300 frames of
                // 0.05 radians.
                camera.SetCameraFocus(new Vector2(4 * MathF.Sin(turn * 0.05f), 4 * MathF.Cos(turn++ * 0.05f)));
                host.Run(1);
                calls = Math.Max(calls, DrawStatistics.Calls);
            });
            // An average of 20 ms gives 50 frames a second. The calls are the highest of all
            // frames, but triangles, tier and scale are those of the last.
            Report($"Zoom {zoom}, moving: {1000 / times.Average():0.0} frames a second, the longest {times[0]:0} ms, {calls} draw calls at most, {DrawStatistics.Triangles} triangles, tier {system.GetCurrentPerfTierIndex()}, scale {Screen.ViewScale:0.00}");
        }
    }

    /// <summary>Milliseconds of each frame, the longest first.</summary>
    public static List<double> Time(int frames, Action step)
    {
        var times = new List<double>(frames);
        for (var i = 0; i < frames; i++)
        {
            var begun = Stopwatch.GetTimestamp();
            step();
            times.Add(Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
        }

        // Callers rely on this order: they take the first entry as the longest frame.
        times.Sort(static (a, b) => b.CompareTo(a));
        return times;
    }

    /// <summary>
    /// Taking a FormattableString leaves the formatting to this method, so numbers have a decimal
    /// point on every machine.
    /// </summary>
    public static void Report(FormattableString text) => Console.WriteLine(text.ToString(CultureInfo.InvariantCulture));
}
