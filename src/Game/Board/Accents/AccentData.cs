using Spirefold.Engine;

namespace Spirefold;

/// <summary>How a piece of a building comes into view, or goes.</summary>
public sealed class AccentData : DataAsset
{
    /// <summary>Shown where the piece is, when it begins.</summary>
    [Authored]
    public SceneObject? VFXPrefab { get; set; }

    [Authored]
    public AccentAnimCurve[] AnimationCurves { get; set; } = [];

    /// <summary>Of its longest curve.</summary>
    public float Duration() => AnimationCurves.Select(static c => c.Duration).DefaultIfEmpty().Max();
}
