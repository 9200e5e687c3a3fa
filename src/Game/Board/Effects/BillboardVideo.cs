using Spirefold.Engine;

namespace Spirefold;

/// <summary>A film on a billboard. Desktops have no player for it here, so the board keeps its picture, and whoever waits for the end hears at once.</summary>
public sealed class BillboardVideo : Component
{
    /// <summary>True when the film has run to its end or can't be shown, false when it was stopped.</summary>
    public event Action<bool>? FinishedPlaying;

    /// <summary>The film, among the videos of the content.</summary>
    [Authored]
    public string VideoPath { get; set; } = "";

    public void Stop() => FinishedPlaying?.Invoke(false);

    protected override void OnEnable() => FinishedPlaying?.Invoke(true);
}
