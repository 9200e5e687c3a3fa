namespace Spirefold.Engine;

internal sealed class NativeFile(string path)
{
    public string GetAbsolutePath() => Path.GetFullPath(path);

    public long GetUsableSpace() => new DriveInfo(GetAbsolutePath()).AvailableFreeSpace;
}
