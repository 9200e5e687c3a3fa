namespace Spirefold;

/// <summary>One content file: where it comes from, and what it must be like.</summary>
public sealed class ManifestFile
{
    public ManifestFile()
    {
    }

    public ManifestFile(ManifestFile other)
    {
        Path = other.Path;
        Meta = other.Meta;
        Compress = other.Compress;
        PublishLocation = other.PublishLocation;
        LoadableFromStreamingAssets = other.LoadableFromStreamingAssets;
        Hash = other.Hash;
        Size = other.Size;
        CompressedHash = other.CompressedHash;
        CompressedSize = other.CompressedSize;
    }

    /// <summary>Relative to the root of all content.</summary>
    public string? Path { get; set; }

    /// <summary>Any JSON value.</summary>
    public object? Meta { get; set; }

    public bool Compress { get; set; }

    public PublishLocation PublishLocation { get; set; }

    /// <summary>Whether it may be read where the program's own files lie.</summary>
    public bool LoadableFromStreamingAssets { get; set; }

    /// <summary>SHA-1 of the plain file.</summary>
    public string? Hash { get; set; }

    /// <summary>Bytes of the plain file.</summary>
    public long Size { get; set; }

    public string? CompressedHash { get; set; }

    public long CompressedSize { get; set; }

    public bool IsProtoDB => Path?.EndsWith(".protodb", StringComparison.Ordinal) == true;

    public bool IsLoc => Path?.EndsWith(".bytes", StringComparison.Ordinal) == true;

    /// <summary>The name under which a file is published: a/b.ext with hash H is a/b_H.ext.</summary>
    public static string MakeHashedPath(string path, string? hash)
    {
        ArgumentNullException.ThrowIfNull(hash);
        var nameStart = path.LastIndexOfAny(['/', '\\']) + 1;
        var dot = path.LastIndexOf('.');
        return path.Insert(dot < nameStart ? path.Length : dot, "_" + hash);
    }

    public string MakeHashedPath(string? hash) => MakeHashedPath(Path ?? "", hash);

    public string HashedPath() => MakeHashedPath(Compress ? CompressedHash : Hash);

    /// <summary>Null where there is no such form of the file; so it is for the next two.</summary>
    public FileRef? MakeUncompressedFileRef(FileSystem? fileSystem) => MakeFileRef(fileSystem, Hash);

    public FileRef? MakeCompressedFileRef(FileSystem? fileSystem) => MakeFileRef(fileSystem, CompressedHash);

    public FileRef? MakeCompressedOrUncompressedFileRef(FileSystem? fileSystem) =>
        fileSystem is null ? null : new FileRef(fileSystem, MakeHashedPath(CompressedHash ?? Hash));

    /// <summary>The same file of the same kind; what is in it may differ.</summary>
    public bool IsEqualTo(ManifestFile? rhs) =>
        rhs is not null && Path == rhs.Path && PublishLocation == rhs.PublishLocation && Compress == rhs.Compress;

    public bool IsObsolete() => PublishLocation == PublishLocation.Obsolete;

    private FileRef? MakeFileRef(FileSystem? fileSystem, string? hash) =>
        fileSystem is null || hash is null ? null : new FileRef(fileSystem, MakeHashedPath(hash));
}
