/*
 * Converts the elements of parsed lists and dictionaries for the getters of this class. TryConvert
 * looks up the target type in a table of converters and otherwise accepts only a value that
 * already is of that type. ConvertList keeps what TryConvert accepts, in order, so the new list
 * can be shorter than the old one and positions can shift.
 */
namespace Quarn.Core.Util;

public static partial class CollectionsUtil
{
    // Null converts too: to zero, false or the empty text.
    private static readonly Dictionary<Type, Func<object?, object?>> elementConverters = new()
    {
        [typeof(object)] = static value => value,
        [typeof(int)] = static value => ConvertInvariant.ToInt32(value),
        [typeof(long)] = static value => ConvertInvariant.ToInt64(value),
        [typeof(bool)] = static value => ConvertInvariant.ToBoolean(value),
        [typeof(double)] = static value => ConvertInvariant.ToDouble(value),
        [typeof(float)] = static value => ConvertInvariant.ToSingle(value),
        [typeof(string)] = static value => ConvertInvariant.ToString(value),
    };

    private static List<T> ConvertList<T>(IList<object?> list, bool throwOnError)
    {
        var converted = new List<T>(list.Count);
        foreach (var element in list)
        {
            if (TryConvert(element, throwOnError, out T value))
            {
                converted.Add(value);
            }
        }

        return converted;
    }

    /// <summary>Basic types convert; any other must be the element's own.</summary>
    private static bool TryConvert<T>(object? value, bool throwOnError, out T result)
    {
        result = default!;
        if (!elementConverters.TryGetValue(typeof(T), out var convert))
        {
            result = value is T typed ? typed : result;
            return value is T;
        }

        try
        {
            // The cast unboxes, so a converter must return exactly the type it is registered for.
            // A boxed int returned for long would raise InvalidCastException, which counts as a
            // conversion error and drops the element unless errors are to be thrown.
            result = (T)convert(value)!;
            return true;
        }
        catch (Exception e) when (!throwOnError && IsConversionError(e))
        {
            return false;
        }
    }

    private static bool IsConversionError(Exception e) => e is FormatException or OverflowException or InvalidCastException;
}
