/*
 * Keeps an override as a text file in the data folder; that the file exists makes it active.
 * PellionKeyChainHelper calls these methods by name, so names and parameter order must fit its
 * calls.
 */
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The desktop's store of developer overrides: a file for each key.</summary>
internal sealed class PellionSharedFiles
{
    public static string DoesSharedFileExist(object context, string key) => File.Exists(PathOf(key)) ? "true" : "false";

    /// <summary>
    /// Throws when there is no file for the key.
    /// </summary>
    public static string ReadFileFromSharedContext(object context, string key) => File.ReadAllText(PathOf(key));

    public static void WriteFileToSharedContext(object context, string key, string value) => File.WriteAllText(PathOf(key), value);

    public static void RemoveSharedFile(object context, string key) => File.Delete(PathOf(key));

    /// <summary>
    /// Only the last part of a key names the file, so "a/b" and "c/b" would share one.
    /// </summary>
    private static string PathOf(string key) => Path.Combine(DataFolder.Path, Path.GetFileName(key));
}
