using Quarn.Content.QLocalization;

namespace Spirefold.Authoring;

/// <summary>Texts by key. Writing a key twice throws.</summary>
internal sealed class TextBundle
{
    private readonly Dictionary<string, LocText> texts = [];

    public IReadOnlyDictionary<string, LocText> Texts => texts;

    public LocText this[string key]
    {
        set => texts.Add(key, value);
    }
}
