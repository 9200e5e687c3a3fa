using System.Diagnostics.CodeAnalysis;
using System.Text.Json;

namespace Spirefold.Engine;

/// <summary>
/// Small named values that outlive the program: 32-bit integers, floats and texts. Any thread may use them.
/// Reads never touch the disk. A key that is missing, or holds another type, gives the default that was asked for.
/// </summary>
public static class Preferences
{
    private static readonly Lock Gate = new();
    private static readonly Lock Writing = new();
    private static Dictionary<string, object>? loaded;
    private static bool hasChanged;

    private static string FilePath => Path.Combine(DataFolder.Path, "preferences.json");

    public static int GetInt(string key, int missing = 0) => Find(key) is int value ? value : missing;

    public static float GetFloat(string key, float missing = 0) => Find(key) is float value ? value : missing;

    public static string GetText(string key) => GetText(key, "");

    [return: NotNullIfNotNull(nameof(missing))]
    public static string? GetText(string key, string? missing) => Find(key) as string ?? missing;

    public static bool Has(string key) => Find(key) is not null;

    public static void Set(string key, int value) => Put(key, value);

    public static void Set(string key, float value) => Put(key, value);

    public static void Set(string key, string value) => Put(key, value);

    public static void Delete(string key)
    {
        lock (Gate)
        {
            hasChanged |= Load().Remove(key);
        }
    }

    public static void DeleteAll()
    {
        lock (Gate)
        {
            hasChanged |= Load().Count > 0;
            Load().Clear();
        }
    }

    /// <summary>Makes all changes durable. A normal end of the program and minimising its window do the same.</summary>
    /// <exception cref="PreferencesException">The file could not be written.</exception>
    public static void Save()
    {
        lock (Writing)
        {
            PreferencesContent content;
            lock (Gate)
            {
                if (!hasChanged)
                {
                    return;
                }

                (content, hasChanged) = (PreferencesContent.Of(Load()), false);
            }

            // Meanwhile others read and change.
            try
            {
                AtomicFile.Write(FilePath, JsonSerializer.SerializeToUtf8Bytes(content, PreferencesJson.Default.PreferencesContent));
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                lock (Gate)
                {
                    hasChanged = true;
                }

                throw new PreferencesException($"The preferences could not be written: {exception.Message}", exception);
            }
        }
    }

    internal static void SaveOrLog()
    {
        try
        {
            Save();
        }
        catch (PreferencesException exception)
        {
            EngineConsole.Exception(exception);
        }
    }

    /// <summary>Another program may have written the file: it is read anew, unless there are changes to be saved.</summary>
    public static void Refresh()
    {
        lock (Gate)
        {
            loaded = hasChanged ? loaded : null;
        }
    }

    /// <summary>Reads the file anew at the next use.</summary>
    internal static void Forget()
    {
        lock (Gate)
        {
            (loaded, hasChanged) = (null, false);
        }
    }

    private static object? Find(string key)
    {
        lock (Gate)
        {
            return Load().GetValueOrDefault(key);
        }
    }

    private static void Put(string key, object value)
    {
        lock (Gate)
        {
            hasChanged |= !value.Equals(Load().GetValueOrDefault(key));
            Load()[key] = value;
        }
    }

    private static Dictionary<string, object> Load() => loaded ??= Read();

    private static Dictionary<string, object> Read()
    {
        if (!File.Exists(FilePath))
        {
            return [];
        }

        try
        {
            var content = JsonSerializer.Deserialize(File.ReadAllBytes(FilePath), PreferencesJson.Default.PreferencesContent);
            return content?.ToValues() ?? throw new JsonException("it holds nothing");
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            AtomicFile.KeepAside(FilePath, exception.Message);
            return [];
        }
    }
}
