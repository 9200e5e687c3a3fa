namespace Spirefold.Scenes;

/// <summary>A data folder with which the game starts in a city of the simulated player.</summary>
internal sealed class CityFolder : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("spirefold-city-");

    public CityFolder(string city) => PlayedCity.PutInto(folder.FullName, city);

    public string Path => folder.FullName;

    /// <summary>As a game finds it that is started after this moment's power cut.</summary>
    public static void Copy(string from, string to)
    {
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories).Where(static f => System.IO.Path.GetFileName(f) != "running"))
        {
            var copy = System.IO.Path.Combine(to, System.IO.Path.GetRelativePath(from, file));
            Directory.CreateDirectory(System.IO.Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, overwrite: true);
        }
    }

    public void Dispose() => folder.Delete(recursive: true);
}
