namespace Quarn.Core.Util;

public class FileSystemDirectory : IFileSystemDirectory
{
    public string[] GetDirectories(string path) => Directory.GetDirectories(path);

    public string[] GetFiles(string path) => Directory.GetFiles(path);

    public void CreateDirectory(string path) => Directory.CreateDirectory(path);

    public bool Exists(string path) => Directory.Exists(path);

    public void Delete(string path) => Directory.Delete(path);

    public void Delete(string path, bool recursive) => Directory.Delete(path, recursive);

    public void Move(string sourceDirName, string destDirName) => Directory.Move(sourceDirName, destDirName);
}
