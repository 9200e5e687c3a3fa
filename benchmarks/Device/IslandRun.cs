using System.Diagnostics;
using System.Numerics;
using Spirefold.Benchmarks.City;
using Spirefold.Engine;

namespace Spirefold.Benchmarks.Device;

/// <summary>
/// A whole island of buildings in the window: 25 pictures a second with a moving camera and 250 draw calls, its first view in slices, and
/// no frame over 100 ms when a mode of building begins.
/// </summary>
internal static class IslandRun
{
    private const int MovingFrames = 150;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("spirefold-island-");
        BuiltIsland.PutInto(folder.FullName);
        DataFolder.Use(folder.FullName);
        using (var host = new WindowHost("Island", 1280, 720))
        {
            GameStart.Begin();
            while (GameComponent.InstanceOrNull?.DLCStartupComplete.Value != true)
            {
                host.Run(1);
            }

            Console.WriteLine($"First view: the longest frames {Longest(host, 120)} ms");
            while (ToDoList.Controller is ModalController screen)
            {
                screen.Close();
                host.Run(30);
            }

            Move(host);
            foreach (var mode in (BuildModeModel.BuildModeType[])[BuildModeModel.BuildModeType.ROAD, BuildModeModel.BuildModeType.MERGE])
            {
                BuildModeModel.Instance.BuildMode.Value = mode;
                Console.WriteLine($"{mode}: the longest frames {Longest(host, 30)} ms");
                BuildModeModel.Instance.BuildMode.Value = BuildModeModel.BuildModeType.NONE;
                host.Run(30);
            }
        }

        folder.Delete(recursive: true);
    }

    private static void Move(WindowHost host)
    {
        var (camera, system) = (ModelRoot.Instance.GameboardCameraSystem, ModelRoot.Instance.PerformanceSystem);
        foreach (var zoom in (float[])[0.1f, 0.3f, 0.7f])
        {
            camera.Zoom.Value = zoom;
            host.Run(30);
            var (begun, calls) = (Stopwatch.GetTimestamp(), 0);
            for (var i = 0; i < MovingFrames; i++)
            {
                camera.SetCameraFocus(new Vector2(4 * MathF.Sin(i * 0.05f), 4 * MathF.Cos(i * 0.05f)));
                host.Run(1);
                calls = Math.Max(calls, DrawStatistics.Calls);
            }

            Console.WriteLine(
                $"Zoom {zoom}, moving: {MovingFrames / Stopwatch.GetElapsedTime(begun).TotalSeconds:0.0} frames a second, "
                + $"{calls} draw calls at most, {DrawStatistics.Triangles} triangles, tier {system.GetCurrentPerfTierIndex()}, scale {Screen.ViewScale:0.00}");
        }
    }

    private static string Longest(WindowHost host, int frames)
    {
        var times = new List<double>();
        for (var i = 0; i < frames; i++)
        {
            var begun = Stopwatch.GetTimestamp();
            host.Run(1);
            times.Add(Stopwatch.GetElapsedTime(begun).TotalMilliseconds);
        }

        return string.Join(", ", times.OrderDescending().Take(3).Select(static t => $"{t:0}"));
    }
}
