using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Benchmarks.Device;

/// <summary>
/// A building is held, lifted and carried all over a village and over the largest city. Budgets: one frame from the end of the hold to the lifted
/// building, no frame over 16 ms of logic while it is carried, and no more memory a frame in the city than in the village.
/// </summary>
internal static class DragRun
{
    private const int Rounds = 3;
    private const int FramesARound = 400;
    private const float Away = 9;

    public static void Run()
    {
        foreach (var city in (string[])[PlayedCity.Minute10, PlayedCity.Week4])
        {
            var folder = Directory.CreateTempSubdirectory("spirefold-drag-");
            PlayedCity.PutInto(folder.FullName, city);
            using (var host = new HeadlessHost(DateTimeOffset.UtcNow, folder.FullName))
            {
                RealGame.Begin(() => host.Step());
                ModelRoot.Instance.FTUESystem!.Running = false;
                RealGame.CloseAll(() => host.StepSeconds(1));
                Carry(host, city);
            }

            folder.Delete(recursive: true);
        }
    }

    private static void Carry(HeadlessHost host, string city)
    {
        // Of the kind that the city has most of: it lights up all of them.
        var board = GameboardModel.Instance;
        var house = new TileCoordinates(board.Buildings.Where(i => !board.Get(i)!.IsUnderConstruction && board.Land.IsUnlocked(i)).GroupBy(i => board.Get(i)!.Id).MaxBy(static g => g.Count())!.First());
        var middle = new Vector3(house.x + 0.5f, 0, house.y + 0.5f);
        for (var round = 0; round < Rounds; round++)
        {
            ModelRoot.Instance.GameboardCameraSystem.SetCameraFocus(new Vector2(middle.X, middle.Z));
            host.StepSeconds(1);
            host.Player.Press(OnScreen(middle));
            var (toLift, lift) = (0, TimeSpan.Zero);
            while (MergeHandleViewModel.activeHandle is null && toLift < 60)
            {
                lift = Time(() => host.Step());
                toLift++;
            }

            var times = new List<TimeSpan>();
            var allocated = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < FramesARound; i++)
            {
                var angle = i * MathF.Tau / 100;
                var way = new Vector3(MathF.Sin(angle), 0, MathF.Sin(angle * 0.7f)) * Away * i / FramesARound;
                times.Add(Time(() => host.Player.Move(OnScreen(middle + way))));
            }

            allocated = (GC.GetAllocatedBytesForCurrentThread() - allocated) / FramesARound;
            host.Player.Move(OnScreen(middle));
            host.Player.Lift();
            host.StepSeconds(0.5);
            host.Player.Strike(Key.Escape);
            host.StepSeconds(2);
            times.Sort();
            Console.WriteLine(string.Create(
                CultureInfo.InvariantCulture,
                $"{city}, round {round + 1}: lifted after {toLift} frames, the last of {lift.TotalMilliseconds:0.0} ms; carried with {times[times.Count / 2].TotalMilliseconds:0.00} ms a frame, the longest {times[^1].TotalMilliseconds:0.0} ms, and {allocated} bytes a frame"));
        }
    }

    private static TimeSpan Time(Action frame)
    {
        var begun = Stopwatch.GetTimestamp();
        frame();
        return Stopwatch.GetElapsedTime(begun);
    }

    private static Vector2 OnScreen(Vector3 point)
    {
        var found = UIContext.Instance.CityCamera!.WorldToScreen(point);
        return new Vector2(found.X, found.Y);
    }
}
