using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Spirefold.Engine;
using DeviceFileSystem = Quarn.Core.Util.FileSystem;

namespace Spirefold;

/// <summary>
/// The texts without which nobody can sign in again. They have a file of their own, which is kept as saved games are: twice, and whole
/// after a power cut. It is opened at the first use, when the start has claimed the data folder.
/// </summary>
/// <param name="folder">Nothing else lies in it.</param>
/// <param name="fileSystem">The disk.</param>
/// <param name="former">Where older versions kept them. What is there moves over with the next <see cref="Save"/>.</param>
public sealed class AccountPreferences(string folder, IFileSystem fileSystem, PreferencesBase former) : InMemoryPreferences
{
    private StageAndCommitGroup? files;
    private StringStorage? storage;

    public static string Folder => Path.Combine(DataFolder.Path, "accounts");

    public override string GetString(string key, string defaultVal) => HasKey(key) ? base.GetString(key, defaultVal) : former.GetString(key, defaultVal);

    public override void DeleteKey(string key)
    {
        base.DeleteKey(key);
        former.DeleteKey(key);
    }

    public override void Save()
    {
        // Texts only: another type would not come back as what it was.
        var texts = Values.ToDictionary(static v => v.Key, static v => (object?)(string)v.Value);
        storage!.TakeSnapshot(Json.Serialize(texts));
        files!.StageAndCommit(null);
        base.Save();
        foreach (var moved in Values.Keys.Where(former.HasKey))
        {
            former.DeleteKey(moved);
        }

        former.Save();
    }

    /// <summary>A file that is damaged like its copy counts as none, and is kept aside.</summary>
    protected override Dictionary<string, object> Load()
    {
        if (fileSystem is DeviceFileSystem && !OperatingSystem.IsWindows())
        {
            // Nobody else who uses this computer may read the secrets. On Windows a user's folders are closed to others anyway.
            const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
            Directory.CreateDirectory(folder, OwnerOnly);
            File.SetUnixFileMode(folder, OwnerOnly);
        }

        var commitList = new CommitList(folder, fileSystem);
        commitList.Recover();
        var file = new BackingStoreFile(Path.Combine(folder, "accounts.json"), fileSystem);
        storage = new StringStorage(file);
        files = new StageAndCommitGroup(commitList);
        files.AddValidBackingStores(file);
        if (storage.Load() is not { } text)
        {
            return [];
        }

        if (Json.DeserializeWhole(text) is Dictionary<string, object?> values)
        {
            return values.Where(static v => v.Value is string).ToDictionary(static v => v.Key, static v => v.Value!);
        }

        file.KeepCopy("It holds no accounts.");
        return [];
    }
}
