namespace Spirefold.Engine;

/// <summary>Does something when it is clicked.</summary>
public sealed class Button : Component, IPointerClickHandler
{
    [Authored]
    public AuthoredEvent Clicked { get; } = new();

    /// <summary>False lets clicks come to nothing.</summary>
    [Authored]
    public bool IsUsable { get; set; } = true;

    public void OnPointerClick(PointerEvent data)
    {
        if (IsUsable)
        {
            Clicked.Raise();
        }
    }
}
