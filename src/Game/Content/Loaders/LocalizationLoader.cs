/*
 * Routes string tables to KvAssetManager and has the strings reloaded once after a run, not after
 * each table.
 */
using System.Collections;

namespace Spirefold;

/// <summary>String tables.</summary>
/// <param name="reloadStrings">Called after every run: the tables may have changed.</param>
public sealed class LocalizationLoader(string extensionToLoad, Action reloadStrings) : DlcFileLoader
{
    /// <summary>
    /// The comparison is ordinal, so the case of the extension counts. The path must not be null.
    /// </summary>
    public bool CanLoadFile(ManifestFile file) => file.Path!.EndsWith(extensionToLoad, StringComparison.Ordinal);

    public IEnumerator LoadFile(FileRef fileRef, ManifestFile file) => KvAssetManager.PreloadLocale(fileRef, file);

    public IEnumerator UnloadFile(FileRef fileRef, ManifestFile file)
    {
        // Runs only when the routine is first stepped, not when UnloadFile is called.
        KvAssetManager.RemoveLocale(fileRef);
        yield break;
    }

    public void AfterLoadComplete() => reloadStrings();
}
