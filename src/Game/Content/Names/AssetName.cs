using Spirefold.Engine;

namespace Spirefold;

/// <summary>The name of a template, sprite or other asset that code asks for. Declared once, as a static member, where the content check finds it.</summary>
public readonly record struct AssetName<T>(string Path)
    where T : EngineObject
{
    public static implicit operator string(AssetName<T> name) => name.Path;

    public override string ToString() => Path;
}
