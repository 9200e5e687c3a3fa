using System.Diagnostics;

namespace Spirefold.Engine;

/// <summary>What the last frame drew.</summary>
public static class DrawStatistics
{
    public static int Calls { get; private set; }

    public static int Instances { get; private set; }

    public static int Triangles { get; private set; }

    /// <summary>What it took to follow the changes of the scene and to choose what each camera sees.</summary>
    public static TimeSpan Preparation { get; private set; }

    internal static void Clear() => (Calls, Instances, Triangles, Preparation) = (0, 0, 0, TimeSpan.Zero);

    internal static void NotePreparation(long begun) => Preparation += Stopwatch.GetElapsedTime(begun);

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
        Triangles += call.Triangles;
    }
}
