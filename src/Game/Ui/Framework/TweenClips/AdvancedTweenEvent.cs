using Spirefold.Engine;

namespace AdvancedTweenToolkit;

/// <summary>Something that happens on the way.</summary>
public sealed class AdvancedTweenEvent
{
    /// <summary>0 is the beginning, 1 the end.</summary>
    public float InvokeTime { get; set; }

    public AuthoredEvent OnEvent { get; init; } = new();

    /// <summary>Raises it when the time lies between the two.</summary>
    public void InvokeEvent(float previousRatio, float currentRatio)
    {
        if ((previousRatio < InvokeTime && InvokeTime <= currentRatio) || (InvokeTime == 0 && previousRatio <= 0 && currentRatio > 0))
        {
            OnEvent.Raise();
        }
    }
}
