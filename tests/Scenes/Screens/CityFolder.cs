namespace Spirefold.Scenes;

/// <summary>A data folder with which the game starts in a city of the simulated player.</summary>
internal sealed class CityFolder : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("spirefold-city-");

    public CityFolder(string city) => PlayedCity.PutInto(folder.FullName, city);

    public string Path => folder.FullName;

    public void Dispose() => folder.Delete(recursive: true);
}
