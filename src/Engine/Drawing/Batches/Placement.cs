namespace Spirefold.Engine;

/// <summary>Where one material slot of a renderer lies among the batches.</summary>
internal struct Placement
{
    public Batch? Batch;
    public int Index;

    /// <summary>The row of its own values, or -1 while it uses its material's.</summary>
    public int ValueRow;
}
