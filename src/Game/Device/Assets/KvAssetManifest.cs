using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Spirefold;

/// <summary>One delivery of content as a short text: a key, a colon and a value on each line, and a last line that tells that it is whole.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public sealed partial class KvAssetManifest
{
    /// <summary>In the name of a file that is only listed.</summary>
    public const string kObsoleteHash = "00000000000000000000000000000000";

    private const int newlyWrittenManifestFormat = 1;
    private const string EndOfFile = "EndOfFile";

    /// <summary>The larger is the newer.</summary>
    public long BuildTime { get; set; }

    public long AppVersionRequiredByDLC { get; set; }

    public bool MustDownloadImmediately { get; set; }

    public List<string> AllProtoDBs { get; } = [];

    public List<string> AllLocales { get; } = [];

    public List<string> AllAssetBundles { get; } = [];

    public IEnumerable<string> AllFiles => [.. AllProtoDBs, .. AllLocales, .. AllAssetBundles];

    public IEnumerable<string> AllFilesWithoutHashes => AllFiles.Select(StripHashIfPresent);

    /// <summary>Without their hashes; string tables don't count.</summary>
    public IEnumerable<string> AllBlobDependentFiles => LoadableProtoDBs.Concat(LoadableAssetBundles).Select(StripHashIfPresent);

    public IEnumerable<string> LoadableProtoDBs => AllProtoDBs.Where(IsLoadable);

    public IEnumerable<string> LoadableLocales => AllLocales.Where(IsLoadable);

    public IEnumerable<string> LoadableAssetBundles => AllAssetBundles.Where(IsLoadable);

    public IEnumerable<string> AllLoadableFiles => AllFiles.Where(IsLoadable);

    /// <summary>Null for a text that was cut. Lines that make no sense are skipped, and numbers that are none count as 0.</summary>
    public static KvAssetManifest? ParseOrNull(string manifestFileText)
    {
        var lines = manifestFileText.Split(['\n', '\r'], StringSplitOptions.RemoveEmptyEntries);
        if (!lines.Contains(EndOfFile))
        {
            return null;
        }

        var manifest = new KvAssetManifest();
        foreach (var line in lines)
        {
            if (line.Split(':', StringSplitOptions.RemoveEmptyEntries) is [var key, var value, ..] && value.Trim() is { Length: > 0 } text)
            {
                manifest.Take(key, text);
            }
        }

        return manifest;
    }

    /// <summary>Leaves out the first 32 hexadecimal digits in a row.</summary>
    public static string StripHashIfPresent(string filename) => HashPattern().Replace(filename, "", 1);

    /// <summary>Whether two names are versions of one file.</summary>
    public static bool IsCounterpart(string name1, string name2) =>
        name1.Length == name2.Length && StripHashIfPresent(name1) == StripHashIfPresent(name2);

    /// <summary>Adds what has no counterpart yet.</summary>
    public static void MergeLists<T>(List<T> mergedList, IEnumerable<T> newList, Func<T, string>? getElementName = null)
    {
        getElementName ??= static element => Convert.ToString(element, CultureInfo.InvariantCulture) ?? "";
        foreach (var element in newList)
        {
            if (!mergedList.Exists(merged => IsCounterpart(getElementName(merged), getElementName(element))))
            {
                mergedList.Add(element);
            }
        }
    }

    /// <summary>The newer one with what only the older one has. A manifest for another version of the program is left out.</summary>
    public static KvAssetManifest? MergePair(KvAssetManifest? m1, KvAssetManifest? m2)
    {
        if (!IsAccepted(m1) || !IsAccepted(m2))
        {
            return IsAccepted(m1) ? m1 : IsAccepted(m2) ? m2 : null;
        }

        var (newer, older) = m1!.BuildTime < m2!.BuildTime ? (m2, m1) : (m1, m2);
        var merged = new KvAssetManifest { BuildTime = newer.BuildTime, AppVersionRequiredByDLC = newer.AppVersionRequiredByDLC };
        merged.AllProtoDBs.AddRange(newer.AllProtoDBs);
        merged.AllLocales.AddRange(newer.AllLocales);
        merged.AllAssetBundles.AddRange(newer.AllAssetBundles);
        MergeLists(merged.AllProtoDBs, older.AllProtoDBs);
        MergeLists(merged.AllLocales, older.AllLocales);
        MergeLists(merged.AllAssetBundles, older.AllAssetBundles);
        return merged;
    }

    public static KvAssetManifest? Merge(params KvAssetManifest?[] manifests) => manifests.Aggregate((KvAssetManifest?)null, MergePair);

    public void SaveToTextWriter(TextWriter writer)
    {
        writer.WriteLine($"ManifestFormat:{newlyWrittenManifestFormat}");
        writer.WriteLine(string.Create(CultureInfo.InvariantCulture, $"BuildTime:{BuildTime}"));
        writer.WriteLine(string.Create(CultureInfo.InvariantCulture, $"AppVersionRequiredByDLC:{AppVersionRequiredByDLC}"));
        writer.WriteLine($"MustDownloadImmediately:{MustDownloadImmediately}");
        AllProtoDBs.ForEach(name => writer.WriteLine($"ProtoDB:{name}"));
        AllLocales.ForEach(name => writer.WriteLine($"Locale:{name}"));
        AllAssetBundles.ForEach(name => writer.WriteLine($"Bundle:{name}"));
        writer.WriteLine(EndOfFile);
    }

    public void SaveToFile(string path) => File.WriteAllText(path, ToString(), new UTF8Encoding(encoderShouldEmitUTF8Identifier: false));

    public override string ToString()
    {
        using var writer = new StringWriter(CultureInfo.InvariantCulture);
        SaveToTextWriter(writer);
        return writer.ToString();
    }

    private static bool IsLoadable(string name) => !name.Contains(kObsoleteHash, StringComparison.Ordinal);

    private static bool IsAccepted(KvAssetManifest? manifest) => manifest?.AppVersionRequiredByDLC == QuarnConstants.AppVersionRequiredByDLC;

    [GeneratedRegex("[0-9A-Fa-f]{32}")]
    private static partial Regex HashPattern();

    private void Take(string key, string value)
    {
        switch (key)
        {
            case "BuildTime":
                BuildTime = ReadNumber(value);
                break;

            // Older writers leave out a letter.
            case "AppVersionRequiredByDLC" or "AppVersionRequredByDLC":
                AppVersionRequiredByDLC = ReadNumber(value);
                break;
            case "MustDownloadImmediately":
                MustDownloadImmediately = bool.TryParse(value, out var flag) && flag;
                break;
            case "ProtoDB":
                AllProtoDBs.Add(value);
                break;
            case "Locale":
                AllLocales.Add(value);
                break;
            case "Bundle":
                AllAssetBundles.Add(value);
                break;
        }
    }

    private static long ReadNumber(string value) => long.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
