namespace Quarn.Core.Util;

public interface IFileSystemDirectory
{
    string[] GetDirectories(string path);

    string[] GetFiles(string path);

    /// <summary>Makes every missing level.</summary>
    void CreateDirectory(string path);

    bool Exists(string path);

    /// <summary>Only an empty one.</summary>
    void Delete(string path);

    void Delete(string path, bool recursive);

    void Move(string sourceDirName, string destDirName);

    /// <summary>Waits until the disk knows its files by name. Until then a power cut can undo renames and deletions, in any order.</summary>
    void Flush(string path);
}
