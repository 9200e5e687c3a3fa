/*
 * Offers small helpers for sequences and dictionaries and writes nested collections as text. The
 * text writers share one StringBuilder: AppendContents and AppendCollection pass each value to
 * AppendValue, which calls them again for a nested collection. The depth has no limit, so a
 * collection given to them must not contain itself, directly or through another.
 */
using System.Collections;
using System.Collections.ObjectModel;
using System.Text;

namespace Quarn.Core.Util;

public static partial class CollectionsUtil
{
    /// <summary>A view: later changes of the dictionary show through it.</summary>
    public static ReadOnlyDictionary<TKey, TValue> AsReadOnly<TKey, TValue>(IDictionary<TKey, TValue> dictionary)
        where TKey : notnull => new(dictionary);

    public static int CountElements<T>(this IEnumerable<T>? enumerable) => enumerable?.Count() ?? 0;

    /// <summary>True for null.</summary>
    public static bool IsEmpty<T>(this IEnumerable<T>? enumerable) => enumerable is null || !enumerable.Any();

    public static T[] ToArrayNoLinq<T>(this IEnumerable<T> source) => source.ToArray();

    public static IEnumerable<T> Yield<T>(T value)
    {
        yield return value;
    }

    public static Dictionary<TKey, TResult> MapValues<TKey, TValue, TResult>(
        this IDictionary<TKey, TValue> source, Func<TValue, TResult> lambda, IEqualityComparer<TKey>? comparer = null)
        where TKey : notnull
    {
        ArgumentNullException.ThrowIfNull(source);
        ArgumentNullException.ThrowIfNull(lambda);
        var mapped = new Dictionary<TKey, TResult>(source.Count, comparer);
        foreach (var (key, value) in source)
        {
            // Uses Add and not the indexer, so two keys that the given comparer holds equal, such
            // as "a" and "A" when case is ignored, throw instead of one replacing the other. The
            // source's own comparer is not taken over.
            mapped.Add(key, lambda(value));
        }

        return mapped;
    }

    /// <summary>The first of the smallest elements.</summary>
    public static Option<T> MinNoLinq<T>(this IEnumerable<T> source, Comparison<T> comparison)
    {
        ArgumentNullException.ThrowIfNull(source);
        ArgumentNullException.ThrowIfNull(comparison);
        var min = Option<T>.None();
        foreach (var element in source)
        {
            // IsEmpty is tested first, as there is no value to compare with yet. With <= in place
            // of <, a later equal element would replace the earlier one.
            if (min.IsEmpty || comparison(element, min.Value) < 0)
            {
                min = Option<T>.Some(element);
            }
        }

        return min;
    }

    /// <summary>The elements at the positions that exist; of a list, all of them must.</summary>
    public static List<T> GetRange<T>(IEnumerable<T> enumerable, int index, int count) =>
        enumerable is List<T> list ? list.GetRange(index, count) : enumerable.Where((_, i) => i >= index && i - index < count).ToList();

    public static bool SameContents<TKey, TValue>(IDictionary<TKey, TValue>? dict1, IDictionary<TKey, TValue>? dict2)
    {
        if (dict1 is null || dict2 is null)
        {
            // At least one is null here, so this comparison by reference is true only if both are.
            return dict1 == dict2;
        }

        // With equal counts and distinct keys, one direction is enough. Values are compared by
        // default equality, so nested lists match only if they are the same object.
        return dict1.Count == dict2.Count &&
            dict1.All(entry => dict2.TryGetValue(entry.Key, out var value) && EqualityComparer<TValue>.Default.Equals(entry.Value, value));
    }

    /// <summary>
    /// Named through Enumerable because the bare name would call this method again without end.
    /// </summary>
    public static bool SequenceEqual<T>(IEnumerable<T> seq1, IEnumerable<T> seq2) => Enumerable.SequenceEqual(seq1, seq2);

    /// <summary>Text for a log, such as <c>{ a = 1, b = [ True, null ] }</c>.</summary>
    public static string GetContentsAsString(IDictionary dict) => AppendContents(new StringBuilder(), dict).ToString();

    /// <inheritdoc cref="GetContentsAsString"/>
    public static string GetCollectionAsString(IEnumerable collection) => AppendCollection(new StringBuilder(), collection).ToString();

    /// <summary>
    /// An empty dictionary gives the two braces with two spaces between them.
    /// </summary>
    private static StringBuilder AppendContents(StringBuilder text, IDictionary dict)
    {
        text.Append("{ ");
        var separator = "";
        foreach (DictionaryEntry entry in dict)
        {
            AppendValue(text.Append(separator).Append(entry.Key).Append(" = "), entry.Value);
            separator = ", ";
        }

        return text.Append(" }");
    }

    private static StringBuilder AppendCollection(StringBuilder text, IEnumerable collection)
    {
        text.Append("[ ");
        var separator = "";
        foreach (var element in collection)
        {
            AppendValue(text.Append(separator), element);
            separator = ", ";
        }

        return text.Append(" ]");
    }

    /// <summary>
    /// The order of the arms matters. A string is also an IEnumerable and would be spelt out
    /// character by character; an IDictionary is one too and would lose its "key = value" form.
    /// Strings are written without quotes, so the text "null" and a null look the same.
    /// </summary>
    private static StringBuilder AppendValue(StringBuilder text, object? value) => value switch
    {
        string or null => text.Append(value ?? "null"),
        IDictionary dict => AppendContents(text, dict),
        IEnumerable collection => AppendCollection(text, collection),
        _ => text.Append(StringUtil.ToStringInvariant(value)),
    };
}
