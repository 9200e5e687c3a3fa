namespace Spirefold;

/// <summary>Content files that are needed together.</summary>
public sealed class ManifestGroup
{
    public string? Name { get; set; }

    /// <summary>Any JSON value; the content systems read it.</summary>
    public object? Meta { get; set; }

    /// <summary>Not part of the manifest's text.</summary>
    public string? Subdirectory { get; set; }

    public List<ManifestFile>? Files { get; set; }

    /// <summary>The groups that this one depends on: the manifest's own objects.</summary>
    public List<ManifestGroup>? Groups { get; set; }

    public ManifestFile? GetFileByPath(string path) =>
        Files?.Find(f => string.Equals(f.Path, path, StringComparison.OrdinalIgnoreCase));

    /// <summary>Adds every group that can be reached, which includes this one only where a path leads back.</summary>
    public void GetRecursiveDependencies(HashSet<ManifestGroup> dependencies)
    {
        foreach (var group in Groups ?? [])
        {
            if (dependencies.Add(group))
            {
                group.GetRecursiveDependencies(dependencies);
            }
        }
    }

    /// <summary>Only a text counts, not the JSON value true.</summary>
    public bool IsDebugOnly() =>
        Meta is IDictionary<string, object?> meta && DictionaryUtil.GetType<string>(meta, "debugOnly") is { } text
        && bool.TryParse(text, out var isDebugOnly) && isDebugOnly;
}
