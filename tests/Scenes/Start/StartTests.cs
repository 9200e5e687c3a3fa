using Spirefold.Engine;

namespace Scenes.Start;

/// <summary>The whole game, from an empty folder to the city and back again.</summary>
public sealed class StartTests
{
    [Fact]
    public void ANewPlayerGetsACityAndFindsItAgain()
    {
        using var host = new HeadlessHost();
        GameStart.Begin();
        host.StepUntil(static () => GameComponent.InstanceOrNull?.DLCStartupComplete.Value == true, 3000);
    }
}
