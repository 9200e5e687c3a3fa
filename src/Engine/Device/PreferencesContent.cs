namespace Spirefold.Engine;

/// <summary>The file: one group for each type, so that 1 and 1.0 stay apart.</summary>
internal sealed record PreferencesContent(
    SortedDictionary<string, int> Ints,
    SortedDictionary<string, float> Floats,
    SortedDictionary<string, string> Texts)
{
    public static PreferencesContent Of(Dictionary<string, object> values) => new(Pick<int>(values), Pick<float>(values), Pick<string>(values));

    public Dictionary<string, object> ToValues()
    {
        var values = new Dictionary<string, object>();
        Add(Ints);
        Add(Floats);
        Add(Texts);
        return values;

        void Add<T>(SortedDictionary<string, T> group)
            where T : notnull
        {
            foreach (var (key, value) in group)
            {
                values[key] = value;
            }
        }
    }

    private static SortedDictionary<string, T> Pick<T>(Dictionary<string, object> values)
    {
        var group = new SortedDictionary<string, T>(StringComparer.Ordinal);
        foreach (var (key, value) in values)
        {
            if (value is T match)
            {
                group[key] = match;
            }
        }

        return group;
    }
}
