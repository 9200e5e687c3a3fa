/*
 * Turns a value into text for a log line, with ConvertToString choosing the form by the value's
 * runtime type. It hands collections to the methods below, which call it back for each element or
 * dictionary value, so nested collections are written out too. A null value becomes a fixed text,
 * and so does an object whose ToString throws.
 */
using System.Collections;
using System.Text;

namespace Quarn.Core.QLogger;

/// <summary>Values as log lines show them: sequences as <c>[ { 1 } { 2 } ]</c>, dictionaries as <c>[ { a=1 }, { b=2 } ]</c>.</summary>
public static class PrintUtil
{
    public const string NullResult = "(null)";
    public const string EmptyDictionary = "[  ]";
    public const string Exception = "(exceptionThrown)";

    public static string ConvertToString(object? obj)
    {
        // The order matters: a string is also a sequence of characters and a dictionary a sequence
        // of entries, so both must be caught before IEnumerable.
        switch (obj)
        {
            case null:
                return NullResult;
            case string text:
                return text;
            case IDictionary dictionary:
                return CollectionToStringNonGeneric(dictionary);
            case IEnumerable collection:
                return CollectionToStringNonGeneric(collection);
        }

        try
        {
            return obj.ToString() ?? NullResult;
        }
        catch (Exception)
        {
            return Exception;
        }
    }

    public static string CollectionToString<T>(IEnumerable<T>? collection) => CollectionToStringNonGeneric(collection);

    public static string CollectionToStringNonGeneric(IEnumerable? collection)
    {
        if (collection is null)
        {
            return NullResult;
        }

        var text = new StringBuilder("[ ");
        foreach (var element in collection)
        {
            text.Append("{ ").Append(ConvertToString(element)).Append(" } ");
        }

        // Each element leaves a space behind it, so an empty sequence gives one space between the
        // brackets, an empty dictionary two.
        return text.Append(']').ToString();
    }

    public static string CollectionToString<K, V>(IDictionary<K, V>? dictionary) =>
        dictionary is null ? NullResult : Join(dictionary.Select(entry => ((object?)entry.Key, (object?)entry.Value)));

    public static string CollectionToStringNonGeneric(IDictionary? dictionary) =>
        dictionary is null ? NullResult : Join(dictionary.Keys.Cast<object>().Select(key => ((object?)key, dictionary[key])));

    /// <summary>
    /// Keys are formatted plainly, values by ConvertToString: key a with the list 1, 2 gives [ {
    /// a=[ { 1 } { 2 } ] } ].
    /// </summary>
    private static string Join(IEnumerable<(object? Key, object? Value)> entries)
    {
        var text = string.Join(", ", entries.Select(entry => $"{{ {entry.Key}={ConvertToString(entry.Value)} }}"));
        return text.Length == 0 ? EmptyDictionary : $"[ {text} ]";
    }
}
