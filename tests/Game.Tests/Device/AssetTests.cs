using System.Collections;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Game.Tests.Device;

public sealed class AssetTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly KvAssetManager boot = new SceneObject("boot").Add<KvAssetManager>();

    public AssetTests()
    {
        var (first, second) = (new TextAsset("title", "ours"u8.ToArray()), new TextAsset("title", "theirs"u8.ToArray()));
        Write("texts", new TextAsset("title", "plain"u8.ToArray()), new TextAsset("later", "later"u8.ToArray()), new AssetGroup { Name = "Group", Assets = [null, first, second] });
        Assert.True(Load("texts"));
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void AGroupAnswersFirstAndOnlyForItsOwnKind()
    {
        Assert.Equal("plain", Text("title"));
        Assert.Equal("ours", Text("any/where/title", "Group"));
        Assert.Equal("later", Text("later", "Group"));
        Assert.Null(KvAssetManager.Load<SceneObject>("title"));

        KvAssetManager.DefaultAssetGroup = "Group";
        Assert.Equal("ours", Text("title"));
        KvAssetManager.EnableAssetGroups = false;
        Assert.Equal("plain", Text("title"));
    }

    [Fact]
    public void WhatIsCachedOutlivesItsBundleUntilItsTimeIsUp()
    {
        KvAssetManager.Load<TextAsset>("title", KvAssetManager.CachePolicy.EvictManually);
        KvAssetManager.Load<TextAsset>("later", KvAssetManager.CachePolicy.DoNotCache);
        KvAssetManager.UnloadBundle("texts");
        KvAssetManager.ClearAssetCache(KvAssetManager.CachePolicy.EvictOnRegionChange);

        Assert.Equal("plain", Text("title"));
        Assert.Null(Text("later"));
        KvAssetManager.ClearAssetCache(KvAssetManager.CachePolicy.EvictAll);
        Assert.Null(Text("title"));
        Assert.False(KvAssetManager.IsBundleLoaded("texts"));
    }

    [Fact]
    public void DevelopersSeeWhatIsLoadedAfterThePreloading()
    {
        host.Step();
        KvAssetManager.ToggleDebugTrackLoadedAssets();
        KvAssetManager.DebugLoadState = KvAssetManager.DebugLoadingState.Preloading;
        Text("title");
        KvAssetManager.DebugLoadState = KvAssetManager.DebugLoadingState.PreloadingDone;
        Text("title");
        Text("later");
        KvAssetManager.DebugLogLoadedAssets("City: ");
        Assert.Equal(["title"], KvAssetManager.DebugPreloadedAssets);
        Assert.Equal(["title", "later"], KvAssetManager.DebugLoadedAssets);
        Assert.Equal(["City: Uncached assets=later"], KvAssetManager.DebugAllUncachedAssets);
    }

    [Fact]
    public void ABundleThatIsNoneIsReportedAndTheNextGameStartsFromNothing()
    {
        File.WriteAllText(PathOf("broken"), "no bundle");
        Assert.False(Load("broken"));
        Assert.False(Load("missing"));

        boot.SceneObject.DestroyNow();
        Assert.Null(Text("title"));
    }

    private static string PathOf(string name) => Path.Combine(DataFolder.Path, name);

    private static string? Text(string path, string? group = null) =>
        KvAssetManager.Load<TextAsset>(path, KvAssetManager.CachePolicy.EvictOnLevelEntryAndExit, group)?.Text;

    private static void Write(string name, params EngineObject[] assets)
    {
        var writer = new BundleWriter(name);
        Array.ForEach(assets, asset => writer.Add(asset));
        writer.Save(PathOf(name));
    }

    private bool Load(string name)
    {
        var result = new Ref<bool>();
        host.Run(() =>
        {
            var end = new TaskCompletionSource();
            boot.StartRoutine(Steps(end));
            return end.Task;
        });
        return result.Value;

        IEnumerator Steps(TaskCompletionSource end)
        {
            yield return KvAssetManager.LoadBundle(name, PathOf(name), result);
            end.SetResult();
        }
    }
}
