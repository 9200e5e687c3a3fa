/*
 * Stores each text as one preference value. Saving, loading, checking and deleting build the key
 * with GenerateStorageId, so they agree on where a text lies. Writes and deletions are followed by
 * a Save of the preferences. An exception while writing is logged and becomes false.
 */
using Quarn.Core.QLogger;
using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>For platforms without files: texts among the preferences.</summary>
public sealed class PreferencesIOService(PreferencesBase prefs, string prefsPrefix = "") : IOServiceBase
{
    public static bool IsSupported => true;

    public override bool SaveString(string id, string obj, string extensionName)
    {
        // An empty text is refused because LoadString reports an empty value as a failure and
        // could not give it back.
        if (string.IsNullOrEmpty(id) || string.IsNullOrEmpty(obj))
        {
            Log<PreferencesIOService>.Warn(string.IsNullOrEmpty(id) ? "Key name is not specified" : "Empty contents to save");
            return false;
        }

        var key = GenerateStorageId(id, extensionName);
        try
        {
            prefs.SetString(key, obj);
            prefs.Save();
            return true;
        }
        catch (Exception exception)
        {
            Log<PreferencesIOService>.Error(exception, "Failed to save data to key {0}", key);
            return false;
        }
    }

    public override bool Exists(string id, string extensionName) => prefs.HasKey(GenerateStorageId(id, extensionName));

    public override void Delete(string id, string extensionName)
    {
        if (Exists(id, extensionName))
        {
            prefs.DeleteKey(GenerateStorageId(id, extensionName));
            prefs.Save();
        }
    }

    public override Result<string, ErrorInfo> LoadString(string id, string extensionName) =>
        prefs.GetString(GenerateStorageId(id, extensionName)) is { Length: > 0 } text
            ? Result<string, ErrorInfo>.Success(text)
            : Failed($"Failed to load value of key {id}", null);

    /// <summary>
    /// With prefix "shop", id "requests" and extension "json" the key is "shop-requests-json";
    /// without a prefix it is "requests" alone, so ids must then differ by themselves. Changing
    /// this form makes stored texts unreachable.
    /// </summary>
    public override string GenerateStorageId(string id, string extensionName) =>
        string.IsNullOrEmpty(prefsPrefix) ? id : $"{prefsPrefix}-{id}-{extensionName}";
}
