using Spirefold.Engine;

namespace Spirefold;

/// <summary>The first thing that a host is told to do.</summary>
public static class GameStart
{
    private const string BuiltInBundle = "program.bundle";

    /// <summary>Opens what came with the program, and loads the first scene from it.</summary>
    public static void Begin()
    {
        var bundle = Bundle.Open(Path.Combine(PackageFolder.Path, BuiltInBundle));
        bundle.Prepare();
        BuiltInAssets.Mount(bundle);
        Scenes.Load(GameComponent.SceneName);
    }
}
