namespace Spirefold.Engine;

/// <summary>Where and how a graphic stands in its canvas's drawing.</summary>
internal sealed class GraphicPlace
{
    /// <summary>The last listing that it was in.</summary>
    public int Listing { get; set; }

    /// <summary>Its first vertex in the canvas's buffer.</summary>
    public int Start { get; set; } = -1;

    public int Count { get; set; }

    /// <summary>Of all groups around it.</summary>
    public float Alpha { get; set; } = 1;

    public ClipArea? Clip { get; set; }

    /// <summary>Number of the clip in its batch; 0 for none.</summary>
    public byte ClipNumber { get; set; }

    public bool TakesInput { get; set; }

    /// <summary>Waits for its vertices to be written.</summary>
    public bool IsStale { get; set; }
}
