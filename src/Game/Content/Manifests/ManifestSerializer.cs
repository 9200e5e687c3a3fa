/*
 * Writes a manifest as JSON text by way of nested dictionaries, one for the manifest and one for
 * each group and file. Serialize first writes a placeholder where the hash belongs, hashes that
 * text, and then puts the result in the placeholder's place; ManifestDeserializer.ValidateHash
 * goes the same way backwards. Most fields are left out when they have their default value, and
 * the deserializer fills them in again.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text;
using Quarn.Core.JsonUtil;
using Keys = Spirefold.ManifestSerializationKeys;

namespace Spirefold;

public static class ManifestSerializer
{
    /// <param name="hash">The manifest's own hash, when it was asked for.</param>
    [return: NotNullIfNotNull(nameof(manifest))]
    public static string? Serialize(Manifest? manifest, bool humanReadable, bool computeAndEmbedHash, out string? hash)
    {
        hash = null;
        if (manifest is null)
        {
            return null;
        }

        // Groups refer to each other by name alone, so two of one name couldn't be told apart on
        // reading.
        manifest.AssertNoDuplicateGroupNames();
        var root = new Dictionary<string, object?>();
        AddFieldIfNotDefault(root, Keys.BuildTime, manifest.BuildTime);
        AddFieldIfNotDefault(root, Keys.AppVersion, manifest.AppVersion);
        root.Add(Keys.Hash, Manifest.kHashPlaceholder);
        AddFieldIfNotDefault(root, Keys.Meta, manifest.Meta);
        AddFieldIfNotDefault(root, Keys.Groups, manifest.Groups?.ConvertAll(SerializeGroup));
        var json = humanReadable ? Json.SerializeHumanReadable(root) : Json.Serialize(root);
        if (!computeAndEmbedHash)
        {
            // The placeholder stays in this text, so it has to be read with validateHash false.
            return json;
        }

        hash = HashUtil.ComputeSHA1HashString(Encoding.UTF8.GetBytes(json));
        return json.Replace(Manifest.kHashPlaceholder, hash, StringComparison.Ordinal);
    }

    [return: NotNullIfNotNull(nameof(group))]
    public static Dictionary<string, object?>? SerializeGroup(ManifestGroup? group)
    {
        if (group is null)
        {
            return null;
        }

        var fields = new Dictionary<string, object?>();
        AddFieldIfNotDefault(fields, Keys.Name, group.Name);
        AddFieldIfNotDefault(fields, Keys.Meta, group.Meta);
        AddFieldIfNotDefault(fields, Keys.Files, group.Files?.ConvertAll(SerializeFile));
        // Names only: writing the groups themselves would repeat shared ones and never end where
        // two depend on each other.
        AddFieldIfNotDefault(fields, Keys.Groups, group.Groups?.ConvertAll(static g => g.Name));
        return fields;
    }

    [return: NotNullIfNotNull(nameof(file))]
    public static Dictionary<string, object?>? SerializeFile(ManifestFile? file)
    {
        if (file is null)
        {
            return null;
        }

        var fields = new Dictionary<string, object?>();
        AddFieldIfNotDefault(fields, Keys.Path, file.Path);
        AddFieldIfNotDefault(fields, Keys.Meta, file.Meta);
        // Written even for Client, which is 0 and would be dropped as a default, because
        // DeserializeFile throws without this field.
        fields.Add(Keys.PublishLocation, file.PublishLocation.ToString().ToLowerInvariant());
        AddFieldIfNotDefault(fields, Keys.Compress, file.Compress);
        AddFieldIfNotDefault(fields, Keys.LoadableFromStreamingAssets, file.LoadableFromStreamingAssets);
        AddFieldIfNotDefault(fields, Keys.Hash, file.Hash);
        AddFieldIfNotDefault(fields, Keys.Size, file.Size);
        AddFieldIfNotDefault(fields, Keys.CHash, file.CompressedHash);
        AddFieldIfNotDefault(fields, Keys.CSize, file.CompressedSize);
        return fields;
    }

    public static void AddFieldIfNotDefault<T>(Dictionary<string, object?> dict, string key, T value)
    {
        // Drops null, 0 and false, but an empty string or list is written. A file's Meta is typed
        // object, so there 0 and false are kept and only null is dropped.
        if (!EqualityComparer<T>.Default.Equals(value, default))
        {
            dict.Add(key, value);
        }
    }
}
