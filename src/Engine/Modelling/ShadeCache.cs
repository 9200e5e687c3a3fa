using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Spirefold.Engine;

/// <summary>
/// Keeps the soft shade of models in a file, since measuring it takes most of the time that it takes to make them. While one is open, every
/// <see cref="MeshKit.ToMesh"/> looks there first. Models that were not made until it is disposed drop out.
/// </summary>
public sealed class ShadeCache : IDisposable
{
    private readonly string path;
    private readonly Dictionary<UInt128, byte[]> known = [];
    private readonly ConcurrentDictionary<UInt128, byte[]> used = [];
    private readonly byte[] recipe = ReadRecipe();
    private volatile bool hasMeasured;

    public ShadeCache(string path)
    {
        this.path = path;
        Load();
        Current = this;
    }

    internal static ShadeCache? Current { get; private set; }

    public void Dispose()
    {
        Current = null;
        if (!hasMeasured && used.Count == known.Count)
        {
            return;
        }

        var content = new MemoryStream();
        using (var writer = new BinaryWriter(content))
        {
            foreach (var (key, shade) in used)
            {
                writer.Write(MemoryMarshal.AsBytes([key]));
                writer.Write(shade.Length);
                writer.Write(shade);
            }
        }

        AtomicFile.Write(path, content.ToArray());
    }

    internal byte[] Get(MeshDraft draft, bool onGround, Func<byte[]> measure) =>
        used.GetOrAdd(KeyOf(draft, onGround), key =>
        {
            if (known.TryGetValue(key, out var shade) && shade.Length == draft.Points.Count)
            {
                return shade;
            }

            hasMeasured = true;
            return measure();
        });

    // The sources that decide about the result lie in the program as texts, so that a change of them begins anew.
    private static byte[] ReadRecipe()
    {
        var assembly = Assembly.GetExecutingAssembly();
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var name in assembly.GetManifestResourceNames().Where(static n => n.StartsWith("Shade/", StringComparison.Ordinal)).Order())
        {
            using var stream = assembly.GetManifestResourceStream(name)!;
            hash.AppendData(SHA256.HashData(stream));
        }

        return hash.GetHashAndReset();
    }

    private UInt128 KeyOf(MeshDraft draft, bool onGround)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(recipe);
        hash.AppendData([(byte)(onGround ? 1 : 0)]);
        hash.AppendData(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(draft.Points)));
        foreach (var face in draft.Faces)
        {
            hash.AppendData(MemoryMarshal.AsBytes([face.First, face.Count, face.Slot, (int)face.Use]));
            hash.AppendData(MemoryMarshal.AsBytes([face.Normal]));
        }

        return MemoryMarshal.Read<UInt128>(hash.GetHashAndReset());
    }

    // A damaged file only costs the time to measure again.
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
                known[key] = reader.ReadBytes(reader.ReadInt32());
            }
        }
        catch (Exception e) when (e is IOException or ArgumentException)
        {
            known.Clear();
        }
    }
}
