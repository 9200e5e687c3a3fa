namespace Spirefold;

// What comes before every end: of the program, of a scene that begins anew, of an account.
public sealed partial class GameComponent
{
    /// <summary>Banks what was earned, and waits until all that was played is saved.</summary>
    private Task FinishWork() => ModelRoot.Value?.FinishWork() ?? Task.CompletedTask;
}
