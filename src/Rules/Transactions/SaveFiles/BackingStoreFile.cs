using Quarn.Core.QLogger;
using Quarn.Core.Util;
using FileSystem = Quarn.Core.Util.FileSystem;

namespace TransactionSystem;

/// <summary>
/// A file with a copy beside it that ends with a checksum. When both differ, the one that <see cref="CommitList"/> knows counts. Where that
/// knows neither, and the copy is whole, the file is what was damaged: it is kept aside, and the copy takes its place.
/// </summary>
public sealed class BackingStoreFile : BackingStoreBase
{
    /// <summary>What staged files are called, after the name of the file whose place they take.</summary>
    public const string StagedSuffix = ".temp";

    /// <summary>An empty file of that name says that the commit deletes the file before it.</summary>
    public const string DeletionSuffix = ".gone";

    private const string CopySuffix = ".copy";

    /// <summary>Files of one kind that are kept aside. After that the oldest goes.</summary>
    private const int MaxKept = 5;

    private readonly IFileSystem fileSystem;

    /// <summary>What is to be done before the file is written over.</summary>
    private (string Reason, KeptKind Kind)? toKeep;

    public BackingStoreFile(string path, IFileSystem? fileSystem = null)
    {
        ArgumentNullException.ThrowIfNull(path);
        Path = path;
        this.fileSystem = fileSystem ?? new FileSystem();
    }

    /// <summary>The name of the file that a path belongs to: its own, or that of its copy.</summary>
    public static string NameOf(string path) => System.IO.Path.GetFileName(IsCopy(path) ? path[..^CopySuffix.Length] : path);

    public static bool IsCopy(string path) => path.EndsWith(CopySuffix, StringComparison.Ordinal);

    /// <summary>With its copy.</summary>
    public static void Delete(string path, IFileSystem fileSystem)
    {
        fileSystem.File.Delete(path + CopySuffix);
        fileSystem.File.Delete(path);
    }

    public string Path { get; }

    public string TempPath => Path + StagedSuffix;

    /// <summary>Null when a deletion is staged.</summary>
    public uint? StagedChecksum { get; private set; }

    public override bool Exists => fileSystem.File.Exists(Path) || fileSystem.File.Exists(CopyPath);

    private string CopyPath => Path + CopySuffix;

    private string[] StagedPaths => [TempPath, CopyPath + StagedSuffix, Path + DeletionSuffix];

    /// <summary>Throws when neither the file nor its copy can be read.</summary>
    public override Stream OpenRead() => new MemoryStream(ReadBest(), writable: false);

    public override void Stage(OperationLog? log)
    {
        if (DataProvider is null)
        {
            throw new InvalidOperationException("DataProvider must be initialized before Stage can be called.");
        }

        if (!DataProvider.IsDirty)
        {
            return;
        }

        try
        {
            if (toKeep is { } kept)
            {
                KeepCopy(kept.Reason, kept.Kind);
            }

            if (DataProvider.IsDataPresent)
            {
                (StagedChecksum, var length) = WriteAndVerify(DataProvider);
                log?.AppendLineFormat(LogLevel.Info, "{0}: Staged {1} bytes.", TempPath, length);
            }
            else
            {
                StagedChecksum = null;
                WriteFlushed(Path + DeletionSuffix, []);
                log?.AppendLineFormat(LogLevel.Info, "{0}: Staged null.", TempPath);
            }
        }
        catch
        {
            Array.ForEach(StagedPaths, fileSystem.File.Delete);
            throw;
        }

        State = BackingStoreState.Staged;
    }

    public override void Commit(OperationLog? log)
    {
        if (State != BackingStoreState.Staged)
        {
            return;
        }

        MoveAsideWhatHasNoCopy();
        if (DataProvider!.IsDataPresent)
        {
            fileSystem.File.Replace(CopyPath + StagedSuffix, CopyPath);
            fileSystem.File.Replace(TempPath, Path);
            log?.AppendLineFormat(LogLevel.Info, "Rename Staged: {0} to {1}", TempPath, Path);
        }
        else
        {
            Delete(Path, fileSystem);
        }

        DataProvider.IsDirty = false;
        State = BackingStoreState.Committed;
    }

    public override void DeleteStagedData(OperationLog? log)
    {
        State = BackingStoreState.Committed;
        foreach (var staged in StagedPaths.Where(fileSystem.File.Exists))
        {
            fileSystem.File.Delete(staged);
            log?.AppendLineFormat(LogLevel.Info, "Delete Staged: {0}", staged);
        }
    }

    public override void KeepCopy(string reason, KeptKind kind = KeptKind.Damaged)
    {
        try
        {
            if (fileSystem.File.Exists(Path) && fileSystem.File.ReadAllBytes(Path) is var content && FindPlace(kind, content) is { } place)
            {
                WriteFlushed(place, content);
                Log<BackingStoreFile>.Error("{0} is kept as {1}: {2}", Path, place, reason);
            }

            toKeep = null;
        }
        catch (Exception exception)
        {
            toKeep = (reason, kind);
            Log<BackingStoreFile>.Warn("{0} will be moved aside when another one takes its place ({1}): {2}", Path, reason, exception.Message);
        }
    }

    public override void KeepWhenReplaced(string reason) => toKeep ??= (reason, KeptKind.Replaced);

    private void MoveAsideWhatHasNoCopy()
    {
        if (toKeep is { } kept && fileSystem.File.Exists(Path))
        {
            var place = FindPlace(kept.Kind, null)!;
            fileSystem.File.Replace(Path, place);
            Log<BackingStoreFile>.Error("{0} is now {1}: {2}", Path, place, kept.Reason);
        }

        toKeep = null;
    }

    /// <summary>Null when the same content is kept already.</summary>
    private string? FindPlace(KeptKind kind, byte[]? content)
    {
        var names = Enumerable.Range(1, MaxKept)
            .Select(n => $"{Path}.{(kind == KeptKind.Damaged ? "damaged" : "replaced")}{(n == 1 ? "" : n)}").ToArray();
        foreach (var name in names)
        {
            if (!fileSystem.File.Exists(name))
            {
                return name;
            }

            if (content is not null && fileSystem.File.ReadAllBytes(name).AsSpan().SequenceEqual(content))
            {
                return null;
            }
        }

        for (var i = 1; i < names.Length; i++)
        {
            fileSystem.File.Replace(names[i], names[i - 1]);
        }

        return names[^1];
    }

    private byte[] ReadBest()
    {
        if (CommitList.IsDue(TempPath, fileSystem))
        {
            // A disk that can't be written to now: what was committed still counts.
            return fileSystem.File.ReadAllBytes(TempPath);
        }

        var copy = ReadCopy();
        byte[] content;
        try
        {
            content = fileSystem.File.ReadAllBytes(Path);
        }
        catch (Exception exception) when (copy is not null)
        {
            Mend(copy, exception.Message);
            return copy;
        }

        if (copy?.AsSpan().SequenceEqual(content) == true)
        {
            return content;
        }

        if (copy is null || CommitList.IsCurrent(Path, content, fileSystem))
        {
            Attempt(() => WriteCopy(new MemoryStream(content), CopyPath));
            return content;
        }

        Mend(copy, "It is not what was saved.");
        return copy;
    }

    private void Mend(byte[] copy, string reason)
    {
        Log<BackingStoreFile>.Warn("{0} is read from its copy.", Path);
        Attempt(() =>
        {
            KeepCopy(reason);
            WriteFlushed(TempPath, copy);
            MoveAsideWhatHasNoCopy();
            fileSystem.File.Replace(TempPath, Path);
        });
    }

    /// <summary>For what can wait until the disk is better.</summary>
    private void Attempt(Action write)
    {
        try
        {
            write();
        }
        catch (Exception exception)
        {
            Log<BackingStoreFile>.Warn("{0} can't be written now: {1}", Path, exception.Message);
        }
    }

    /// <summary>Null when there is none, or not a whole one.</summary>
    private byte[]? ReadCopy()
    {
        try
        {
            return fileSystem.File.Exists(CopyPath) ? DataVerificationHelper.TakeOffChecksum(fileSystem.File.ReadAllBytes(CopyPath)) : null;
        }
        catch (Exception exception)
        {
            Log<BackingStoreFile>.Warn("{0} can't be read: {1}", CopyPath, exception.Message);
            return null;
        }
    }

    // What the disk gives back is compared: a bad write must not take the place of a good file.
    private (uint Checksum, long Length) WriteAndVerify(IBackingStoreDataProvider data)
    {
        using var file = fileSystem.FileStream(TempPath, FileMode.Create);
        data.CopyDataTo(file.Stream);
        file.Flush(toDisk: true);
        file.Stream.Position = 0;
        if (!data.VerifyData(file.Stream))
        {
            throw new IOException("Data verification failed.");
        }

        file.Stream.Position = 0;
        return (WriteCopy(file.Stream, CopyPath + StagedSuffix), file.Stream.Length);
    }

    private uint WriteCopy(Stream content, string path)
    {
        using var copy = fileSystem.FileStream(path, FileMode.Create);
        var checksum = DataVerificationHelper.CopyWithChecksum(content, copy.Stream);
        copy.Flush(toDisk: true);
        return checksum;
    }

    private void WriteFlushed(string path, byte[] content)
    {
        try
        {
            using var file = fileSystem.FileStream(path, FileMode.Create);
            file.Stream.Write(content);
            file.Flush(toDisk: true);
        }
        catch
        {
            fileSystem.File.Delete(path);
            throw;
        }
    }
}
