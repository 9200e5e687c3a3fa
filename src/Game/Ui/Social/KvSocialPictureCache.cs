using System.Text;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Pictures of friends, by their address and size. The latest stay in memory, and files spare the next start the way; these are cleared
/// away after some days, when they take too much room.
/// </summary>
public sealed partial class KvSocialPictureCache
{
    private const long kMaxBytesAllowedOnDisk = 1 << 20;
    private const int kImagesToKeepInMemory = 150;
    private const string kImagePath = "socialimages";
    private const string kForceCleanCache = "ForceCleanSocialImagesCache";

    private static readonly TimeSpan kTimeToKeepFiles = TimeSpan.FromDays(10);
    private static readonly PerHost<KvSocialPictureCache> Current = new(static () => new KvSocialPictureCache());

    private readonly Dictionary<int, HandlesHolder> cache = [];
    private readonly string folderPath = Path.Combine(DataFolder.Path, kImagePath);

    /// <summary>The oldest first.</summary>
    private readonly List<FileInfo> files = [];

    private KvSocialPictureCache()
    {
        try
        {
            if (Directory.Exists(folderPath) && Preferences.GetInt(kForceCleanCache, 1) != 0)
            {
                Directory.Delete(folderPath, recursive: true);
                Preferences.Set(kForceCleanCache, 0);
                PlayerPrefsUtils.Save(nameof(KvSocialPictureCache));
            }

            files.AddRange(Directory.CreateDirectory(folderPath).GetFiles().OrderBy(static f => f.LastWriteTimeUtc));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Then every picture is fetched anew.
        }

        PurgeUnwantedFiles();
    }

    private static KvSocialPictureCache Instance => Current.Value;

    public static long GetDiskSpaceUsed() => Instance.files.Sum(static f => f.Exists ? f.Length : 0);

    /// <summary>In memory, for each size.</summary>
    public static int NumTextureForSize(int size) => size switch
    {
        <= 64 => 64,
        <= 128 => 32,
        _ => 16,
    };

    private static string UrlToFullPath(string url, int size)
    {
        var hash = DataVerificationHelper.GetChecksum(Encoding.UTF8.GetBytes("profile/" + url));
        return Path.Combine(Instance.folderPath, $"{hash:X8}{size & 0xFFFF:x4}{size & 0xFFFF:x4}");
    }

    private static HandlesHolder HandleHolderForSize(int size)
    {
        if (!Instance.cache.TryGetValue(size, out var holder))
        {
            Instance.cache[size] = holder = new HandlesHolder(NumTextureForSize(size));
        }

        return holder;
    }

    /// <summary>Never takes a young file.</summary>
    private void PurgeUnwantedFiles()
    {
        var end = QuarnUtil.CurrentTime.ToUniversalTime() - kTimeToKeepFiles;
        for (var used = files.Sum(static f => f.Exists ? f.Length : 0); used > kMaxBytesAllowedOnDisk && files is [var oldest, ..] && oldest.LastWriteTimeUtc < end;)
        {
            files.RemoveAt(0);
            try
            {
                used -= oldest.Length;
                oldest.Delete();
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                // Somebody else took it, or keeps it.
            }
        }
    }

    private sealed record HandlesHolder(int MaxResidentCount)
    {
        /// <summary>The one that was asked for last is the last.</summary>
        public List<Handle> Handles { get; } = [];

        /// <summary>They stay.</summary>
        public List<Handle> PersistentHandles { get; } = [];
    }
}
