namespace Spirefold.Authoring;

/// <summary>One file of the package, by its path before the hash goes into the name.</summary>
internal sealed record PackageFile(string Path, byte[] Content)
{
    public string Hash { get; } = HashUtil.ComputeSHA1HashString(Content);

    public string HashedPath => ManifestFile.MakeHashedPath(Path, Hash);

    public ManifestFile ToManifest() => new()
    {
        Path = Path,
        PublishLocation = PublishLocation.Client,
        LoadableFromStreamingAssets = true,
        Hash = Hash,
        Size = Content.Length,
    };
}
