using Spirefold.Engine;

namespace Spirefold;

/// <summary>The services' own copy of the game data, read when the first of them needs it: the game changes its own.</summary>
public sealed class LocalGameData
{
    private bool isRead;

    /// <summary>Empty until it is read.</summary>
    public ProtoDatabase Database { get; } = new();

    /// <summary>What the manifest names: an older version of the game may have left its data beside.</summary>
    public IProtoDatabase Read()
    {
        if (isRead)
        {
            return Database;
        }

        using var config = new DlcFrameworkConfig();
        var manifest = ManifestUtil.LoadFromDiskZipped(config, Path.Combine(PackageFolder.Path, Manifest.kDefaultOutputFilename), validateHash: true);
        if (!Database.LoadFiles(manifest.AllFiles(static f => f.IsProtoDB).Select(static f => Path.Combine(PackageFolder.Path, f.MakeHashedPath(f.Hash)))))
        {
            throw new IOException("The game server has no game data.");
        }

        isRead = true;
        return Database;
    }
}
