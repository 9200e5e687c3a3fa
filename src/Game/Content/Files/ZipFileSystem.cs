/*
 * Serves the entries of a zip archive as read-only files. Subclasses supply the archive's bytes
 * through AcquireZipStream and take them back in ReleaseZipStream, and the code here pairs the two
 * calls even when reading fails. The first look-up reads the names and lengths into a table that
 * later look-ups share. Open checks that table, acquires the stream again and leaves its release
 * to the reader it returns.
 */
using System.IO.Compression;

namespace Spirefold;

/// <summary>The entries of a zip archive, to be read by their exact names.</summary>
public abstract class ZipFileSystem(DlcFrameworkConfig config) : FileSystem(config)
{
    private readonly Lock entriesLock = new();
    /// <summary>
    /// Null until a read succeeds, so a failed one is tried again at the next look-up. Once filled
    /// it is not refreshed. Guarded by entriesLock.
    /// </summary>
    private Dictionary<string, long>? lengths;

    public override bool CanCreateFiles => false;

    public override bool CanDeleteFiles => false;

    public override bool CanListAllFiles => false;

    public override bool CanGetFreeDiskSpace => false;

    public override bool CanSeek => false;

    public override bool FileExists(string relativePath) => ReadLengths().ContainsKey(relativePath);

    public override long GetFileLength(string relativePath) => ReadLengths().TryGetValue(relativePath, out var length)
        ? length
        : throw new IOException($"Cannot get file length: {GetFullPath(relativePath)}; it does not exist.");

    public override string GetFullPath(string relativePath) => "zip://" + relativePath;

    public override void DeleteFile(string relativePath) => throw new NotSupportedException();

    public override List<FileRef> ListAllFiles() => throw new NotSupportedException();

    public override long GetFreeDiskSpace() => throw new NotSupportedException();

    /// <summary>The archive is held until the stream is disposed.</summary>
    public override Stream Open(string relativePath, FileMode fileMode, FileAccess fileAccess, FileShare fileShare)
    {
        if (fileMode != FileMode.Open || fileAccess != FileAccess.Read)
        {
            throw new NotSupportedException("ZipFileSystem only supports FileMode.Open, FileAccess.Read.");
        }

        // Must come before the stream is acquired: the first look-up acquires and releases it too,
        // and would wait forever on a subclass that lends its stream to one holder at a time.
        if (!FileExists(relativePath))
        {
            throw new FileNotFoundException("File not found in ZIP file.", relativePath);
        }

        var stream = AcquireZipStream();
        ZipArchive? archive = null;
        try
        {
            // leaveOpen keeps the archive from closing the stream, whose fate ReleaseZipStream
            // decides; a shared stream has to outlive this archive.
            archive = new ZipArchive(stream, ZipArchiveMode.Read, leaveOpen: true);
            var entry = archive.GetEntry(relativePath) ?? throw new FileNotFoundException("File not found in ZIP file.", relativePath);
            return new ZipEntryReaderStream(entry.Open(), () => Release(archive, stream));
        }
        catch
        {
            // No reader exists yet to do the release. The archive is null here when its
            // constructor threw.
            Release(archive, stream);
            throw;
        }
    }

    /// <summary>Readable and seekable, at the archive's start.</summary>
    protected abstract Stream AcquireZipStream();

    protected abstract void ReleaseZipStream(Stream stream);

    private void Release(ZipArchive? archive, Stream stream)
    {
        archive?.Dispose();
        ReleaseZipStream(stream);
    }

    private Dictionary<string, long> ReadLengths()
    {
        lock (entriesLock)
        {
            if (lengths is null)
            {
                var stream = AcquireZipStream();
                try
                {
                    using var archive = new ZipArchive(stream, ZipArchiveMode.Read, leaveOpen: true);
                    // Lengths are uncompressed bytes. Two entries with the same full name make
                    // ToDictionary throw, and the table stays null.
                    lengths = archive.Entries.ToDictionary(static e => e.FullName, static e => e.Length);
                }
                finally
                {
                    ReleaseZipStream(stream);
                }
            }

            return lengths;
        }
    }
}
