using Spirefold.Engine;

namespace Spirefold;

// These say how an editor of templates shows a member. Nothing here reads them.

[AttributeUsage(AttributeTargets.Field)]
public sealed class PrefabDropdownAttribute(string path = PrefabDropdownAttribute.PrefabDefaultPath, bool addNone = false, params string[] subfolders) : Attribute
{
    public const string PrefabDefaultPath = "DownloadableContent";

    public string Path { get; } = System.IO.Path.Combine([path, .. subfolders]);

    public bool AddNone { get; } = addNone;
}

[AttributeUsage(AttributeTargets.Field)]
public sealed class ColorHexPropertyAttribute : Attribute;

[AttributeUsage(AttributeTargets.Field)]
public sealed class LayerDropdownAttribute : Attribute;

public sealed class SingleStep : Component;
