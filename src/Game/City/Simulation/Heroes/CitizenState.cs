namespace Spirefold;

/// <summary>What a person is doing, as it is seen.</summary>
public enum CitizenState
{
    WANDERING = 0,

    /// <summary>Figures on screens.</summary>
    WAITING = 1,

    /// <summary>On the way to an action.</summary>
    RUNNING = 2,
    PICKED = 3,

    /// <summary>Figures on screens that have something to celebrate.</summary>
    CELEBRATE = 4,

    /// <summary>Waits for the player.</summary>
    READY = 5,
}
