using Spirefold.Engine;

namespace Quarn.Content.QLocalization.Engine;

/// <summary>Finds the string tables that came with the program.</summary>
public static class EngineQLocAssetLoader
{
    public static StreamResult FindResource(string path) =>
        BuiltInAssets.Load<TextAsset>(path) is { } table
            ? new StreamResult(new MemoryStream(table.Bytes.ToArray()))
            : new StreamResult(LoadError.NotFound, $"There is no string table {path} in the program.");
}
