using Spirefold.Engine;

namespace Spirefold;

/// <summary>Keeps what it holds further from an edge while the window is higher than wide: there is no room side by side then.</summary>
public sealed class UprightInset : Component
{
    [Authored] public float Top { get; set; }

    [Authored] public float Bottom { get; set; }

    protected override void OnEnable()
    {
        Screen.Resized += Fit;
        Fit();
    }

    protected override void OnDisable() => Screen.Resized -= Fit;

    private void Fit() => this.Over(Screen.IsPortrait ? new Edges(0, 0, Top, Bottom) : default);
}
