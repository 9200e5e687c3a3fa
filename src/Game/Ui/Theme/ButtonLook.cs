namespace Spirefold;

public enum ButtonLook
{
    /// <summary>White, for the edge of the screen.</summary>
    Plain,

    /// <summary>What the screen is there for; one at a time.</summary>
    Main,
    Good,
    Warning,

    /// <summary>For what is second on a card.</summary>
    Soft,
}
