namespace Spirefold.Engine;

/// <summary>What the layout remembers of a rectangle between its steps.</summary>
internal sealed class LayoutNotes
{
    public bool IsWaiting { get; set; }

    /// <summary>The run that arranged it last.</summary>
    public int ArrangedRun { get; set; }

    public (int Run, LayoutLength Length) Horizontal { get; set; }

    public (int Run, LayoutLength Length) Vertical { get; set; }
}
