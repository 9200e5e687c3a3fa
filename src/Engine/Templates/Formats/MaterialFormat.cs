namespace Spirefold.Engine;

internal sealed class MaterialFormat : AssetFormat<Material>
{
    public override void Write(AssetWriter writer, Material material)
    {
        writer.Write(material.Shader?.Name);
        writer.Write(material.Keywords.ToArray());
        writer.Write(material.IsInstanced);
        material.Values.Write(writer);
    }

    public override Material Read(AssetReader reader)
    {
        var shader = reader.Read<string?>() is { } name
            ? Shader.Find(name) ?? throw new BundleException($"there is no shader {name}")
            : null;
        var material = new Material(shader);
        Array.ForEach(reader.Read<string[]>(), material.EnableKeyword);
        material.IsInstanced = reader.Read<bool>();
        material.Values.Read(reader);
        return material;
    }
}
