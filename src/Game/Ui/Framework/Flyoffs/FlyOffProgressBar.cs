using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A bar over a building that fills from its old value to its new one.</summary>
public sealed class FlyOffProgressBar : ViewModelBase
{
    private float alpha = 1;
    private float ratio;
    private int currentValue;

    /// <summary>Over 0..1 of the duration.</summary>
    [Authored] public Curve AlphaCurve { get; set; } = Curve.Constant(1);

    [Authored] public float BarAnimDurationSeconds { get; set; } = 1;

    [Authored] public float DurationSeconds { get; set; } = 1;

    /// <summary>Keeps it over its place while the camera moves.</summary>
    public ViewportFollower? Follower { get; set; }

    public float Alpha
    {
        get => alpha;
        private set => SetProperty(ref alpha, value);
    }

    public string LocKey { get; private set; } = "";

    public int CurrentValue
    {
        get => currentValue;
        private set => SetProperty(ref currentValue, value);
    }

    public int MaxValue { get; private set; }

    public float Ratio
    {
        get => ratio;
        private set => SetProperty(ref ratio, value);
    }

    public int BuildingLevel { get; private set; }

    public string SpriteName { get; private set; } = "";

    /// <summary>The sprite, for a text.</summary>
    public string SpriteTag => $"<sprite name=\"{SpriteName}\">";

    public void Initialize(string locKey, int current, int max, int delta, int buildingLevel, string spriteName)
    {
        Initialize(null, null);
        (LocKey, MaxValue, BuildingLevel, SpriteName) = (locKey, max, buildingLevel, spriteName);
        Show(current);
        NotifyAllPropertiesChanged();
        StartRoutine(Run(current, delta));
    }

    // The number counts in whole steps while the bar grows smoothly.
    private void Show(float value)
    {
        CurrentValue = (int)value;
        Ratio = value / Math.Max(1, MaxValue);
    }

    private IEnumerator Run(int from, int delta)
    {
        yield return null;
        for (var time = 0f; time < MathF.Max(DurationSeconds, BarAnimDurationSeconds); time += Clock.Delta)
        {
            Follower?.UpdatePosition();
            Alpha = AlphaCurve.Evaluate(time / DurationSeconds);
            Show(from + (delta * Math.Clamp(time / BarAnimDurationSeconds, 0, 1)));
            yield return null;
        }

        Show(from + delta);
        Alpha = AlphaCurve.Evaluate(1);
        yield return null;
        SceneObject.Destroy();
        Follower?.SceneObject.Destroy();
    }
}
