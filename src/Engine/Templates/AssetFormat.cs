namespace Spirefold.Engine;

/// <summary>How bundles keep a kind of asset whose content is more than its authored members. Named in <see cref="AssetFormats"/>.</summary>
public abstract class AssetFormat<T> : AssetFormat
    where T : EngineObject
{
    public abstract void Write(AssetWriter writer, T asset);

    /// <summary>Reads in the order of writing. The bundle gives the asset its name afterwards.</summary>
    public abstract T Read(AssetReader reader);

    internal sealed override void WriteAny(AssetWriter writer, EngineObject asset) => Write(writer, (T)asset);

    internal sealed override EngineObject ReadAny(AssetReader reader) => Read(reader);
}

public abstract class AssetFormat
{
    internal abstract void WriteAny(AssetWriter writer, EngineObject asset);

    internal abstract EngineObject ReadAny(AssetReader reader);
}
