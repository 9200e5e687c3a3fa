using System.Numerics;
using System.Reflection;
using System.Runtime.InteropServices;
using System.Text;

namespace Spirefold.Engine;

/// <summary>Collects assets and writes them as one bundle. What an added asset refers to comes along, without a name to load it by.</summary>
public sealed class BundleWriter(string name)
{
    internal const uint Magic = 0x31425053;

    private readonly List<Entry> entries = [];
    private readonly Dictionary<EngineObject, int> numbers = [];
    private readonly HashSet<(Type, string)> names = [];
    private readonly List<BundleWriter> others = [];
    private readonly Dictionary<string, int> texts = new(StringComparer.Ordinal);
    private readonly Dictionary<AuthoredType, int> types = [];
    private readonly Dictionary<AuthoredType, byte[]?[]> defaults = [];
    private readonly Dictionary<AuthoredType, (FieldInfo Field, object? Usual)[]> unkept = [];

    /// <summary>Makes the asset loadable by name, by default its own. Names are unique within a type.</summary>
    public void Add(EngineObject asset, string? assetName = null)
    {
        var key = (asset.GetType(), assetName ?? asset.Name);
        if (key.Item2.Length == 0 || !names.Add(key))
        {
            throw new BundleException($"Bundle {name} needs another name for {asset}: \"{key.Item2}\" is empty or taken.");
        }

        entries[NumberOf(asset)].Name = key.Item2;
    }

    /// <summary>Refers to named assets of the other bundle instead of taking them along. Both must be loaded then.</summary>
    public void Use(BundleWriter other) => others.Add(other);

    public byte[] ToBytes()
    {
        var contents = new List<byte[]>();
        // The list grows while references are followed.
        for (var i = 0; i < entries.Count; i++)
        {
            contents.Add(WriteEntry(entries[i]));
        }

        var body = Assemble(contents);
        var header = new byte[8];
        MemoryMarshal.Write(header, Magic);
        MemoryMarshal.Write(header.AsSpan(4), Checksum(body));
        return [.. header, .. body];
    }

    public void Save(string path) => AtomicFile.Write(path, ToBytes());

    /// <param name="sum">Of what comes before, in blocks of eight bytes.</param>
    internal static uint Checksum(ReadOnlySpan<byte> content, uint sum = uint.MaxValue)
    {
        foreach (var word in MemoryMarshal.Cast<byte, ulong>(content))
        {
            sum = BitOperations.Crc32C(sum, word);
        }

        foreach (var rest in content[(content.Length & ~7)..])
        {
            sum = BitOperations.Crc32C(sum, rest);
        }

        return sum;
    }

    internal int NumberOf(EngineObject asset)
    {
        if (!numbers.TryGetValue(asset, out var number))
        {
            numbers[asset] = number = entries.Count;
            entries.Add(new Entry(asset));
        }

        return number;
    }

    internal int NumberOf(string text) => Number(texts, text);

    internal int NumberOf(AuthoredType type) => Number(types, type);

    internal string? FindElsewhere(EngineObject asset) =>
        numbers.ContainsKey(asset) ? null : others.Select(o => o.FindName(asset)).FirstOrDefault(n => n is not null);

    /// <summary>The encoded members of a new object; null where one can't be read before the object has its place.</summary>
    internal byte[]?[] DefaultsOf(AuthoredType type)
    {
        if (!defaults.TryGetValue(type, out var found))
        {
            // Objects of the same class inside of the new one are written in full.
            defaults[type] = new byte[]?[type.Members.Length];
            var fresh = type.New();
            var writer = new AssetWriter(this);
            defaults[type] = found = Array.ConvertAll(type.Members, m => TryEncode(writer, m, fresh));
        }

        return found;
    }

    /// <summary>Throws where something was set that instances won't have: most likely its mark was forgotten.</summary>
    internal void RequireAuthored(AuthoredType type, object value)
    {
        if (!unkept.TryGetValue(type, out var fields))
        {
            var fresh = type.New();
            // Objects that each new one makes for itself can't be told apart.
            unkept[type] = fields = [.. type.UnkeptFields.Select(f => (f, f.GetValue(fresh))).Where(static f => f.Item2 is null or ValueType or string)];
        }

        foreach (var (field, usual) in fields)
        {
            if (!Equals(field.GetValue(value), usual))
            {
                throw new BundleException($"{type.Type.Name}.{AuthoredType.FindProperty(field)?.Name ?? field.Name} is set, but not marked as authored.");
            }
        }
    }

    private static int Number<T>(Dictionary<T, int> table, T key)
        where T : notnull
    {
        if (!table.TryGetValue(key, out var number))
        {
            table[key] = number = table.Count;
        }

        return number;
    }

    private static byte[]? TryEncode(AssetWriter writer, AuthoredMember member, object fresh)
    {
        try
        {
            return writer.Encode(member, fresh);
        }
        catch (Exception exception) when (exception is BundleException or TargetInvocationException)
        {
            return null;
        }
    }

    private string? FindName(EngineObject asset) => numbers.TryGetValue(asset, out var number) ? entries[number].Name : null;

    private byte[] WriteEntry(Entry entry)
    {
        try
        {
            return new AssetWriter(this).WriteWhole(entry.Asset);
        }
        catch (BundleException exception)
        {
            throw new BundleException($"{entry.Asset} can't be put into bundle {name}. {exception.Message}", exception);
        }
    }

    private byte[] Assemble(List<byte[]> contents)
    {
        var body = new MemoryStream();
        var writer = new BinaryWriter(body, Encoding.UTF8);
        writer.Write(types.Count);
        foreach (var type in types.Keys)
        {
            writer.Write(TypeNames.Of(type.Type));
            writer.Write(type.Members.Length);
            Array.ForEach(type.Members, m => writer.Write(m.Name));
        }

        writer.Write(texts.Count);
        foreach (var text in texts.Keys)
        {
            writer.Write(text);
        }

        writer.Write(entries.Count);
        for (var i = 0; i < entries.Count; i++)
        {
            writer.Write(TypeNames.Of(entries[i].Asset.GetType()));
            writer.Write(entries[i].Name ?? "");
            writer.Write(entries[i].Asset.Name);
            writer.Write(contents[i].Length);
        }

        contents.ForEach(writer.Write);
        return body.ToArray();
    }

    private sealed class Entry(EngineObject asset)
    {
        public EngineObject Asset { get; } = asset;

        /// <summary>Null for what only came along.</summary>
        public string? Name { get; set; }
    }
}
