using Spirefold.Engine;

namespace Spirefold;

/// <summary>The engine keeps no samples, but knows the sizes of its assets.</summary>
public sealed class EngineProfiler : ISamplingProfiler
{
    private const int BytesPerPixel = 4;
    private const int BytesPerVertex = 32;
    private const int BytesPerIndex = 2;

    public bool Enabled { get; set; }

    public void BeginSample(string name) { }

    public void EndSample() { }

    public long GetRuntimeMemorySizeLong(EngineObject o) => o switch
    {
        Texture texture => (long)texture.Width * texture.Height * BytesPerPixel,
        Mesh mesh => ((long)mesh.Vertices.Length * BytesPerVertex) + ((long)mesh.Triangles.Length * BytesPerIndex),
        _ => 0,
    };

    public long GetTotalAllocatedMemoryLong() => GC.GetTotalMemory(false);
}
