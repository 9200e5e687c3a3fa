using Spirefold.Engine;

namespace Spirefold;

/// <summary>Who may take a press of Escape, in order: what blocks input, an open bubble, the top of either list of controllers, and at last the game, which asks whether to quit.</summary>
public sealed class BackButtonStack(IBackButtonHandler inputDisabler)
{
    /// <summary>Every press, before anyone is asked.</summary>
    public event Action? Pressed;

    public IBackButtonHandler? OuterToDoListHandler { get; set; }

    public IBackButtonHandler? InnerToDoListHandler { get; set; }

    public IBackButtonHandler? DefaultHandler { get; set; }

    /// <summary>Ends the program; what is still to be saved is saved first.</summary>
    public static void ExitGame() => Host.Current?.Quit();

    public void OnBackButton()
    {
        Pressed?.Invoke();
        _ = inputDisabler.OnBackButton()
            || Tooltip.Hide()
            || OuterToDoListHandler?.OnBackButton() == true
            || InnerToDoListHandler?.OnBackButton() == true
            || DefaultHandler?.OnBackButton() == true;
    }
}
