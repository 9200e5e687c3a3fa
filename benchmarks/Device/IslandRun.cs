using Spirefold.Benchmarks.City;
using Spirefold.Engine;

namespace Spirefold.Benchmarks.Device;

/// <summary>
/// A whole island of buildings in the window: 25 pictures a second with a moving camera and 250 draw calls, its first view in slices, and
/// no frame over 100 ms when a mode of building begins.
/// </summary>
internal static class IslandRun
{
    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("spirefold-island-");
        BuiltIsland.PutInto(folder.FullName);
        DataFolder.Use(folder.FullName);
        using (var host = new WindowHost("Island", 1280, 720))
        {
            RealGame.Begin(() => host.Run(1));
            Console.WriteLine($"First view: the longest frames {Longest(host, 120)} ms");
            RealGame.CloseAll(() => host.Run(30));
            RealGame.MoveCamera(host, 0.1f, 0.3f, 0.7f);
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

    private static string Longest(WindowHost host, int frames) => string.Join(", ", RealGame.Time(frames, () => host.Run(1)).Take(3).Select(static t => $"{t:0}"));
}
