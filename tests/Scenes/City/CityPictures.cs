using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Draws the city as a player sees it, in "pictures" beside the test program.</summary>
public sealed class CityPictures
{
    private static readonly string Folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;

    [Fact]
    public void TheVillage()
    {
        using var host = new WindowHost("The village", 1600, 900);
        var stage = new CityStage();
        host.Run(40);
        foreach (var (name, x, z, width) in ((string, float, float, float)[])[("village-near", -5, 0, 10), ("village", -4.5f, -1, 21), ("village-far", 0, 0, 58)])
        {
            stage.Look(x, z, width);
            host.Run(5);
            Assert.True(host.Capture(Path.Combine(Folder, $"{name}.png")));
        }
    }
}
