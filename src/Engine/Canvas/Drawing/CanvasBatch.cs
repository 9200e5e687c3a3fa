namespace Spirefold.Engine;

/// <summary>What is drawn in one go: a run of vertices, or a 3D model that stands between them.</summary>
internal struct CanvasBatch
{
    /// <summary>More don't fit into the shader.</summary>
    public const int MaxClips = 32;

    public int Start;
    public int Count;
    public int Layer;
    public Texture? Texture;

    /// <summary>All of it is of one colour, and nothing cuts it.</summary>
    public bool IsFlat;
    public Material? Material;

    /// <summary>Number of the first clip area that its vertices name.</summary>
    public int FirstClip;

    public Renderer? Model;

    /// <summary>Of the model; graphics have theirs in their colours.</summary>
    public float Alpha;
}
