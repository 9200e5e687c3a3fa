namespace Spirefold.Engine;

/// <summary>The program's own icons are kept by name and come back as themselves.</summary>
internal sealed class IconFormat : AssetFormat<Icon>
{
    public override void Write(AssetWriter writer, Icon icon)
    {
        var isOfProgram = ProgramIcons.Has(icon);
        writer.Write(isOfProgram ? icon.Name : null);
        if (isOfProgram)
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
            return ProgramIcons.Find(name) ?? throw new BundleException($"there is no icon {name}");
        }

        var icon = new Icon("");
        foreach (var (color, outline) in reader.Read<Color[]>().Zip(reader.Read<Outline[]>()))
        {
            icon.Add(color, outline);
        }

        return icon;
    }
}
