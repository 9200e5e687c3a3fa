using System.Reflection;
using System.Runtime.InteropServices;

namespace Spirefold.Engine;

/// <summary>Reads the content of one asset, in the order in which it was written.</summary>
public sealed class AssetReader
{
    private readonly Bundle bundle;
    private readonly ReadOnlyMemory<byte> content;
    private int position;
    private List<EngineObject> nodes = [];

    internal AssetReader(Bundle bundle, ReadOnlyMemory<byte> content)
    {
        this.bundle = bundle;
        this.content = content;
    }

    public T Read<T>() => ValueKind<T>.Default.Read(this);

    /// <summary>What was written as an array of bytes, without a copy: it lives as long as the bundle's file.</summary>
    internal ReadOnlyMemory<byte> ReadBytes()
    {
        var length = Take(ReadLength(1)).Length;
        return content.Slice(position - length, length);
    }

    internal void ReadPlain<T>(Span<T> values)
        where T : unmanaged
    {
        var bytes = MemoryMarshal.AsBytes(values);
        Take(bytes.Length).CopyTo(bytes);
    }

    internal int ReadCount()
    {
        var value = 0u;
        for (var shift = 0; ; shift += 7)
        {
            var next = Take(1)[0];
            value |= (next & 127u) << shift;
            if (next < 128)
            {
                return (int)value - 1;
            }
        }
    }

    /// <summary>The number of elements that follow, each of which takes that many bytes at least.</summary>
    internal int ReadLength(int leastSize) => ReadCount() is var count && (long)count * leastSize <= content.Length - position
        ? count
        : throw new BundleException("it ends too early");

    internal string? ReadText() => ReadCount() is var number and >= 0 ? bundle.TextAt(number) : null;

    internal object? ReadObject(Type expected)
    {
        switch ((ReferenceTag)Take(1)[0])
        {
            case ReferenceTag.None:
                return null;
            case ReferenceTag.Node:
                return nodes[ReadCount()];
            case ReferenceTag.Asset:
                return PartOf(bundle.LoadEntry(ReadCount()), ReadCount());
            case ReferenceTag.Elsewhere:
                return PartOf(Bundle.FindElsewhere(ReadText()!, ReadText()!, bundle), ReadCount());
            case ReferenceTag.Plain:
                return ReadPlainObject(expected);
            default:
                throw new BundleException("unreadable reference");
        }
    }

    /// <summary>Sets the members that were written; the others keep what the constructor gave them.</summary>
    internal void ReadMembers(object target) => ReadMembers(bundle.TypeAt(ReadCount()), target);

    internal SceneObject ReadTree(Action<SceneObject> found)
    {
        var root = Template.Author(() => ReadShape(null));
        // Known from here on, so that templates may refer to each other.
        found(root);
        nodes = TemplateNodes.Of(root);
        foreach (var node in nodes)
        {
            if (node is Component component)
            {
                ReadMembers(component);
            }
        }

        return root;
    }

    private static EngineObject? PartOf(EngineObject? asset, int node) =>
        node == 0 || asset is null ? asset : TemplateNodes.Of((SceneObject)asset)[node];

    private ReadOnlySpan<byte> Take(int count)
    {
        if (count > content.Length - position)
        {
            throw new BundleException("it ends too early");
        }

        position += count;
        return content.Span.Slice(position - count, count);
    }

    private object ReadPlainObject(Type expected)
    {
        var type = bundle.TypeAt(ReadCount());
        if (!expected.IsAssignableFrom(type.Class.Type) || typeof(EngineObject).IsAssignableFrom(type.Class.Type))
        {
            throw new BundleException($"a {type.Class.Type} where a {expected} belongs");
        }

        var value = type.Class.New();
        ReadMembers(type, value);
        return value;
    }

    private void ReadMembers(BundleType type, object target)
    {
        if (type.Class.Type != target.GetType())
        {
            throw new BundleException($"members of {type.Class.Type} for a {target.GetType()}");
        }

        for (var rest = ReadCount(); rest > 0; rest--)
        {
            var member = type.MemberAt(ReadCount());
            var value = member.Kind.ReadBoxed(this);
            try
            {
                member.Set(target, value);
            }
            catch (TargetInvocationException exception)
            {
                throw new BundleException($"{type.Class.Type}.{member.Name} refuses its value, {exception.InnerException?.Message}", exception);
            }
        }
    }

    private SceneObject ReadShape(SceneObject? parent)
    {
        var name = ReadText()!;
        var active = Read<bool>();
        var layer = ReadCount();
        var componentCount = ReadCount();
        var root = new SceneObject(name, (Transform)ReadComponent(), parent, active) { Layer = layer };
        for (var i = 1; i < componentCount; i++)
        {
            var component = ReadComponent();
            root.Place(component, ComponentType.Of(component.GetType()));
        }

        for (var rest = ReadCount(); rest > 0; rest--)
        {
            ReadShape(root);
        }

        return root;
    }

    private Component ReadComponent() => (Component)bundle.TypeAt(ReadCount()).Class.New();
}
