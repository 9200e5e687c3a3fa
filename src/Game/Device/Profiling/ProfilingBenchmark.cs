using Spirefold.Engine;

namespace Quarn.ProfilingBenchmark.Runtime;

/// <summary>Measures a span of frames. The engine has no samplers, so that only frames, and what prepares their drawing, have times.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class ProfilingBenchmark : Component
{
    private readonly TaskCompletionSource<RunResults> results = new();
    private TimeSpan loop;
    private TimeSpan drawing;
    private long draws;
    private double seconds;
    private long frames;

    public RunSettings Settings { get; set; } = new();

    public Task<RunResults> Results => results.Task;

    /// <summary>Cancelled when the benchmark's object is destroyed before the end.</summary>
    public static Task<RunResults> Run(RunSettings settings)
    {
        var benchmark = new SceneObject(nameof(ProfilingBenchmark)).Add<ProfilingBenchmark>();
        benchmark.Settings = settings;
        return benchmark.Results;
    }

    protected override void OnUpdate()
    {
        seconds += Clock.UnscaledDelta;
        loop += Host.Current!.FrameWork;
        drawing += DrawStatistics.Preparation;
        draws += DrawStatistics.Calls;
        frames++;
        if (seconds <= Settings.Duration.TotalSeconds && frames < Math.Ceiling(Settings.Duration.TotalSeconds * Screen.TargetFrameRate))
        {
            return;
        }

        results.TrySetResult(new RunResults(
            new(frames, Round(TimeSpan.FromSeconds(seconds))), new(frames, Round(loop), frames), new(draws, Round(drawing), frames)));
        SceneObject.Destroy();
    }

    protected override void OnDestroy() => results.TrySetCanceled();

    private static TimeSpan Round(TimeSpan time) => TimeSpan.FromMilliseconds((long)Math.Round(time.TotalMilliseconds, MidpointRounding.AwayFromZero));
}

public sealed record RunSettings
{
    public TimeSpan Duration { get; init; } = TimeSpan.FromSeconds(10);
}
