using System.Runtime.InteropServices;

namespace Spirefold.Engine;

/// <summary>Writes the content of one asset into a bundle.</summary>
public sealed class AssetWriter
{
    private readonly BundleWriter bundle;
    private readonly MemoryStream content = new();

    /// <summary>The nodes of the template being written, by the numbers that references use.</summary>
    private readonly Dictionary<EngineObject, int> nodes = [];

    internal AssetWriter(BundleWriter bundle) => this.bundle = bundle;

    /// <summary>Any value that could be an authored member: numbers, texts, structs, arrays, lists, assets, plain objects.</summary>
    public void Write<T>(T value) => ValueKind<T>.Default.Write(this, value);

    internal void WritePlain<T>(ReadOnlySpan<T> values)
        where T : unmanaged => content.Write(MemoryMarshal.AsBytes(values));

    /// <summary>-1 and above, in as few bytes as it needs.</summary>
    internal void WriteCount(int count)
    {
        var rest = (uint)(count + 1);
        for (; rest > 127; rest >>= 7)
        {
            content.WriteByte((byte)(rest | 128));
        }

        content.WriteByte((byte)rest);
    }

    internal void WriteText(string? text) => WriteCount(text is null ? -1 : bundle.NumberOf(text));

    internal void WriteObject(object? value)
    {
        switch (value)
        {
            case null:
            case EngineObject { IsDestroyed: true }:
                WriteTag(ReferenceTag.None);
                break;
            case EngineObject node when nodes.TryGetValue(node, out var number):
                WriteTag(ReferenceTag.Node);
                WriteCount(number);
                break;
            case EngineObject asset:
                WriteAsset(asset);
                break;
            default:
                WriteTag(ReferenceTag.Plain);
                WriteMembers(AuthoredType.Of(value.GetType()), value);
                break;
        }
    }

    /// <summary>The members that differ from those of a new object.</summary>
    internal void WriteMembers(AuthoredType type, object value)
    {
        var defaults = bundle.DefaultsOf(type);
        var changes = new List<(int Member, byte[] Content)>();
        for (var i = 0; i < type.Members.Length; i++)
        {
            var encoded = Encode(type.Members[i], value);
            if (defaults[i] is null || !encoded.AsSpan().SequenceEqual(defaults[i]))
            {
                changes.Add((i, encoded));
            }
        }

        WriteCount(bundle.NumberOf(type));
        WriteCount(changes.Count);
        foreach (var (member, encoded) in changes)
        {
            WriteCount(member);
            content.Write(encoded);
        }
    }

    internal byte[] Encode(AuthoredMember member, object owner)
    {
        var start = (int)content.Position;
        try
        {
            member.Kind.WriteBoxed(this, member.Get(owner));
            return content.GetBuffer().AsSpan(start, (int)content.Position - start).ToArray();
        }
        catch (Exception exception) when (exception is BundleException or InvalidOperationException)
        {
            throw new BundleException($"{owner.GetType().Name}.{member.Name}: {exception.Message}", exception);
        }
        finally
        {
            content.SetLength(start);
        }
    }

    internal byte[] WriteWhole(EngineObject asset)
    {
        if (asset is SceneObject root)
        {
            WriteTree(root);
        }
        else if (AssetFormats.Of(asset.GetType()) is { } format)
        {
            format.WriteAny(this, asset);
        }
        else
        {
            bundle.RequireAuthored(AuthoredType.Of(asset.GetType()), asset);
            WriteMembers(AuthoredType.Of(asset.GetType()), asset);
        }

        return content.ToArray();
    }

    private void WriteTag(ReferenceTag tag) => content.WriteByte((byte)tag);

    private void WriteAsset(EngineObject asset)
    {
        var (owner, node) = Locate(asset);
        if (bundle.FindElsewhere(owner) is { } name)
        {
            WriteTag(ReferenceTag.Elsewhere);
            WriteText(TypeNames.Of(owner.GetType()));
            WriteText(name);
        }
        else
        {
            WriteTag(ReferenceTag.Asset);
            WriteCount(bundle.NumberOf(owner));
        }

        WriteCount(node);
    }

    // Parts of another template are found through its root.
    private static (EngineObject Owner, int Node) Locate(EngineObject asset)
    {
        var part = (asset as Component)?.SceneObject ?? asset as SceneObject;
        if (part is null)
        {
            return (asset, 0);
        }

        if (!part.IsTemplate)
        {
            throw new BundleException($"{asset} is a live object outside of what is being saved.");
        }

        var root = part.Transform;
        while (root.Parent is { } parent)
        {
            root = parent;
        }

        return (root.SceneObject, TemplateNodes.Of(root.SceneObject).IndexOf(asset));
    }

    private void WriteTree(SceneObject root)
    {
        var all = TemplateNodes.Of(root);
        for (var i = 0; i < all.Count; i++)
        {
            nodes[all[i]] = i;
        }

        WriteShape(root);
        foreach (var component in all.OfType<Component>())
        {
            bundle.RequireAuthored(component.Kind.Authored, component);
            WriteMembers(component.Kind.Authored, component);
        }
    }

    private void WriteShape(SceneObject at)
    {
        var components = at.ComponentList.FindAll(static c => !c.IsDestroyed);
        var children = at.Transform.ChildList.FindAll(static c => !c.IsDestroyed);
        WriteText(at.Name);
        Write(at.Active);
        WriteCount(at.Layer);
        WriteCount(components.Count);
        foreach (var component in components)
        {
            WriteCount(bundle.NumberOf(component.Kind.Authored));
        }

        WriteCount(children.Count);
        foreach (var child in children)
        {
            WriteShape(child.SceneObject);
        }
    }
}
