using System.Globalization;
using System.Text;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;

namespace Spirefold;

/// <summary>One text file for each blob. Its first line holds version and end of life, its name says whose it is.</summary>
public sealed class LocalStorageFiles(string folder, IFileSystem fileSystem)
{
    private const string Extension = ".blob";

    /// <summary>What the services keep for themselves.</summary>
    private const string NobodysId = "0";

    /// <summary>File systems end at 255 characters, and a copy has a longer name.</summary>
    private const int MaxNameLength = 200;

    private static readonly UTF8Encoding Strict = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    private readonly CommitList commitList = new(folder, fileSystem);
    private readonly Dictionary<string, StringStorage> storages = [];

    private StageAndCommitGroup Group => field ??= new StageAndCommitGroup(commitList);

    /// <summary>Comes first.</summary>
    public IEnumerable<(BlobId Id, BlobType Type, LocalStorage.Entry Entry)> Load()
    {
        commitList.Recover();
        string[] files = fileSystem.Directory.Exists(folder) ? fileSystem.Directory.GetFiles(folder) : [];
        foreach (var name in files.Select(BackingStoreFile.NameOf).Where(static f => f.EndsWith(Extension, StringComparison.Ordinal)).Distinct())
        {
            if (Load(name) is { } blob)
            {
                yield return blob;
            }
        }
    }

    /// <summary>
    /// Reaches the disk with the next <see cref="Save"/>. Null deletes the file. Throws for what no file can hold, as all are written together: it
    /// would keep every player's game from the disk.
    /// </summary>
    public void Put(BlobId id, BlobType type, LocalStorage.Entry? entry)
    {
        var name = NameOf(id, type);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(name.Length, MaxNameLength, nameof(id));

        // Fails for half of a character.
        Strict.GetByteCount(entry?.Text ?? "");
        Open(name).TakeSnapshot(entry is null
            ? null
            : string.Create(CultureInfo.InvariantCulture, $"{entry.Cas} {entry.Expires.UtcTicks}\n{entry.Text}"));
    }

    /// <summary>Copies a file before it goes.</summary>
    public void Keep(BlobId id, BlobType type, string reason) => Open(NameOf(id, type)).BackingStore!.KeepCopy(reason);

    public void Save() => Group.StageAndCommit(null);

    private static string NameOf(BlobId id, BlobType type) =>
        string.Create(CultureInfo.InvariantCulture, $"{type}.{id.UserId}.{Uri.EscapeDataString(id.BlobName)}{Extension}");

    private StringStorage Open(string name)
    {
        if (!storages.TryGetValue(name, out var storage))
        {
            storages[name] = storage = new StringStorage(new BackingStoreFile(Path.Combine(folder, name), fileSystem));
            Group.AddValidBackingStores(storage.BackingStore);
        }

        return storage;
    }

    /// <summary>One that is damaged counts as none, and is kept aside.</summary>
    private (BlobId Id, BlobType Type, LocalStorage.Entry Entry)? Load(string name)
    {
        var file = Open(name).BackingStore!;
        var reason = "It holds no blob.";
        try
        {
            if (Parse(Path.GetFileNameWithoutExtension(name), StringStorage.ReadText(file) ?? "") is { } blob)
            {
                return blob;
            }
        }
        catch (Exception exception)
        {
            reason = exception.Message;
        }

        file.KeepCopy(reason);
        return null;
    }

    private static (BlobId Id, BlobType Type, LocalStorage.Entry Entry)? Parse(string name, string text)
    {
        var end = text.IndexOf('\n');
        return name.Split('.', 3) is [var typeName, var owner, var blobName]
            && Enum.TryParse<BlobType>(typeName, out var type)
            && end > 0
            && text[..end].Split(' ') is [var version, var expires]
            && long.TryParse(version, CultureInfo.InvariantCulture, out var cas)
            && long.TryParse(expires, CultureInfo.InvariantCulture, out var ticks)
            && ticks >= DateTimeOffset.MinValue.Ticks
            && ticks <= DateTimeOffset.MaxValue.Ticks
                ? (new BlobId(owner == NobodysId ? default : new Pid(owner), Uri.UnescapeDataString(blobName)), type,
                    new LocalStorage.Entry(text[(end + 1)..], new Cas(cas), new DateTimeOffset(ticks, TimeSpan.Zero)))
                : null;
    }
}
