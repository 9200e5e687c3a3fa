namespace Spirefold.Engine.Tests;

public sealed class ScenesTests : IDisposable
{
    private static readonly List<string> Calls = [];
    private readonly HeadlessHost host = new();

    public ScenesTests()
    {
        Calls.Clear();
        foreach (var name in new[] { "city", "menu" })
        {
            BuiltInAssets.Add($"Scenes/{name}", new SceneAsset(Template.Author(() => new SceneObject(name).Add<Recorder>().SceneObject)));
        }
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void LoadingAloneReplacesAllButSurvivors()
    {
        var guest = new SceneObject("guest");
        var survivor = new SceneObject("survivor") { SurvivesLoads = true };
        var operation = Scenes.Load("Scenes/city");
        Assert.False(operation.IsDone);
        host.Step();
        Assert.True(operation.IsDone);
        Assert.True(guest == null);
        Assert.True(survivor != null);
        Assert.Equal(["city awake", "city start"], Calls);

        Scenes.Load("Scenes/menu", additive: true);
        host.Step();
        Assert.Equal("menu", Assert.Single(Scenes.Get("Scenes/menu")!.Roots).Name);
        Assert.NotNull(Scenes.FindObject("city"));

        Scenes.Unload("Scenes/menu");
        host.Step();
        Assert.Null(Scenes.Get("Scenes/menu"));
        Assert.Null(Scenes.FindObject("menu"));

        // A reload ends the old objects before the new ones awake.
        Calls.Clear();
        Scenes.Load("Scenes/city");
        host.Step();
        Assert.Equal(["city destroy", "city awake", "city start"], Calls);

        var missing = Scenes.Load("Scenes/nowhere");
        host.Step();
        Assert.True(missing.IsDone);
        Assert.NotNull(Scenes.FindObject("city"));
    }

    [Fact]
    public void SearchesFollowPathsAndTheHierarchy()
    {
        var a = new SceneObject("a");
        var b = new SceneObject("b", a);
        var first = new SceneObject("c", b);
        var second = Template.Author(() => new SceneObject("c")).Instantiate(b);
        new SceneObject("c", a).Active = false;
        Assert.Equal([first, second], Scenes.FindObjects("c"));
        Assert.Equal([first, second], Scenes.FindObjects("b/c"));
        Assert.Empty(Scenes.FindObjects("a/c"));
        Assert.Same(first, a.Find("b/c"));

        first.Destroy();
        Assert.Same(second, Scenes.FindObject("a/b/c"));
    }

    private sealed class Recorder : Component
    {
        protected override void OnAwake() => Calls.Add($"{Name} awake");

        protected override void OnStart() => Calls.Add($"{Name} start");

        protected override void OnDestroy() => Calls.Add($"{Name} destroy");
    }
}
