using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Content.QLocalization;

/// <summary>Every text of the game by bundle and key. A text that cannot be made is logged, and its key stands in for it.</summary>
/// <param name="findResource">Opens a string table or the manifest.</param>
/// <param name="getLocaleFiles">Lists the string tables of a locale code; without it the manifest does.</param>
public sealed class Translator(
    LocalizationSettings settings,
    LocaleSelector selector,
    Func<string, StreamResult> findResource,
    Func<string, IEnumerable<string>>? getLocaleFiles = null)
{
    private readonly Dictionary<Locale, Dictionary<string, FastLocalizer>> localizers = [];

    /// <summary>May change what is looked up.</summary>
    public delegate void Interceptor(ref Locale locale, ref string bundleName, ref string key, ref object?[]? replacements);

    public Interceptor? LookupStringInterceptor { get; set; }

    /// <summary>The text with its placeholders filled by position.</summary>
    public string T(string bundleName, string key, params object?[]? replacements) => T(selector.CurrentLocale, bundleName, key, replacements);

    public string T(Locale locale, string bundleName, string key, params object?[]? replacements)
    {
        try
        {
            LookupStringInterceptor?.Invoke(ref locale, ref bundleName, ref key, ref replacements);
            if (Find(locale, bundleName) is { } localizer)
            {
                return localizer.Translate(bundleName, key, replacements);
            }

            Log<Translator>.Error("Error translating {0}/{1} for {2}.", bundleName, key, locale.Code);
        }
        catch (Exception error)
        {
            Log<Translator>.Error(error, "Error translating {0}/{1} for {2}.", bundleName, key, locale.Code);
        }

        return key;
    }

    /// <summary>The text with its placeholders filled by name. Names that it does not have are ignored.</summary>
    public string TNamed(string bundleName, string key, IReadOnlyDictionary<string, object?>? namedReplacements) =>
        TNamed(selector.CurrentLocale, bundleName, key, namedReplacements);

    public string TNamed(Locale locale, string bundleName, string key, IReadOnlyDictionary<string, object?>? namedReplacements)
    {
        if (namedReplacements is null || Find(locale, bundleName)?.GetNamedReplacements(bundleName, key) is not { } names)
        {
            return T(locale, bundleName, key, null);
        }

        var replacements = new object?[names.Count];
        foreach (var (name, index) in names)
        {
            if (index >= 0 && index < replacements.Length && namedReplacements.TryGetValue(name, out var value))
            {
                replacements[index] = value;
            }
        }

        return T(locale, bundleName, key, replacements);
    }

    /// <summary>Names and values in turn.</summary>
    public string TNamed2(string bundleName, string key, params object?[]? namedReplacements) =>
        TNamed2(selector.CurrentLocale, bundleName, key, namedReplacements);

    public string TNamed2(Locale locale, string bundleName, string key, params object?[]? namedReplacements)
    {
        Dictionary<string, object?>? map = namedReplacements is null ? null : [];
        foreach (var pair in (namedReplacements ?? []).Chunk(2))
        {
            map![StringUtil.ToStringInvariant(pair[0])] = pair.ElementAtOrDefault(1);
        }

        return TNamed(locale, bundleName, key, map);
    }

    /// <summary>Words to be put into another text, in the form for the count.</summary>
    public LocalizerToken TK(string bundleName, string key, decimal? count = null) => TK(selector.CurrentLocale, bundleName, key, count);

    /// <inheritdoc cref="TK(string, string, decimal?)"/>
    /// <param name="attribute">As in <see cref="LocStringAttributes.With"/>.</param>
    public LocalizerToken TK(string bundleName, string key, string? attribute, decimal? count)
    {
        var token = TK(selector.CurrentLocale, bundleName, key, count);
        token.Attributes = token.Attributes.With(attribute);
        return token;
    }

    public LocalizerToken TK(Locale locale, string bundleName, string key, decimal? count = null)
    {
        try
        {
            object?[]? none = null;
            LookupStringInterceptor?.Invoke(ref locale, ref bundleName, ref key, ref none);
            if (Find(locale, bundleName) is { } localizer)
            {
                return localizer.CreateToken(bundleName, key, count);
            }

            Log<Translator>.Error("Error creating token for {0}/{1}.", bundleName, key);
        }
        catch (Exception error)
        {
            Log<Translator>.Error(error, "Error creating token for {0}/{1}.", bundleName, key);
        }

        return new LocalizerToken(locale, "");
    }

    /// <summary>A proper name to be put into a text.</summary>
    public LocalizerToken TN(string name, Gender? gender = null) => TN(selector.CurrentLocale, name, gender);

    /// <summary>The gender is "fem" or "masc"; for any other there is no token.</summary>
    public LocalizerToken? TN(string name, string gender) => ParseGender(gender) is { } known ? TN(name, known) : null;

    public LocalizerToken TN(Locale locale, string name, Gender? gender = null) =>
        new(locale, name) { Attributes = new LocStringAttributes { Gender = gender, IsName = true } };

    /// <summary>Nothing but a gender.</summary>
    public LocalizerToken TS(Gender? gender) => TN("", gender);

    /// <inheritdoc cref="TN(string, string)"/>
    public LocalizerToken? TS(string gender) => TN("", gender);

    /// <summary>Shortens a text to about the limit, at a word's end if there is one within the range around it.</summary>
    public string Truncate(string str, int limit, int modRange) =>
        localizers.GetValueOrDefault(selector.CurrentLocale)?.Values.FirstOrDefault()?.Truncate(str, limit, modRange) ?? str;

    /// <summary>The text with the names of its placeholders.</summary>
    public string? GetOriginalString(string bundleName, string key)
    {
        if (Find(selector.CurrentLocale, bundleName) is { } localizer)
        {
            return localizer.GetOriginalString(bundleName, key);
        }

        Log<Translator>.Error("Error translating {0}/{1} for {2}.", bundleName, key, selector.CurrentLocale.Code);
        return key;
    }

    public bool Exists(string bundleName, string key) => Exists(selector.CurrentLocale, bundleName, key);

    public bool Exists(Locale locale, string bundleName, string key)
    {
        if (Find(locale, bundleName) is { } localizer)
        {
            return localizer.Exists(bundleName, key);
        }

        Log<Translator>.Error("Error checking if {0}/{1} exists.", bundleName, key);
        return false;
    }

    /// <summary>Loads the current or the given locale's tables anew, or only the table of that name. A damaged table takes the locale's other texts with it; a missing one leaves those before it.</summary>
    public Result<LoadError> ReloadStrings(Locale? locale = null, string? bundleName = null)
    {
        locale ??= selector.CurrentLocale;
        Log<Translator>.Trace("Reloading all strings for locale {0}.", locale.Code);
        UnloadStrings(locale, bundleName);
        localizers.TryAdd(locale, []);

        var files = getLocaleFiles is null
            ? ReadManifest()
            : Result<IEnumerable<string>, LoadError>.Success(getLocaleFiles(locale.Code));
        if (!files.IsSuccessful)
        {
            return files;
        }

        foreach (var file in files.SuccessValue)
        {
            var name = file[(file.LastIndexOf('/') + 1)..];
            if (bundleName is not null && bundleName != name)
            {
                continue;
            }

            var result = Load(locale, bundleName, name, getLocaleFiles is null ? $"{file}/{locale.Code}" : file);
            if (!result.IsSuccessful)
            {
                return result;
            }
        }

        return Result<LoadError>.Success();
    }

    public void UnloadStrings(Locale? locale = null, string? bundleName = null)
    {
        locale ??= selector.CurrentLocale;
        if (bundleName is null)
        {
            localizers.Remove(locale);
        }
        else if (localizers.TryGetValue(locale, out var bundles))
        {
            bundles.Remove(bundleName);
        }
    }

    private static Gender? ParseGender(string gender) =>
        gender.Equals("fem", StringComparison.OrdinalIgnoreCase) ? Gender.Feminine
        : gender.Equals("masc", StringComparison.OrdinalIgnoreCase) ? Gender.Masculine
        : null;

    private FastLocalizer? Find(Locale locale, string bundleName) =>
        localizers.TryGetValue(locale, out var bundles) ? bundles.GetValueOrDefault(bundleName) : null;

    private Result<IEnumerable<string>, LoadError> ReadManifest()
    {
        var manifest = findResource(settings.ManifestFile);
        if (!manifest.IsSuccessful)
        {
            return Result<IEnumerable<string>, LoadError>.Error(manifest.ErrorInfo!);
        }

        try
        {
            using var reader = new StreamReader(manifest.Stream!);
            return Result<IEnumerable<string>, LoadError>.Success(reader.ReadToEnd().Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries));
        }
        catch (Exception error)
        {
            Log<Translator>.Error(error, "Could not load data from manifest stream: {0}", settings.ManifestFile);
            return Result<IEnumerable<string>, LoadError>.Error(LoadError.Unknown, $"Could not read from stream: {settings.ManifestFile}", exception: error);
        }
    }

    // A table named like a known bundle adds to it; otherwise its bundles take the places of those with the same names.
    private Result<LoadError> Load(Locale locale, string? bundleName, string name, string path)
    {
        Log<Translator>.Debug("Loading strings for locale {0}, bundle {1} from {2}.", locale.Code, name, path);
        var resource = findResource(path);
        if (!resource.IsSuccessful)
        {
            Log<Translator>.Warn(resource.ErrorInfo!.Message);
            return resource;
        }

        using var stream = resource.Stream!;
        var localizer = Find(locale, name) ?? new FastLocalizer(locale, settings);
        var result = localizer.LoadStringData(stream);
        if (!result.IsSuccessful)
        {
            UnloadStrings(locale, bundleName);
            return result;
        }

        foreach (var bundle in localizer.Bundles)
        {
            localizers[locale][bundle] = localizer;
        }

        return result;
    }
}
