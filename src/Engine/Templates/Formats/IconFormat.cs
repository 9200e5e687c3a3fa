namespace Spirefold.Engine;

internal sealed class IconFormat : AssetFormat<Icon>
{
    public override void Write(AssetWriter writer, Icon icon)
    {
        writer.Write(icon.Layers.Select(l => l.Color).ToArray());
        writer.Write(icon.Layers.Select(l => l.Outline).ToArray());
    }

    public override Icon Read(AssetReader reader)
    {
        var icon = new Icon("");
        foreach (var (color, outline) in reader.Read<Color[]>().Zip(reader.Read<Outline[]>()))
        {
            icon.Add(color, outline);
        }

        return icon;
    }
}
