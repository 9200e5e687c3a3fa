/*
 * Chooses in the constructor between a disk folder and an archive, then passes reads on to the
 * file system it picked. Files() refuses use after disposal, and Locate puts the archive's inner
 * folder before the path; the two go together in each forwarded call. This object owns the inner
 * file system and disposes it. Creating, deleting and listing are turned down in both cases, even
 * where the inner one could do them.
 */
using System.Text.RegularExpressions;

namespace Spirefold;

/// <summary>Reads what came with a program: a folder of the disk, or one inside of an installed archive, as jar:file://ARCHIVE!/FOLDER.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed partial class StreamingAssetsFileSystem : FileSystem
{
    private readonly string rootPath;
    private readonly FileSystem files;

    /// <summary>The folder inside of the archive; null on the disk.</summary>
    private readonly string? prefix;

    public StreamingAssetsFileSystem(DlcFrameworkConfig config, string rootPath)
        : base(config)
    {
        this.rootPath = rootPath;
        // A path that doesn't match the pattern is taken as a folder of the disk, and prefix then
        // stays null.
        var archived = ArchivedFolder().Match(rootPath);
        if (!archived.Success)
        {
            files = new StandardFileSystem(config, rootPath, allowCreatingFolders: false);
            return;
        }

        // The assets lie in the first of the archives into which a program may be split.
        var archive = archived.Groups["apkPath"].Value;
        // Swaps the file name and keeps the folder: /x/split_a.apk becomes /x/base.apk. Without a
        // slash LastIndexOf gives -1, the slice is empty and base.apk alone remains.
        files = new ZipFileSystem_Path(config, archive[..(archive.LastIndexOf('/') + 1)] + "base.apk");
        prefix = archived.Groups["internalPath"].Value;
    }

    public override bool CanCreateFiles => false;

    public override bool CanDeleteFiles => false;

    public override bool CanListAllFiles => false;

    public override bool CanGetFreeDiskSpace => false;

    /// <summary>
    /// Answers false after disposal, where the methods that go through Files() throw.
    /// </summary>
    public override bool CanSeek => !IsDisposed && files.CanSeek;

    /// <summary>
    /// Built from the path as it was given, so for an archive it still names the original one and
    /// not base.apk. It identifies a file; reading goes through Locate.
    /// </summary>
    public override string GetFullPath(string relativePath) => Path.Combine(rootPath, relativePath);

    public override bool FileExists(string relativePath) => Files().FileExists(Locate(relativePath));

    public override long GetFileLength(string relativePath) => Files().GetFileLength(Locate(relativePath));

    public override Stream Open(string relativePath, FileMode fileMode, FileAccess fileAccess, FileShare fileShare) =>
        (fileMode, fileAccess) == (FileMode.Open, FileAccess.Read)
            ? Files().Open(Locate(relativePath), fileMode, fileAccess, fileShare)
            : throw new NotSupportedException("StreamingAssetsFileSystem only supports FileMode.Open, FileAccess.Read.");

    public override void DeleteFile(string relativePath) => throw new NotSupportedException("Deleting files from StreamingAssets is not supported.");

    public override List<FileRef> ListAllFiles() => throw new NotSupportedException();

    public override long GetFreeDiskSpace() => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        if (disposing && !IsDisposed)
        {
            files.Dispose();
        }

        base.Dispose(disposing);
    }

    /// <summary>
    /// The first group is lazy and ends at the first "!/"; the rest, which may be empty, is the
    /// inner folder.
    /// </summary>
    [GeneratedRegex("jar:file://(?<apkPath>.*?)!/(?<internalPath>.*)")]
    private static partial Regex ArchivedFolder();

    /// <summary>
    /// The prefix "assets/" and "a/b.bin" give "assets/a/b.bin". On the disk, or at the archive's
    /// top, the path stays as it is, without a leading slash.
    /// </summary>
    private string Locate(string relativePath) => string.IsNullOrEmpty(prefix) ? relativePath : $"{prefix.TrimEnd('/')}/{relativePath}";

    private FileSystem Files()
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        return files;
    }
}
