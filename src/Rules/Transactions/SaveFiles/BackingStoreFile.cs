using Quarn.Core.QLogger;
using Quarn.Core.Util;
using FileSystem = Quarn.Core.Util.FileSystem;

namespace TransactionSystem;

public sealed class BackingStoreFile : BackingStoreBase
{
    /// <summary>What staged files are called, after the name of the file whose place they take.</summary>
    public const string StagedSuffix = ".temp";

    private readonly IFileSystem fileSystem;

    public BackingStoreFile(string path, IFileSystem? fileSystem = null)
    {
        ArgumentNullException.ThrowIfNull(path);
        Path = path;
        this.fileSystem = fileSystem ?? new FileSystem();
    }

    public string Path { get; }

    public string TempPath => Path + StagedSuffix;

    public override bool Exists => fileSystem.File.Exists(Path);

    /// <summary>The staged value is none: the commit deletes the file.</summary>
    public bool IsDeletion { get; private set; }

    public override Stream OpenRead() => new MemoryStream(fileSystem.File.ReadAllBytes(Path), writable: false);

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
            IsDeletion = !DataProvider.IsDataPresent;
            if (IsDeletion)
            {
                fileSystem.File.Delete(TempPath);
                log?.AppendLineFormat(LogLevel.Info, "{0}: Staged null.", TempPath);
            }
            else
            {
                var length = WriteAndVerify(DataProvider);
                log?.AppendLineFormat(LogLevel.Info, "{0}: Staged {1} bytes.", TempPath, length);
            }
        }
        catch
        {
            fileSystem.File.Delete(TempPath);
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

        if (IsDeletion)
        {
            fileSystem.File.Delete(Path);
        }
        else
        {
            fileSystem.File.Replace(TempPath, Path);
            log?.AppendLineFormat(LogLevel.Info, "Rename Staged: {0} to {1}", TempPath, Path);
        }

        DataProvider!.IsDirty = false;
        State = BackingStoreState.Committed;
    }

    public override void DeleteStagedData(OperationLog? log)
    {
        State = BackingStoreState.Committed;
        if (fileSystem.File.Exists(TempPath))
        {
            fileSystem.File.Delete(TempPath);
            log?.AppendLineFormat(LogLevel.Info, "Delete Staged: {0}", TempPath);
        }
    }

    public override void KeepCopy(string reason)
    {
        var content = fileSystem.File.ReadAllBytes(Path);
        var copy = Path + ".damaged";
        for (var number = 2; fileSystem.File.Exists(copy); number++)
        {
            if (fileSystem.File.ReadAllBytes(copy).AsSpan().SequenceEqual(content))
            {
                return;
            }

            copy = $"{Path}.damaged{number}";
        }

        using (var file = fileSystem.FileStream(copy, FileMode.Create))
        {
            file.Stream.Write(content);
            file.Flush(toDisk: true);
        }

        Log<BackingStoreFile>.Error("{0} is kept as {1}: {2}", Path, copy, reason);
    }

    // What the disk gives back is compared: a bad write must not take the place of a good file.
    private long WriteAndVerify(IBackingStoreDataProvider data)
    {
        using var file = fileSystem.FileStream(TempPath, FileMode.Create);
        data.CopyDataTo(file.Stream);
        file.Flush(toDisk: true);
        file.Stream.Position = 0;
        return data.VerifyData(file.Stream) ? file.Stream.Length : throw new IOException("Data verification failed.");
    }
}
