/*
 * Maps relative paths to a folder of the disk and hands the work to System.IO. Reading a length,
 * deleting and opening first pass through GetSafePath, which throws for a path that leads out of
 * the folder; FileExists answers false instead. GetFullPath makes no such check, so new operations
 * must not use its result directly.
 */
namespace Spirefold;

/// <summary>A folder of the disk. What a manifest names outside of it is neither read nor written.</summary>
public sealed class StandardFileSystem : FileSystem
{
    private readonly string root;

    public StandardFileSystem(DlcFrameworkConfig config, string? rootPath, bool allowCreatingFolders)
        : base(config)
    {
        RootPath = string.IsNullOrEmpty(rootPath) ? Environment.CurrentDirectory : rootPath;
        AllowCreatingFolders = allowCreatingFolders;
        // Ends in a separator, so that with a root of /data/pack the path /data/pack2/x is not
        // taken to be inside.
        root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(RootPath)) + Path.DirectorySeparatorChar;
    }

    public string RootPath { get; }

    public bool AllowCreatingFolders { get; }

    public override bool CanCreateFiles => true;

    public override bool CanDeleteFiles => true;

    public override bool CanListAllFiles => true;

    public override bool CanGetFreeDiskSpace => true;

    public override bool CanSeek => true;

    /// <summary>
    /// Only joins the two: ".." stays in the result, and an absolute path replaces RootPath
    /// altogether.
    /// </summary>
    public override string GetFullPath(string relativePath) => Path.Combine(RootPath, relativePath);

    public override bool FileExists(string relativePath) => IsInside(relativePath) && File.Exists(GetFullPath(relativePath));

    public override long GetFileLength(string relativePath) => new FileInfo(GetSafePath(relativePath)).Length;

    public override void DeleteFile(string relativePath) => File.Delete(GetSafePath(relativePath));

    /// <summary>
    /// Cutting off the root gives the relative paths that the other methods expect.
    /// </summary>
    public override List<FileRef> ListAllFiles() =>
        [.. Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories).Select(path => new FileRef(this, path[root.Length..]))];

    public override long GetFreeDiskSpace() => new DriveInfo(root).AvailableFreeSpace;

    public override Stream Open(string relativePath, FileMode fileMode, FileAccess fileAccess, FileShare fileShare)
    {
        // Must come before the folder is created, or a path leading outside could leave folders
        // there.
        var path = GetSafePath(relativePath);
        if (AllowCreatingFolders && fileMode is (FileMode.CreateNew or FileMode.Create or FileMode.OpenOrCreate))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        }

        // Who reads doesn't mind others who do: two games may start from one package.
        return new FileStream(path, fileMode, fileAccess, fileAccess == FileAccess.Read ? fileShare | FileShare.Read : fileShare);
    }

    /// <summary>
    /// Path.GetFullPath resolves ".." first, so "a/../b" passes and "../b" does not.
    /// </summary>
    private bool IsInside(string relativePath) => Path.GetFullPath(GetFullPath(relativePath)).StartsWith(root, StringComparison.Ordinal);

    private string GetSafePath(string relativePath) =>
        IsInside(relativePath) ? GetFullPath(relativePath) : throw new IOException($"{relativePath} lies outside of {RootPath}.");
}
