namespace Spirefold.Engine;

/// <summary>The theme's icons are kept by name and come back as themselves: a changed theme shows, and no copy fills the shape atlas.</summary>
internal sealed class IconFormat : AssetFormat<Icon>
{
    public override void Write(AssetWriter writer, Icon icon)
    {
        writer.Write(icon.IsOfTheme ? icon.Name : null);
        if (icon.IsOfTheme)
        {
            return;
        }

        writer.Write(icon.Layers.Select(l => l.Color).ToArray());
        writer.Write(icon.Layers.Select(l => l.Outline).ToArray());
    }

    public override Icon Read(AssetReader reader)
    {
        if (reader.Read<string?>() is { } name)
        {
            return Array.Find(TextSprites.OfTheme, i => i.Name == name) ?? throw new BundleException($"there is no icon {name}");
        }

        var icon = new Icon("");
        foreach (var (color, outline) in reader.Read<Color[]>().Zip(reader.Read<Outline[]>()))
        {
            icon.Add(color, outline);
        }

        return icon;
    }
}
