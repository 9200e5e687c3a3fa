using Spirefold.Engine;

namespace Spirefold;

/// <summary>Marks sections of the frame for a profiler, and tells what things weigh in memory.</summary>
public interface ISamplingProfiler
{
    bool Enabled { get; set; }

    void BeginSample(string name);

    void EndSample();

    /// <summary>Bytes that the engine holds for an object besides its C# fields.</summary>
    long GetRuntimeMemorySizeLong(EngineObject o);

    long GetTotalAllocatedMemoryLong();
}
