using System.Collections;
using Quarn.Core.ProtoBuf;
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
        byte[]? bytes = null;
        yield return KvAssetManager.LoadDataEngineWebRequest(fileRef.FullPath, read => bytes = read);
        var reading = LocalWork.Run(() => Read(bytes, file));
        yield return Wait.Until(() => reading.IsCompleted);

        // Throws before anything is cleared: with half of its data the game must not go on.
        var records = reading.GetAwaiter().GetResult();
        var serverVersion = GetServerVersionFromManifestFile(file);
        if (getProcessor() is { } processor)
        {
            var change = processor.SwitchServerLabelAsync(serverVersion, static () => Task.CompletedTask);
            yield return Wait.Until(() => change.IsCompleted);
        }

        protoDB.Clear();
        protoDB.LoadCustom(database =>
        {
            database.Data = records;
            return true;
        });
        ProtoDBLoadCount.Value++;
        ServerVersion = serverVersion;
    }

    /// <summary>Takes the data of a file that is no part of the content.</summary>
    public void LoadProtoDbFile(string path)
    {
        protoDB.Clear();
        if (protoDB.LoadFile(path))
        {
            ProtoDBLoadCount.Value++;
        }
    }

    /// <summary>The data stays until other data comes.</summary>
    public IEnumerator UnloadFile(FileRef fileRef, ManifestFile file)
    {
        yield break;
    }

    public void AfterLoadComplete()
    {
    }

    private static Dictionary<string, ProtoData?> Read(byte[]? bytes, ManifestFile file)
    {
        if (bytes is null)
        {
            throw new FileNotFoundException($"The game data {file.Path} could not be read.");
        }

        if (file.Hash is not null && !string.Equals(HashUtil.ComputeSHA1HashString(bytes), file.Hash, StringComparison.OrdinalIgnoreCase))
        {
            throw new InvalidDataException($"The game data {file.Path} is damaged.");
        }

        using var stream = new MemoryStream(bytes, writable: false);
        return new GeneratedSerializer().Deserialize(stream, typeof(ProtoDatabase)) is ProtoDatabase { Data.Count: > 0 } loaded
            ? loaded.Data
            : throw new InvalidDataException($"The game data {file.Path} is empty.");
    }
}
