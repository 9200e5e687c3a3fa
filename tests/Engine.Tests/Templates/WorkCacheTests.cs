namespace Spirefold.Engine.Tests;

public sealed class WorkCacheTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly string path = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());

    public void Dispose()
    {
        File.Delete(path);
        host.Dispose();
    }

    [Fact]
    public void ModelsAreShadedAlikeFromWhateverTheFileHolds()
    {
        var plain = Shades();
        Assert.Equal(plain, Cached());
        Assert.Equal(plain, Cached());

        var whole = File.ReadAllBytes(path);
        foreach (var length in new[] { whole.Length - 1, 17, 3, 0 })
        {
            File.WriteAllBytes(path, whole[..length]);
            Assert.Equal(plain, Cached());
            Assert.Equal(whole, File.ReadAllBytes(path));
        }
    }

    private static MeshTraits[] Shades()
    {
        var kit = new MeshKit();
        kit.Box(0.8f, 0.1f, 0.8f, 0xD9D4C7);
        kit.At(y: 0.1f).Box(0.4f, 0.4f, 0.4f, 0xFFF4E0);
        return kit.ToMesh("House").Traits;
    }

    private MeshTraits[] Cached()
    {
        using var cache = new WorkCache(path);
        return Shades();
    }
}
