namespace Spirefold;

/// <summary>Work that is done behind a loading screen, and what follows when the screen has gone.</summary>
public sealed record Transition(Action? DuringLoadingScreen, Action? AfterLoadingScreen, TransitionArgs? TransitionArgs);
