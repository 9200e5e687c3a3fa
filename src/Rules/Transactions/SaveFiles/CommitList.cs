using System.Text;
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace TransactionSystem;

/// <summary>
/// Makes the replacement of several files one step. The list names all of them before the first one changes, and goes after the
/// last one did. Whenever the program stops, a complete list is carried out later, and without one the old files still stand.
/// </summary>
public sealed class CommitList(string folder, IFileSystem fileSystem)
{
    /// <summary>The last line. A list that was cut short lacks it.</summary>
    private const string End = "complete";

    // Each line names a staged file and the file whose place it takes; without a staged file the other one is deleted.
    private const char Arrow = '>';

    private readonly string path = Path.Combine(folder, "Commit.list");

    /// <summary>Finishes a commit that was stopped after its list was complete, and forgets one that was stopped before.</summary>
    public void Recover()
    {
        CarryOut();
        foreach (var staged in fileSystem.Directory.GetFiles(folder).Where(f => f.EndsWith(BackingStoreFile.StagedSuffix, StringComparison.Ordinal)))
        {
            fileSystem.File.Delete(staged);
        }

        Delete();
    }

    /// <summary>Does what is left of a complete list.</summary>
    public void CarryOut()
    {
        if (!fileSystem.File.Exists(path) || fileSystem.File.ReadAllText(path).Split('\n') is not [.. var lines, End])
        {
            return;
        }

        Log<CommitList>.Warn("Finishing a commit of save files that was stopped.");
        foreach (var line in lines)
        {
            var arrow = line.IndexOf(Arrow);
            var (staged, target) = (Path.Combine(folder, line[..arrow]), Path.Combine(folder, line[(arrow + 1)..]));
            if (arrow == 0)
            {
                fileSystem.File.Delete(target);
            }
            else if (fileSystem.File.Exists(staged))
            {
                fileSystem.File.Replace(staged, target);
            }
        }

        Delete();
    }

    public void Write(IEnumerable<BackingStoreFile> staged)
    {
        var text = new StringBuilder();
        foreach (var file in staged)
        {
            text.Append(file.IsDeletion ? "" : Path.GetFileName(file.TempPath)).Append(Arrow).Append(Path.GetFileName(file.Path)).Append('\n');
        }

        using var list = fileSystem.FileStream(path, FileMode.Create);
        list.Stream.Write(Encoding.UTF8.GetBytes(text.Append(End).ToString()));
        list.Flush(toDisk: true);
    }

    public void Delete() => fileSystem.File.Delete(path);
}
