using System.Reflection;
using Spirefold.Authoring.Board;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens;

/// <summary>What the program needs before any content: its first scene, and the screens that are seen until the game is there.</summary>
internal static class BootContent
{
    private const string Scene = "Spirefold";
    private const string Logo = "LogoScreen";
    private const string Loading = "BootScreen";

    public static IEnumerable<EngineObject> All { get; } = Template.Author<EngineObject[]>(static () =>
    [
        BootScreens.Logo(Logo),
        BootScreens.Loading(Loading),
        new ShaderVariants { Name = "Shaders/MainShaderVariantCollection" },
        new SceneAsset(BootObject()) { Name = Scene },
    ]);

    private static SceneObject BootObject()
    {
        var root = new SceneObject("GameComponent");
        var boot = root.Add<GameComponent>();
        boot.StartsGame = true;
        boot.GameboardPrefabName = BoardScene.Name;
        boot.UIPrefabName = Interface.Screen.Name;
        boot.LogoPrefabName = Logo;
        boot.LoadingPrefabName = Loading;

        // Until the game has its systems, buttons hear the engine itself.
        boot.InputModule = root.Add<InputModule>();
        boot.InputModule.Enabled = false;
        root.Add<QTween>();
        new SceneObject(QuarnEngineCallbacks.GAME_OBJECT, root).Add<QuarnEngineCallbacks>();
        boot.BuildInfo = DescribeBuild();
        return root;
    }

    /// <summary>Texts are empty where the build didn't know.</summary>
    private static BuildInfo DescribeBuild()
    {
        var facts = typeof(BootContent).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().ToDictionary(static f => f.Key, static f => f.Value ?? "");
        return new BuildInfo
        {
            Name = "BuildInfo",
            BuildConfiguration = facts[nameof(BuildInfo.BuildConfiguration)],
            BuildNumber = facts[nameof(BuildInfo.BuildNumber)],
            BuildTimestamp = facts[nameof(BuildInfo.BuildTimestamp)],
            BranchName = facts[nameof(BuildInfo.BranchName)],
            GitCommitSha = facts[nameof(BuildInfo.GitCommitSha)],
        };
    }
}
