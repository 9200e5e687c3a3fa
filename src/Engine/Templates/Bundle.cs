using System.Text;

namespace Spirefold.Engine;

/// <summary>A file of assets that can be loaded by name. Each is read at its first use, and then shared.</summary>
public sealed class Bundle
{
    private const int HeaderSize = 8;

    private static readonly Lock Gate = new();
    private static readonly List<Entry> Fresh = [];
    private static Bundle[] all = [];

    private readonly BundleType[] types;
    private readonly string[] texts;
    private readonly Entry[] entries;
    private readonly ILookup<string, Entry> byName;
    private ReadOnlyMemory<byte> contents;

    /// <exception cref="BundleException">These bytes are no whole bundle.</exception>
    public Bundle(string name, byte[] file)
        : this(name, new MemoryStream(file), () => file)
    {
    }

    private Bundle(string name, Stream file, Func<ReadOnlyMemory<byte>> open)
    {
        Name = name;
        using var reader = new BinaryReader(file, Encoding.UTF8, leaveOpen: true);
        if (file.Length < HeaderSize || reader.ReadUInt32() != BundleWriter.Magic || reader.ReadUInt32() != ChecksumOfRest(file))
        {
            throw new BundleException($"Bundle {name} is damaged, or of another version.");
        }

        file.Position = HeaderSize;
        try
        {
            types = ReadList(reader, static r => new BundleType(r.ReadString(), ReadList(r, static r => r.ReadString())));
            texts = ReadList(reader, static r => r.ReadString());
            entries = ReadList(reader, static r => new Entry(r.ReadString(), r.ReadString(), r.ReadString(), r.ReadInt32()));
        }
        catch (Exception exception) when (exception is IOException or FormatException)
        {
            throw new BundleException($"Bundle {name} is damaged: {exception.Message}", exception);
        }

        contents = open()[(int)file.Position..];
        var start = 0;
        foreach (var entry in entries)
        {
            entry.Start = start;
            start += entry.Length;
        }

        byName = entries.Where(e => e.Name.Length > 0).ToLookup(e => e.Name, StringComparer.Ordinal);
        lock (Gate)
        {
            all = [.. all, this];
        }
    }

    public string Name { get; }

    /// <summary>Of the assets that can be loaded, in the order in which they were added.</summary>
    public IEnumerable<string> AssetNames => entries.Where(e => e.Name.Length > 0).Select(e => e.Name);

    /// <summary>Every text in it: the names of all objects, and what they say.</summary>
    public IReadOnlyCollection<string> Texts => texts;

    /// <summary>Opens a file, on any thread: to check a large one takes its time.</summary>
    /// <exception cref="BundleException">This is no whole bundle.</exception>
    public static Bundle Map(string path)
    {
        // Read through once as a stream: what is only checked, as music that is never played, then takes no memory.
        using var file = File.OpenRead(path);
        return new Bundle(Path.GetFileName(path), file, () => new MappedFile(file).Memory);
    }

    /// <summary>The same. A damaged file is put aside before the exception comes.</summary>
    public static Bundle Open(string path)
    {
        try
        {
            return Map(path);
        }
        catch (BundleException exception)
        {
            AtomicFile.KeepAside(path, exception.Message);
            throw;
        }
    }

    /// <summary>Readies the program for all classes in it, on another thread, so that its assets load sooner.</summary>
    public void Prepare() => Task.Run(() => Array.ForEach(types, static t => t.Prepare()));

    public bool Contains(string name) => byName.Contains(name);

    /// <summary>The complete asset, or null when there is none of that name and type. For a component: the one on the template's root.</summary>
    public T? Load<T>(string name)
        where T : class => Load(name, typeof(T)) as T;

    public EngineObject? Load(string name, Type type)
    {
        MainThread.Require();
        foreach (var entry in byName[name])
        {
            if (entry.MayBe(type) && AssetView.As(TryLoad(entry), type) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>Nothing more can be loaded. What was loaded lives on, or is destroyed too.</summary>
    public void Unload(bool destroyAssets = false)
    {
        lock (Gate)
        {
            all = [.. all.Where(b => b != this)];
        }

        contents = default;
        foreach (var entry in entries)
        {
            if (destroyAssets)
            {
                entry.Asset?.Destroy();
            }

            entry.Asset = null;
            entry.IsGone = true;
        }
    }

    /// <summary>Bundles find each other's assets no more. Who still holds one can go on loading from it.</summary>
    internal static void ForgetAll()
    {
        lock (Gate)
        {
            all = [];
        }
    }

    internal static EngineObject? FindElsewhere(string typeName, string name, Bundle asking)
    {
        foreach (var bundle in all)
        {
            if (bundle.byName[name].FirstOrDefault(e => e.TypeName == typeName) is { } entry)
            {
                return bundle.Load(entry);
            }
        }

        EngineConsole.Error($"Bundle {asking.Name} refers to {name} ({typeName}), which no loaded bundle has.");
        return null;
    }

    internal BundleType TypeAt(int number) => types[number];

    internal string TextAt(int number) => texts[number];

    internal EngineObject LoadEntry(int number) => Load(entries[number]);

    private static uint ChecksumOfRest(Stream file)
    {
        var (sum, block) = (uint.MaxValue, new byte[1 << 16]);
        while (file.ReadAtLeast(block, block.Length, throwOnEndOfStream: false) is > 0 and var count)
        {
            sum = BundleWriter.Checksum(block.AsSpan(0, count), sum);
        }

        return sum;
    }

    private static T[] ReadList<T>(BinaryReader reader, Func<BinaryReader, T> read)
    {
        // Each element takes a byte at least, so no memory is taken for more of them than can follow.
        var count = reader.ReadInt32();
        if (count < 0 || count > reader.BaseStream.Length - reader.BaseStream.Position)
        {
            throw new BundleException($"{count} elements can't follow.");
        }

        var list = new T[count];
        for (var i = 0; i < list.Length; i++)
        {
            list[i] = read(reader);
        }

        return list;
    }

    // Whoever was read on the way may refer to what then failed, so all of them are read anew next time.
    private EngineObject? TryLoad(Entry entry)
    {
        try
        {
            return entry.IsGone ? null : Load(entry);
        }
        catch (BundleException exception)
        {
            Fresh.ForEach(static e => e.Asset = null);
            EngineConsole.Error($"Bundle {Name} can't give {exception.Message}.");
            return null;
        }
        finally
        {
            Fresh.Clear();
        }
    }

    private EngineObject Load(Entry entry)
    {
        if (entry.Asset != null)
        {
            return entry.Asset;
        }

        Fresh.Add(entry);
        try
        {
            return Read(entry);
        }
        catch (Exception exception)
        {
            throw new BundleException($"{entry.AssetName}: {exception.Message}", exception);
        }
    }

    private EngineObject Read(Entry entry)
    {
        var reader = new AssetReader(this, contents.Slice(entry.Start, entry.Length));
        if (entry.Type == typeof(SceneObject))
        {
            return reader.ReadTree(root => entry.Asset = root);
        }

        if (AssetFormats.Of(entry.Type) is { } format)
        {
            entry.Asset = format.ReadAny(reader);
        }
        else
        {
            entry.Asset = (EngineObject)AuthoredType.Of(entry.Type).New();
            reader.ReadMembers(entry.Asset);
        }

        entry.Asset.Name = entry.AssetName;
        return entry.Asset;
    }

    private sealed class Entry(string typeName, string name, string assetName, int length)
    {
        public string TypeName => typeName;

        /// <summary>What it is loaded by; empty for what only came along.</summary>
        public string Name => name;

        public string AssetName => assetName;

        public int Length => length;

        public int Start { get; set; }

        public EngineObject? Asset { get; set; }

        public bool IsGone { get; set; }

        public Type Type => field ??= TypeNames.Find(typeName) is { } found && typeof(EngineObject).IsAssignableFrom(found)
            ? found
            : throw new BundleException($"there is no kind of asset {typeName}");

        /// <summary>Also true of a kind that the program does not know: loading it tells what is wrong.</summary>
        public bool MayBe(Type wanted) =>
            TypeNames.Find(typeName) is not { } found || wanted.IsAssignableFrom(found) || found == typeof(SceneObject);
    }
}
