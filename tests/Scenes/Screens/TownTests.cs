using Spirefold.Authoring;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>The game of someone who has played for a while, without a window.</summary>
public abstract class TownTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("spirefold-town-");

    protected TownTests(string city)
    {
        PlayedCity.PutInto(folder.FullName, city);
        Host = new HeadlessHost(dataFolder: folder.FullName);
        PlayedGame.Begin(() => Host.Step());
        Host.StepSeconds(1);

        // What was earned meanwhile.
        PlayedGame.Close(() => Host.StepSeconds(0.5));
    }

    protected HeadlessHost Host { get; }

    protected static ModelRoot Game => ModelRoot.Instance;

    public void Dispose()
    {
        Host.Dispose();
        folder.Delete(recursive: true);
        GC.SuppressFinalize(this);
    }
}
