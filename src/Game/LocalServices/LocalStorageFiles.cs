using System.Globalization;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;

namespace Spirefold;

/// <summary>One text file for each blob. Its first line holds version and end of life, its name says whose it is.</summary>
public sealed class LocalStorageFiles
{
    private const string Extension = ".blob";

    private readonly string folder;
    private readonly IFileSystem fileSystem;
    private readonly StageAndCommitGroup group;
    private readonly Dictionary<string, StringStorage> storages = [];

    public LocalStorageFiles(string folder, IFileSystem fileSystem)
    {
        (this.folder, this.fileSystem) = (folder, fileSystem);
        fileSystem.Directory.CreateDirectory(folder);
        var commitList = new CommitList(folder, fileSystem);
        commitList.Recover();
        group = new StageAndCommitGroup(commitList);
    }

    public IEnumerable<(BlobId Id, BlobType Type, LocalStorage.Entry Entry)> Load()
    {
        foreach (var path in fileSystem.Directory.GetFiles(folder).Where(static f => f.EndsWith(Extension, StringComparison.Ordinal)))
        {
            if (Parse(Path.GetFileNameWithoutExtension(path), fileSystem.File.ReadAllText(path)) is { } blob)
            {
                yield return blob;
            }
            else
            {
                Log<LocalStorageFiles>.Error("{0} holds no blob, and is left alone.", path);
            }
        }
    }

    /// <summary>Reaches the disk with the next <see cref="Save"/>. Null deletes the file.</summary>
    public void Put(BlobId id, BlobType type, LocalStorage.Entry? entry)
    {
        var name = string.Create(CultureInfo.InvariantCulture, $"{type}.{id.UserId}.{Uri.EscapeDataString(id.BlobName)}{Extension}");
        if (!storages.TryGetValue(name, out var storage))
        {
            storages[name] = storage = new StringStorage(new BackingStoreFile(Path.Combine(folder, name), fileSystem));
            group.AddValidBackingStores(storage.BackingStore);
        }

        storage.TakeSnapshot(entry is null
            ? null
            : string.Create(CultureInfo.InvariantCulture, $"{entry.Cas} {entry.Expires.UtcTicks}\n{entry.Text}"));
    }

    public void Save() => group.StageAndCommit(null);

    private static (BlobId Id, BlobType Type, LocalStorage.Entry Entry)? Parse(string name, string text)
    {
        var end = text.IndexOf('\n');
        return name.Split('.', 3) is [var typeName, var owner, var blobName]
            && Enum.TryParse<BlobType>(typeName, out var type)
            && end > 0
            && text[..end].Split(' ') is [var version, var expires]
            && long.TryParse(version, CultureInfo.InvariantCulture, out var cas)
            && long.TryParse(expires, CultureInfo.InvariantCulture, out var ticks)
                ? (new BlobId(new Pid(owner), Uri.UnescapeDataString(blobName)), type,
                    new LocalStorage.Entry(text[(end + 1)..], new Cas(cas), new DateTimeOffset(ticks, TimeSpan.Zero)))
                : null;
    }
}
