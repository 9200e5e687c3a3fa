using Quarn.Content.QLocalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Opens string tables: those of the content, or else those that came with the program.</summary>
public static class QLocAssetLoader
{
    public static StreamResult FindResource(string path)
    {
        var file = Path.HasExtension(path) ? path : path + ".bytes";
        if (KvAssetManager.OpenLocaleStream(file) is { } stream)
        {
            return new StreamResult(stream);
        }

        return KvAssetManager.Load<TextAsset>(file) is { } table
            ? new StreamResult(new MemoryStream(table.Bytes.ToArray()))
            : new StreamResult(LoadError.NotFound, $"Could not find locale file at: {file}");
    }
}
