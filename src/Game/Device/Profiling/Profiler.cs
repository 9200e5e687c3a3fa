using Spirefold;
using Spirefold.Engine;

namespace Profiling;

/// <summary>The profiler that the whole game marks its sections with.</summary>
public static class Profiler
{
    public static ISamplingProfiler Implementation { get; set; } = new EngineProfiler();

    public static bool Enabled
    {
        get => Implementation.Enabled;
        set => Implementation.Enabled = value;
    }

    public static void BeginSample(string name) => Implementation.BeginSample(name);

    public static void EndSample() => Implementation.EndSample();

    public static long GetRuntimeMemorySizeLong(EngineObject o) => Implementation.GetRuntimeMemorySizeLong(o);

    public static long GetTotalAllocatedMemoryLong() => Implementation.GetTotalAllocatedMemoryLong();
}
