using System.Diagnostics;
using Spirefold.Engine;

namespace Spirefold.Tests;

internal static class RealTimeFrames
{
    /// <summary>Steps frames that take as long on the engine's clocks as in reality, for tests with a real network.</summary>
    public static void StepInRealTime(this HeadlessHost host, Func<bool> until, double limitSeconds = 20)
    {
        var watch = Stopwatch.StartNew();
        for (var last = TimeSpan.Zero; !until(); last = watch.Elapsed)
        {
            Assert.True(watch.Elapsed.TotalSeconds < limitSeconds, "still waiting");
            Thread.Sleep(0);
            host.FrameSeconds = (watch.Elapsed - last).TotalSeconds;
            host.Step();
        }
    }
}
