using System.Runtime.InteropServices;

namespace Quarn.Core.Util;

public partial class FileSystemInMemory
{
    /// <summary>The one tree that the directory and the file part share.</summary>
    internal sealed class State(Dictionary<string, object> root, string cwd)
    {
        public static readonly string Separator = Path.DirectorySeparatorChar.ToString();

        private const int DiskFullError = 39;

        public bool StorageIsFull { get; set; }

        public string Absolute(string path) =>
            path.StartsWith(Separator, StringComparison.Ordinal) ? path : Path.Combine(cwd, path);

        /// <summary>The names on the way from the root.</summary>
        public string[] Split(string path) =>
            Absolute(path).Split([Path.DirectorySeparatorChar, Path.AltDirectorySeparatorChar], StringSplitOptions.RemoveEmptyEntries);

        /// <summary>Null when there is none and none is to be made. A file on the way throws.</summary>
        public Dictionary<string, object>? GetDirectory(string path, bool creating)
        {
            var directory = root;
            foreach (var name in Split(path))
            {
                if (!directory.TryGetValue(name, out var entry))
                {
                    if (!creating)
                    {
                        return null;
                    }

                    directory[name] = entry = new Dictionary<string, object>();
                }

                directory = entry as Dictionary<string, object> ?? throw new IOException("The directory specified by path is a file");
            }

            return directory;
        }

        public Dictionary<string, object>? FindParent(string path) =>
            Path.GetDirectoryName(path) is { } parent ? GetDirectory(parent, creating: false) : null;

        public Dictionary<string, object> GetParent(string path) => FindParent(path) ?? throw new DirectoryNotFoundException();

        public void RequireSpace()
        {
            if (StorageIsFull)
            {
                throw new ExternalException("Disk Full", DiskFullError);
            }
        }
    }
}
