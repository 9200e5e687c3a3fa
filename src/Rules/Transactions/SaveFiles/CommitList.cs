using System.Text;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace TransactionSystem;

/// <summary>
/// Makes the replacement of several files one step. The list is there from the moment when all new files are staged until the last one has
/// taken its place. So whenever the program stops, what is staged beside a list is carried out later, and without one it is dropped.
/// </summary>
/// <remarks>Only that it exists counts. What it says is for people, and may be damaged.</remarks>
public sealed class CommitList(string folder, IFileSystem fileSystem)
{
    private const string Name = "Commit.list";

    private readonly string path = Path.Combine(folder, Name);

    /// <summary>Whether what is staged beside that file still has to take its place.</summary>
    public static bool IsPending(string file, IFileSystem fileSystem) =>
        fileSystem.File.Exists(Path.Combine(Path.GetDirectoryName(file) ?? "", Name));

    /// <summary>
    /// Finishes a commit that was stopped, and forgets one that had not begun. Makes the folder if there is none. On a disk that can't be
    /// written to, all stays as it is.
    /// </summary>
    public void Recover()
    {
        try
        {
            fileSystem.Directory.CreateDirectory(folder);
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
        if (!fileSystem.File.Exists(path))
        {
            return;
        }

        Log<CommitList>.Warn("Finishing a commit of save files that was stopped.");
        foreach (var staged in fileSystem.Directory.GetFiles(folder))
        {
            if (IsStaged(staged))
            {
                fileSystem.File.Replace(staged, staged[..^BackingStoreFile.StagedSuffix.Length]);
            }
            else if (IsDeletion(staged))
            {
                fileSystem.File.Delete(staged[..^BackingStoreFile.DeletionSuffix.Length]);
                fileSystem.File.Delete(staged);
            }
        }

        Delete();
    }

    public void Write(IEnumerable<BackingStoreFile> staged)
    {
        using var list = fileSystem.FileStream(path, FileMode.Create);
        list.Stream.Write(Encoding.UTF8.GetBytes(string.Join('\n', staged.Select(static f => Path.GetFileName(f.Path)))));
        list.Flush(toDisk: true);
    }

    public void Delete() => fileSystem.File.Delete(path);

    private static bool IsStaged(string file) => file.EndsWith(BackingStoreFile.StagedSuffix, StringComparison.Ordinal);

    private static bool IsDeletion(string file) => file.EndsWith(BackingStoreFile.DeletionSuffix, StringComparison.Ordinal);
}
