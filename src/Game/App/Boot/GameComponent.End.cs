namespace Spirefold;

// What comes before every end: of the program, of a scene that begins anew, of an account.
public sealed partial class GameComponent
{
    /// <summary>Banks what was earned, and waits until all that was played is saved, and what is tracked was sent.</summary>
    private async Task FinishWork()
    {
        if (ModelRoot.Value is { } game)
        {
            await game.FinishWork();
        }

        if (ClientPackages is { } packages)
        {
            await packages.SendTracked();
        }
    }
}
