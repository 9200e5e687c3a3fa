using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Spirefold.Engine;

/// <summary>
/// Keeps in a file what takes long to work out, from one build of the content to the next: the soft shade of models, recordings. While one is
/// open, whoever does such work asks it first. What was not asked for until it is disposed drops out.
/// </summary>
public sealed class WorkCache : IDisposable
{
    private readonly string path;
    private readonly Dictionary<UInt128, byte[]> known = [];
    private readonly ConcurrentDictionary<UInt128, byte[]> used = [];
    private volatile bool hasWorked;

    public WorkCache(string path)
    {
        this.path = path;
        Load();
        Current = this;
    }

    /// <summary>Null when all work is done anew.</summary>
    public static WorkCache? Current { get; private set; }

    /// <summary>Stands for the sources that decide about a result. They lie in the program as resources, so that a change of them begins anew.</summary>
    public static byte[] RecipeOf(Assembly assembly, string prefix)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var name in assembly.GetManifestResourceNames().Where(n => n.StartsWith(prefix, StringComparison.Ordinal)).Order())
        {
            using var stream = assembly.GetManifestResourceStream(name)!;
            hash.AppendData(SHA256.HashData(stream));
        }

        return hash.GetHashAndReset();
    }

    /// <param name="key">A digest of all that the result depends on.</param>
    /// <param name="length">Of the result, where it is known; another one is worked out anew.</param>
    public byte[] Get(ReadOnlySpan<byte> key, Func<byte[]> work, int? length = null) => used.GetOrAdd(MemoryMarshal.Read<UInt128>(key), k =>
    {
        if (known.TryGetValue(k, out var result) && (length is null || result.Length == length))
        {
            return result;
        }

        hasWorked = true;
        return work();
    });

    public void Dispose()
    {
        Current = null;
        if (!hasWorked && used.Count == known.Count)
        {
            return;
        }

        var content = new MemoryStream();
        using (var writer = new BinaryWriter(content))
        {
            foreach (var (key, result) in used)
            {
                writer.Write(MemoryMarshal.AsBytes([key]));
                writer.Write(result.Length);
                writer.Write(result);
            }
        }

        AtomicFile.Write(path, content.ToArray());
    }

    // A damaged file only costs the time to work again.
    private void Load()
    {
        if (!File.Exists(path))
        {
            return;
        }

        try
        {
            using var reader = new BinaryReader(new MemoryStream(File.ReadAllBytes(path)));
            while (reader.BaseStream.Position < reader.BaseStream.Length)
            {
                var key = MemoryMarshal.Read<UInt128>(reader.ReadBytes(16));
                var length = reader.ReadInt32();
                var result = reader.ReadBytes(length);
                if (result.Length == length)
                {
                    known[key] = result;
                }
            }
        }
        catch (Exception e) when (e is IOException or ArgumentException)
        {
            known.Clear();
        }
    }
}
