using Spirefold.Authoring;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Draws the living streets, in "pictures" beside the test program.</summary>
[Trait("Needs", "Window")]
public sealed class StreetPictures
{
    private static readonly string Folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;

    [Fact]
    public void AMinuteInTheVillage() => Film("village-street", PlayedCity.Minute10, -4.5f, 0, 9);

    [Fact]
    public void AMinuteInATown() => Film("town-street", PlayedCity.Week4, -4, 1, 9);

    private static void Film(string name, string city, float x, float z, float tilesWide)
    {
        using var host = new WindowHost(name, 1600, 900);
        var stage = new CityStage(blob =>
        {
            PlayedCity.LoadInto(blob, city);
            blob.CompletedFTUEs.UnionWith(blob.ProtoDB.GetDataByType<ProtoFTUE>().Keys);
            foreach (var hero in Heroes.Ids.Except(blob.Citizens.Select(c => c.Id)).ToList())
            {
                blob.Citizens.Add(new CitizenData { Number = blob.Citizens.Count, Id = hero, NeglectPoints = int.MaxValue });
            }
        });
        host.Run(60);
        for (var i = 0; i < 6; i++)
        {
            stage.Look(x, z, tilesWide);
            host.Run(40);
            Assert.True(host.Capture(Path.Combine(Folder, $"{name}-{i}.png")));
            File.AppendAllText(Path.Combine(Folder, "streets.txt"), $"{name}: {stage.Root.CitySim.TotalCars} cars, {stage.Root.CitySim.Heroes.Count} heroes, {DrawStatistics.Calls} calls\n");
        }
    }
}
