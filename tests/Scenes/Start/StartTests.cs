using Spirefold.Engine;

namespace Scenes.Start;

/// <summary>The whole game, from an empty folder to the city and back again.</summary>
public sealed class StartTests
{
    [Fact]
    public void ANewPlayerGetsACity()
    {
        using var host = new HeadlessHost();
        GameStart.Begin();
        host.Run(static async () =>
        {
            while (GameComponent.InstanceOrNull?.DLCStartupComplete.Value != true)
            {
                await Task.Delay(5);
            }
        });
        Assert.Equal(1600, ModelRoot.Instance.GameboardModel.Data!.Count);
    }
}
