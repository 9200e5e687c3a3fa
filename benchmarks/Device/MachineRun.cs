using Spirefold.Engine;

namespace Spirefold.Benchmarks.Device;

/// <summary>The real game in a window: the frame rate with the best picture, the tier that this machine gets, and the rate with that.</summary>
internal static class MachineRun
{
    private const double MeasuredSeconds = 10;

    // By then a machine without a graphics card has come down all the way.
    private const double AdjustedSeconds = 40;

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory();
        DataFolder.Use(folder.FullName);
        using (var host = new WindowHost("Machine"))
        {
            RealGame.Begin(() => host.Run(1));
            var system = ModelRoot.Instance.PerformanceSystem;
            Console.WriteLine($"{GraphicsCard.Current.Name}, begins in tier {system.GetCurrentPerfTierIndex()}");

            // A developer's choice keeps the tier as it is.
            system.DebugDplOverride = KvPerformanceManager.DevicePerformanceLevel.DPL_High;
            var begun = system.GetCurrentPerfTierIndex();
            system.AdjustPerfTier(-begun);
            Play(host, MeasuredSeconds);
            Report("Best picture", Play(host, MeasuredSeconds), system);

            system.DebugDplOverride = KvPerformanceManager.DevicePerformanceLevel.DPL_UnAssigned;
            system.AdjustPerfTier(begun);
            Play(host, AdjustedSeconds);
            Report("Adjusted", Play(host, MeasuredSeconds), system);
        }

        folder.Delete(recursive: true);
    }

    /// <summary>Frames a second.</summary>
    private static double Play(WindowHost host, double seconds)
    {
        var (frame, begun) = (Clock.Frame, Clock.Real);
        while (Clock.Real < begun + seconds)
        {
            host.Run(1);
        }

        return (Clock.Frame - frame) / (Clock.Real - begun);
    }

    private static void Report(string picture, double rate, PerformanceSystem system) => Console.WriteLine(
        $"{picture}: {rate:0.0} frames a second, tier {system.GetCurrentPerfTierIndex()}, scale {Screen.ViewScale:0.00}, {DrawStatistics.Triangles} triangles");
}
