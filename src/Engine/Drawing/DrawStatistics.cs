namespace Spirefold.Engine;

/// <summary>What the last frame drew.</summary>
public static class DrawStatistics
{
    public static int Calls { get; private set; }

    public static int Instances { get; private set; }

    public static int Triangles { get; private set; }

    internal static void Clear() => (Calls, Instances, Triangles) = (0, 0, 0);

    /// <summary>A run of a canvas's triangles.</summary>
    internal static void NoteRun(int corners)
    {
        Calls++;
        Triangles += corners / 3;
    }

    internal static void Note(in DrawCall call)
    {
        Calls++;
        Instances += call.Count;
        Triangles += call.Count * call.IndexCount / 3;
    }
}
