/*
 * Loads and unloads asset bundles as routines that the caller must step. KvAssetManager knows a
 * bundle by the path of its FileRef, which the check, the load and the unload all use.
 */
using System.Collections;
using Quarn.Core.Util;

namespace Spirefold;

/// <summary>Models, screens, pictures and sounds, for <see cref="KvAssetManager"/>.</summary>
public sealed class AssetBundleLoader(string extensionToLoad) : DlcFileLoader
{
    public bool CanLoadFile(ManifestFile file) => file.Path!.EndsWith(extensionToLoad, StringComparison.Ordinal);

    public IEnumerator LoadFile(FileRef fileRef, ManifestFile file)
    {
        if (KvAssetManager.IsBundleLoaded(fileRef.Path))
        {
            yield break;
        }

        // An iterator can't have out parameters, so the outcome comes back in this holder, which
        // is false until set.
        var result = new Ref<bool>();
        yield return KvAssetManager.LoadBundle(fileRef.Path, fileRef.FullPath, result);
        if (!result.Value)
        {
            throw new RestartRequiredException($"Bundle {file.Path} could not be loaded.");
        }
    }

    public IEnumerator UnloadFile(FileRef fileRef, ManifestFile file)
    {
        KvAssetManager.UnloadBundle(fileRef.Path);
        yield break;
    }

    public void AfterLoadComplete()
    {
    }
}
