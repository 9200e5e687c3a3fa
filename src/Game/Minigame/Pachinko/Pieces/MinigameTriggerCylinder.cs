using Spirefold.Engine;

namespace Spirefold;

/// <summary>Where a ball lands. It multiplies what the ball has won, and the next one there more.</summary>
public sealed class MinigameTriggerCylinder : ViewModelBase
{
    public enum State
    {
        ON,
        OFF,
    }

    [Authored] public BoardZone Shape { get; set; }

    /// <summary>The words that say the multiplier.</summary>
    [Authored] public CanvasRect? Label { get; set; }

    [Authored] public ParticleSystem? TriggerPfx { get; set; }

    public State GetState { get; private set; } = State.OFF;

    public int GetMultiplier { get; private set; }

    /// <param name="results">How many balls have landed there.</param>
    public void Initialize(int results)
    {
        Initialize(null, null);
        SetResult(false);
        SetMultiplier(Shape.StartMultiplier + (results * Shape.Increment));
        if (TriggerPfx != null)
        {
            TriggerPfx.SceneObject.Active = false;
        }
    }

    public void SetResult(bool isOn)
    {
        GetState = isOn ? State.ON : State.OFF;
        NotifyPropertyChanged(nameof(GetState));
    }

    public void SetMultiplier(int value)
    {
        GetMultiplier = value;
        NotifyPropertyChanged(nameof(GetMultiplier));
    }
}
