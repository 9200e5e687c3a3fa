namespace Spirefold.Authoring;

/// <summary>The texts of one language by bundle. Writing a bundle twice throws.</summary>
internal sealed class LocaleTexts
{
    private readonly Dictionary<string, TextBundle> bundles = [];

    public IReadOnlyDictionary<string, TextBundle> Bundles => bundles;

    public TextBundle this[string name]
    {
        set => bundles.Add(name, value);
    }
}
