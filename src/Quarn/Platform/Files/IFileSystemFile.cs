namespace Quarn.Core.Util;

public interface IFileSystemFile
{
    void WriteAllText(string path, string contents);

    void WriteAllBytes(string path, byte[] bytes);

    string ReadAllText(string path);

    string[] ReadAllLines(string path);

    byte[] ReadAllBytes(string path);

    bool Exists(string path);

    void Move(string sourceFileName, string destFileName);

    /// <summary>Puts a file in the place of another, which may exist: at every moment one of the two is there.</summary>
    void Replace(string sourceFileName, string destFileName);

    void Delete(string path);

    void SetAttributes(string path, FileAttributes fileAttributes);
}
