using System.Diagnostics;

namespace Spirefold.Engine;

/// <summary>
/// What a <see cref="Camera"/> does while a loading screen covers it: in each frame it draws a little of what it has never drawn, and nothing else.
/// So meshes and looks reach the graphics card a few at a time, and the screen moves on.
/// </summary>
/// <param name="isForShaders">True once the meshes are known: draws one of them with each shader, after a switch that changes all shaders.</param>
public sealed class Rehearsal(bool isForShaders = false)
{
    // What is left of a frame is for the loading screen.
    private const double MostMilliseconds = 8;

    private readonly HashSet<object> known = [];
    private long begun;
    private bool hasDrawn;
    private bool isCut;
    private bool isComplete;

    internal bool IsForShaders => isForShaders;

    /// <summary>Nothing is left that would be new. Without a window there never was.</summary>
    public bool IsComplete => isComplete || !Gpu.IsReady;

    /// <summary>All is known: this frame draws all shadows, and the next the whole picture.</summary>
    internal bool IsForShadows { get; private set; }

    internal void BeginFrame() => (begun, hasDrawn, isCut) = (Stopwatch.GetTimestamp(), false, false);

    internal void EndFrame() => (isComplete, IsForShadows) = (isComplete || IsForShadows || (isForShaders && !isCut), !isCut && !IsForShadows && !isForShaders);

    /// <summary>Something took so long that the rest waits for the next frame.</summary>
    internal void Cut() => (isCut, hasDrawn) = (true, true);

    /// <summary>False for what is known, and for what must wait for a later frame.</summary>
    internal bool Takes(in DrawCall call, bool isShadow)
    {
        if (IsForShadows)
        {
            return isShadow;
        }

        var key = call.Batch.Key;
        object look = isForShaders ? call.Batch.Program : (key.Mesh, isShadow ? null : key.Material, key.IsMirrored, key.IsJointed);
        if (known.Contains(look))
        {
            return false;
        }

        // At least one a frame, however slow the machine is.
        if (hasDrawn && Stopwatch.GetElapsedTime(begun).TotalMilliseconds > MostMilliseconds)
        {
            isCut = true;
            return false;
        }

        known.Add(look);
        return hasDrawn = true;
    }

    /// <summary>One instance is enough to know a mesh.</summary>
    internal DrawCall Shorten(in DrawCall call) => IsForShadows ? call : call with { Count = 1 };
}
