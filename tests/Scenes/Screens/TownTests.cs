using Spirefold.Authoring;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>The game of someone who has played for a while, without a window.</summary>
public abstract class TownTests : IDisposable
{
    protected TownTests(string city) => Host = PlayedGame.Open(city);

    protected HeadlessHost Host { get; }

    protected static ModelRoot Game => ModelRoot.Instance;

    public void Dispose()
    {
        Host.Dispose();
        GC.SuppressFinalize(this);
    }
}
