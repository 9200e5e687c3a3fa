using System.Runtime.InteropServices;
using System.Text;
using Microsoft.Win32.SafeHandles;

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

    public void Flush(string path)
    {
        // It keeps such changes in their order by itself.
        if (OperatingSystem.IsWindows())
        {
            return;
        }

        // .NET opens no folders.
        using var folder = new SafeFileHandle(Open(Encoding.UTF8.GetBytes(path + '\0'), 0), ownsHandle: true);
        if (folder.IsInvalid)
        {
            throw new IOException($"{path} can't be opened: error {Marshal.GetLastPInvokeError()}.");
        }

        RandomAccess.FlushToDisk(folder);
    }

    [DllImport("libc", EntryPoint = "open", SetLastError = true)]
    private static extern int Open(byte[] path, int flags);
}
