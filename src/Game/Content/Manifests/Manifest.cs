namespace Spirefold;

/// <summary>The list of all content files, in groups.</summary>
public sealed class Manifest
{
    public const string kHashPlaceholder = "##HASH_PLACEHOLDER##";
    public const string kDefaultInputFilename = "manifest.json";
    public const string kDefaultOutputFilename = "manifest.zip";

    public delegate bool FileFilter(ManifestFile file);

    /// <summary>Only orders manifests: the larger is the newer.</summary>
    public long BuildTime { get; set; }

    public string? AppVersion { get; set; }

    /// <summary>Of the manifest's own text, with the placeholder in the hash's place.</summary>
    public string? Hash { get; set; }

    /// <summary>Any JSON value.</summary>
    public object? Meta { get; set; }

    public List<ManifestGroup>? Groups { get; set; }

    public ManifestGroup? GetGroupByName(string groupName) =>
        Groups?.Find(g => string.Equals(g.Name, groupName, StringComparison.OrdinalIgnoreCase));

    /// <summary>Copies of the entries, with their group's subdirectory in front of the path.</summary>
    public IEnumerable<ManifestFile> AllFiles(FileFilter? filter = null)
    {
        foreach (var group in Groups ?? [])
        {
            foreach (var file in group.Files ?? [])
            {
                if (filter?.Invoke(file) != false)
                {
                    yield return new ManifestFile(file) { Path = group.Subdirectory is { } folder ? Path.Combine(folder, file.Path ?? "") : file.Path };
                }
            }
        }
    }

    public void AssertNoDuplicateGroupNames()
    {
        var doubles = (Groups ?? []).GroupBy(static g => g.Name).Where(static g => g.Count() > 1).Select(static g => $" \"{g.Key}\"").ToArray();
        if (doubles.Length > 0)
        {
            throw new InvalidDataException("Manifest contains groups with the same name:" + string.Concat(doubles));
        }
    }

    public static class FileFilters
    {
        public static readonly FileFilter DownloadableOnly = static f => f.PublishLocation == PublishLocation.Download;
        public static readonly FileFilter ClientOnly = static f => f.PublishLocation == PublishLocation.Client;
        public static readonly FileFilter DownloadableAndClient = static f => f.PublishLocation != PublishLocation.Obsolete;
    }
}
