using System.Collections;
using System.Security.Cryptography;
using Spirefold.Engine;

namespace Spirefold;

public sealed partial class KvAssetManager
{
    /// <summary>Where the program keeps the texts that it needs before any content.</summary>
    private const string StartupTexts = "Localization/Startup";

    /// <summary>The locale whose files are read ahead.</summary>
    private const string PreloadedLocale = "en_US";

    private static readonly List<FileRef> LocaleRefs = [];
    private static readonly Dictionary<string, byte[]> PreloadedLocales = [];

    /// <summary>Paths of all string tables of a locale, those of the program last.</summary>
    public static List<string> GetLocaleFiles(string localeCode) =>
    [
        .. LocaleRefs.Select(static file => file.FullPath).Where(path => path.Contains(localeCode, StringComparison.Ordinal)),
        $"{StartupTexts}/{localeCode}",
    ];

    /// <summary>A string table that was read ahead, or null.</summary>
    public static Stream? OpenLocaleStream(string pathToLoad) =>
        LocaleRefs.Exists(file => file.FullPath.EndsWith(pathToLoad, StringComparison.Ordinal)) && PreloadedLocales.TryGetValue(pathToLoad, out var bytes)
            ? new MemoryStream(bytes, writable: false)
            : null;

    public static void AddLocale(FileRef fileRef) => LocaleRefs.Add(fileRef);

    public static void RemoveLocale(FileRef fileRef) => LocaleRefs.Remove(fileRef);

    /// <summary>A routine that reads a string table ahead, when it is one of the locale that is played, and registers it.</summary>
    /// <param name="fileRef">Where it lies.</param>
    /// <param name="file">What the manifest says of it. With damaged texts the game must not go on.</param>
    public static IEnumerator PreloadLocale(FileRef fileRef, ManifestFile file)
    {
        var path = fileRef.FullPath;
        if (!path.Contains(PreloadedLocale, StringComparison.Ordinal) || PreloadedLocales.ContainsKey(path))
        {
            yield break;
        }

        byte[]? table = null;
        yield return LoadDataEngineWebRequest(path, bytes => table = bytes);
        if (table is null || (file.Hash is not null && !HashUtil.HashesAreEquivalent(file.Hash, SHA1.HashData(table))))
        {
            // The program's own texts, which tell of it, are still there.
            throw new InvalidDataException($"The game's file {file.Path} is missing or damaged.");
        }

        PreloadedLocales[path] = table;
        AddLocale(fileRef);
    }

    private static void ForgetLocales()
    {
        LocaleRefs.Clear();
        PreloadedLocales.Clear();
    }
}
