using System.Globalization;
using System.Text;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace TransactionSystem;

/// <summary>
/// Makes the replacement of several files one step. The list has the checksum of each file as the last commit leaves it, and is written
/// when all new files are staged. So whenever the program stops, what is staged and listed takes its place later; the rest is dropped.
/// </summary>
/// <remarks>
/// It stays until the next commit: where a file and its copy differ, it tells which of them is newer. A list that is not whole was being
/// written when the power went. No file had been replaced by then.
/// </remarks>
public sealed class CommitList(string folder, IFileSystem fileSystem)
{
    private const string Name = "Commit.list";

    private readonly string path = Path.Combine(folder, Name);

    /// <summary>By file name; null for a file that was deleted.</summary>
    private Dictionary<string, uint?> checksums = [];
    private string[] deletions = [];
    private bool isCarriedOut;

    /// <summary>Whether a staged file is there that still has to take its place.</summary>
    public static bool IsDue(string staged, IFileSystem fileSystem) =>
        fileSystem.File.Exists(staged) && Content.Read(PathBeside(staged), fileSystem).IsDue(staged, fileSystem);

    /// <summary>Whether that is what the last commit wrote.</summary>
    public static bool IsCurrent(string file, byte[] content, IFileSystem fileSystem) =>
        Content.Read(PathBeside(file), fileSystem).Lists(file, content);

    /// <summary>
    /// Finishes a commit that was stopped, and forgets one that had not begun. Makes the folder if there is none. On a disk that can't be
    /// written to, all stays as it is.
    /// </summary>
    public void Recover()
    {
        try
        {
            fileSystem.Directory.CreateDirectory(folder);
            checksums = Content.Read(path, fileSystem).Checksums ?? [];
            CarryOut();
            foreach (var staged in fileSystem.Directory.GetFiles(folder).Where(static f => IsStaged(f) || IsDeletion(f)))
            {
                fileSystem.File.Delete(staged);
            }
        }
        catch (Exception exception)
        {
            Log<CommitList>.Error(exception, "Nothing can be saved now in {0}", folder);
        }
    }

    /// <summary>Does what is left of a commit.</summary>
    public void CarryOut()
    {
        if (isCarriedOut)
        {
            return;
        }

        var list = Content.Read(path, fileSystem);
        foreach (var staged in fileSystem.Directory.GetFiles(folder).Where(f => list.IsDue(f, fileSystem)))
        {
            Log<CommitList>.Warn("Finishing a commit that was stopped: {0}", staged);
            if (IsStaged(staged))
            {
                fileSystem.File.Replace(staged, Target(staged));
            }
            else
            {
                BackingStoreFile.Delete(Target(staged), fileSystem);
            }
        }

        Finish();
    }

    /// <summary>From here on the commit counts.</summary>
    public void Write(List<BackingStoreFile> staged)
    {
        isCarriedOut = false;
        foreach (var file in staged)
        {
            checksums[Path.GetFileName(file.Path)] = file.StagedChecksum;
        }

        deletions = [.. staged.Where(static f => f.StagedChecksum is null).Select(static f => f.Path + BackingStoreFile.DeletionSuffix)];
        Content.Write(checksums, path, fileSystem);
    }

    /// <summary>Every file has taken its place. That has to be on the disk before anything else is staged.</summary>
    public void Finish()
    {
        fileSystem.Directory.Flush(folder);
        Array.ForEach(deletions, fileSystem.File.Delete);
        isCarriedOut = true;
    }

    /// <summary>Before staged files are dropped: the list must not outlast them.</summary>
    public void Withdraw()
    {
        if (!isCarriedOut)
        {
            fileSystem.File.Delete(path);
            fileSystem.Directory.Flush(folder);
            isCarriedOut = true;
        }
    }

    private static string PathBeside(string file) => Path.Combine(Path.GetDirectoryName(file) ?? "", Name);

    private static bool IsStaged(string file) => file.EndsWith(BackingStoreFile.StagedSuffix, StringComparison.Ordinal);

    private static bool IsDeletion(string file) => file.EndsWith(BackingStoreFile.DeletionSuffix, StringComparison.Ordinal);

    /// <summary>The file that a staged one is for.</summary>
    private static string Target(string staged) => Path.ChangeExtension(staged, null);

    /// <param name="Checksums">Null when there is no list, or not a whole one.</param>
    /// <param name="HasNamesOnly">As older versions wrote it, and deleted it after the commit: all that is staged belongs to it.</param>
    private readonly record struct Content(Dictionary<string, uint?>? Checksums, bool HasNamesOnly)
    {
        private const string Deleted = "-";

        public static Content Read(string path, IFileSystem fileSystem)
        {
            if (!fileSystem.File.Exists(path))
            {
                return default;
            }

            var bytes = fileSystem.File.ReadAllBytes(path);
            return DataVerificationHelper.TakeOffChecksum(bytes) is { } text
                ? new(Encoding.UTF8.GetString(text).Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(static l => l.Split(' ', 2))
                    .ToDictionary(static l => l[1], static l => l[0] == Deleted ? (uint?)null : uint.Parse(l[0], CultureInfo.InvariantCulture)), false)
                : new(null, bytes is [>= (byte)'A', ..]);
        }

        // Checksums come first: so a part of it never looks like a list of names.
        public static void Write(Dictionary<string, uint?> checksums, string path, IFileSystem fileSystem)
        {
            var text = string.Concat(checksums.Select(static c => $"{c.Value?.ToString(CultureInfo.InvariantCulture) ?? Deleted} {c.Key}\n"));
            using var list = fileSystem.FileStream(path, FileMode.Create);
            DataVerificationHelper.CopyWithChecksum(new MemoryStream(Encoding.UTF8.GetBytes(text)), list.Stream);
            list.Flush(toDisk: true);
        }

        public bool IsDue(string file, IFileSystem fileSystem) =>
            (IsStaged(file) && (HasNamesOnly || Lists(Target(file), fileSystem.File.ReadAllBytes(file))))
            || (IsDeletion(file) && (HasNamesOnly || (Checksums?.TryGetValue(Path.GetFileName(Target(file)), out var checksum) == true && checksum is null)));

        public bool Lists(string file, byte[] bytes) =>
            Checksums?.TryGetValue(BackingStoreFile.NameOf(file), out var checksum) == true
            && (BackingStoreFile.IsCopy(file) ? DataVerificationHelper.TakeOffChecksum(bytes) : bytes) is { } content
            && DataVerificationHelper.GetChecksum(content) == checksum;
    }
}
