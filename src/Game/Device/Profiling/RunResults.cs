using System.Globalization;

namespace Quarn.ProfilingBenchmark.Runtime;

/// <summary>What a span of frames took: in all, in the game's own loop, and in preparing what is drawn.</summary>
public sealed record RunResults(RunResults.Set Total, RunResults.Set PlayerLoop, RunResults.Set CpuRendering)
{
    public override string ToString() => $"Total Frames: {Total}\nPlayerLoop:   {PlayerLoop}\nCpuRendering: {CpuRendering}";

    /// <param name="Count">Frames, or calls within them.</param>
    /// <param name="Duration">Of all of them.</param>
    /// <param name="Frames">Null for the set that counts frames itself.</param>
    public sealed record Set(long Count, TimeSpan Duration, long? Frames = null)
    {
        public TimeSpan DurationAverage => Count == 0 ? TimeSpan.Zero : new TimeSpan(Duration.Ticks / Count);

        public override string ToString() => Frames is { } frames
            ? string.Create(CultureInfo.InvariantCulture, $"{(double)Count / frames:F2} avg count/frame  / {Duration.TotalMilliseconds / frames:F2} avg ms/frame")
            : string.Create(
                CultureInfo.InvariantCulture,
                $"{Count} frames / {Duration.TotalSeconds:F2} sec = {DurationAverage.TotalMilliseconds:F2} avg frame time ~ {Count / Duration.TotalSeconds:F2} avg frames/sec");
    }
}
