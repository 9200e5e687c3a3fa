using System.Collections;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Spirefold;

public sealed partial class KvAssetManager
{
    /// <summary>In the order in which they were loaded, and are searched.</summary>
    private static readonly List<LoadedBundle> LoadedBundles = [];

    public static bool IsBundleLoaded(string fileName) => LoadedBundles.Exists(b => b.Filename == fileName);

    /// <summary>A routine that reads a bundle while frames go on, and then tells whether its assets can be loaded.</summary>
    public static IEnumerator LoadBundle(string name, string path, Ref<bool> result)
    {
        // Checking a large one takes longer than a frame has.
        var opening = LocalWork.Run(() => Bundle.Map(path));
        while (!opening.IsCompleted)
        {
            yield return null;
        }

        if (opening.IsFaulted)
        {
            Log<KvAssetManager>.Error("Could not open bundle {0}: {1}", name, opening.Exception.InnerException!.Message);
            result.Value = false;
            yield break;
        }

        opening.Result.Prepare();
        LoadedBundles.Add(new LoadedBundle(name, opening.Result));
        result.Value = true;
    }

    /// <summary>What was loaded from it lives on.</summary>
    public static void UnloadBundle(string bundleName)
    {
        if (LoadedBundles.Find(b => b.Filename == bundleName) is { } bundle)
        {
            LoadedBundles.Remove(bundle);
            bundle.Bundle.Unload();
        }
    }

    /// <summary>A routine that reads a file, from the disk or a host, and hands over its bytes.</summary>
    public static IEnumerator LoadDataEngineWebRequest(string path, Action<byte[]>? onSuccess, Action? onFail = null)
    {
        using var request = new WebRequest(path).Send();
        yield return request;
        if (request.Succeeded)
        {
            onSuccess?.Invoke(request.Bytes!);
        }
        else
        {
            Log<KvAssetManager>.Warn("Could not read {0}: {1} {2}", path, request.StatusCode, request.Error);
            onFail?.Invoke();
        }
    }

    private static T? LoadFromBundles<T>(string name)
        where T : EngineObject
    {
        foreach (var loaded in LoadedBundles)
        {
            if (loaded.Bundle.Load<T>(name) is { } asset && asset != null)
            {
                return asset;
            }
        }

        return null;
    }

    private static void ForgetBundles()
    {
        LoadedBundles.ForEach(static b => b.Bundle.Unload(destroyAssets: true));
        LoadedBundles.Clear();
    }

    private sealed record LoadedBundle(string Filename, Bundle Bundle);
}
