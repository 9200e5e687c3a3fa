/*
 * Turns a manifest's JSON text back into Manifest, ManifestGroup and ManifestFile objects, the
 * reverse of ManifestSerializer. Deserialize parses the text to a dictionary, checks the hash
 * against the raw text if asked, then builds the groups and their files from the nested
 * dictionaries. One table of groups by name, made for each call, is handed to the group methods,
 * so that references between groups end up as shared objects.
 */
using System.Text;
using Quarn.Core.JsonUtil;
using Keys = Spirefold.ManifestSerializationKeys;

namespace Spirefold;

public static class ManifestDeserializer
{
    /// <exception cref="InvalidDataException">The text is no manifest, or a damaged one.</exception>
    public static Manifest Deserialize(string json, bool validateHash)
    {
        if (Json.Deserialize(json) is not Dictionary<string, object?> root)
        {
            throw new InvalidDataException("Failed to deserialize manifest from JSON.");
        }

        if (validateHash)
        {
            ValidateHash(root, json);
        }

        // Entries may name groups that come later. If A lists "B" first, GetOrCreateGroup makes B
        // with only its name and A keeps that object; B's own entry then finds it here and fills
        // it.
        var groups = new Dictionary<string, ManifestGroup>();
        return new Manifest
        {
            BuildTime = DictionaryUtil.GetNullableType<long>(root, Keys.BuildTime) ?? 0,
            AppVersion = DictionaryUtil.GetType<string>(root, Keys.AppVersion),
            Hash = DictionaryUtil.GetType<string>(root, Keys.Hash),
            Meta = root.GetValueOrDefault(Keys.Meta),
            Groups = DictionaryUtil.MapList<Dictionary<string, object?>, ManifestGroup>(root, Keys.Groups, g => DeserializeGroup(g, groups)),
        };
    }

    /// <summary>Works on the text as it is stored, so that spaces and the order of keys count too.</summary>
    public static void ValidateHash(IDictionary<string, object?> dict, string json)
    {
        if (!dict.TryGetValue(Keys.Hash, out var value) || value is null)
        {
            throw new InvalidDataException("Manifest hash is missing or null.");
        }

        if (value is not string hash)
        {
            throw new InvalidDataException($"Manifest hash is a {value.GetType().Name} but it needs to be a string.");
        }

        // Undoes the embedding: the hash was computed while the placeholder stood in its place, so
        // each occurrence is turned back before hashing. string.Replace throws ArgumentException
        // for an empty search text, so an empty hash skips it and goes straight to the comparison.
        var original = hash.Length == 0 ? json : json.Replace(hash, Manifest.kHashPlaceholder, StringComparison.Ordinal);
        if (HashUtil.ComputeSHA1HashString(Encoding.UTF8.GetBytes(original)) != hash)
        {
            throw new InvalidDataException("Manifest hash does not match its contents.");
        }
    }

    /// <param name="groupTable">A group that others name before it is defined is already there.</param>
    public static ManifestGroup DeserializeGroup(IDictionary<string, object?> dict, Dictionary<string, ManifestGroup> groupTable)
    {
        ArgumentNullException.ThrowIfNull(dict);
        var group = GetOrCreateGroup(DictionaryUtil.GetType<string>(dict, Keys.Name), groupTable);
        group.Meta = dict.TryGetValue(Keys.Meta, out var meta) ? meta : null;
        group.Files = DictionaryUtil.MapList<Dictionary<string, object?>, ManifestFile>(dict, Keys.Files, DeserializeFile);
        group.Groups = DictionaryUtil.MapList<string, ManifestGroup>(dict, Keys.Groups, name => GetOrCreateGroup(name, groupTable));
        return group;
    }

    public static ManifestGroup GetOrCreateGroup(string? name, Dictionary<string, ManifestGroup> groupTable)
    {
        // A group without a name couldn't be referred to or serve as a key, so null is refused.
        ArgumentNullException.ThrowIfNull(name);
        if (!groupTable.TryGetValue(name, out var group))
        {
            groupTable[name] = group = new ManifestGroup { Name = name };
        }

        return group;
    }

    public static ManifestFile DeserializeFile(IDictionary<string, object?> dict)
    {
        ArgumentNullException.ThrowIfNull(dict);
        var path = DictionaryUtil.GetType<string>(dict, Keys.Path);
        // The serializer leaves out false, 0 and null, so absent fields fall back to those values.
        // publishLocation is written for each file, so without it the entry is refused. Case is
        // ignored because the value is stored in lower case: "obsolete" becomes Obsolete.
        return new ManifestFile
        {
            Path = path,
            PublishLocation = DictionaryUtil.GetEnum<PublishLocation>(dict, Keys.PublishLocation, ignoreCase: true)
                ?? throw new InvalidDataException($"Failed to deserialize 'publishLocation' field for file '{path}'."),
            Meta = dict.TryGetValue(Keys.Meta, out var meta) ? meta : null,
            Compress = DictionaryUtil.GetNullableType<bool>(dict, Keys.Compress) ?? false,
            LoadableFromStreamingAssets = DictionaryUtil.GetNullableType<bool>(dict, Keys.LoadableFromStreamingAssets) ?? false,
            Hash = DictionaryUtil.GetType<string>(dict, Keys.Hash),
            Size = DictionaryUtil.GetNullableType<long>(dict, Keys.Size) ?? 0,
            CompressedHash = DictionaryUtil.GetType<string>(dict, Keys.CHash),
            CompressedSize = DictionaryUtil.GetNullableType<long>(dict, Keys.CSize) ?? 0,
        };
    }
}
