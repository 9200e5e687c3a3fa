using System.Collections;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The game data. Each file replaces all that was there before.</summary>
/// <param name="getProcessor">Null until the game's systems are there.</param>
public sealed class ProtoDBLoader(string extensionToLoad, ProtoDatabase protoDB, Func<ClientTransactionProcessor?> getProcessor) : DlcFileLoader
{
    public const string kServerVersionInfoKey = "serverVersionInfo";

    /// <summary>Grows with every file that was read.</summary>
    public Observable<int> ProtoDBLoadCount { get; } = new(0);

    /// <summary>The label of the servers that have the same data; null when the last file named none.</summary>
    public string? ServerVersion { get; private set; }

    public static string? GetServerVersionFromManifestFile(ManifestFile file) =>
        file.Meta is IDictionary<string, object?> meta && meta.TryGetValue(kServerVersionInfoKey, out var label) ? label as string : null;

    public bool CanLoadFile(ManifestFile file) => file.Path!.EndsWith(extensionToLoad, StringComparison.Ordinal);

    public IEnumerator LoadFile(FileRef fileRef, ManifestFile file)
    {
        byte[]? data = null;
        yield return KvAssetManager.LoadDataEngineWebRequest(fileRef.FullPath, bytes => data = bytes);
        RequireWhole(data, file);
        var serverVersion = GetServerVersionFromManifestFile(file);
        if (getProcessor() is { } processor)
        {
            var change = processor.SwitchServerLabelAsync(serverVersion, static () => Task.CompletedTask);
            yield return Wait.Until(() => change.IsCompleted);
        }

        protoDB.Clear();
        using (var stream = new MemoryStream(data!, writable: false))
        {
            protoDB.LoadStream(stream);
        }

        ProtoDBLoadCount.Value++;
        ServerVersion = serverVersion;
    }

    /// <summary>The data stays until other data comes.</summary>
    public IEnumerator UnloadFile(FileRef fileRef, ManifestFile file)
    {
        yield break;
    }

    public void AfterLoadComplete()
    {
    }

    // Before anything is cleared: without its data, or with half of it, the game must not go on.
    private static void RequireWhole(byte[]? data, ManifestFile file)
    {
        if (data is null)
        {
            throw new FileNotFoundException($"The game data {file.Path} could not be read.");
        }

        if (file.Hash is not null && HashUtil.ComputeSHA1HashString(data) != file.Hash.ToUpperInvariant())
        {
            throw new InvalidDataException($"The game data {file.Path} is damaged.");
        }
    }
}
