namespace Quarn.Core.Util;

/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class OptionExtensions
{
    /// <summary>The values of the set options, in order.</summary>
    public static IEnumerable<T> Flatten<T>(this IEnumerable<Option<T>> options)
    {
        foreach (var option in options)
        {
            if (option.IsSet)
            {
                yield return option.Value;
            }
        }
    }

    /// <summary>The entries whose option is set, in order.</summary>
    public static IEnumerable<KeyValuePair<T, TU>> FlattenValues<T, TU>(this IEnumerable<KeyValuePair<T, Option<TU>>> data)
    {
        foreach (var (key, option) in data)
        {
            if (option.IsSet)
            {
                yield return new(key, option.Value);
            }
        }
    }

    /// <summary>Empty also when the first element is null.</summary>
    public static Option<T> FirstOption<T>(this IEnumerable<T>? collection)
    {
        foreach (var first in collection ?? [])
        {
            return Option<T>.Create(first);
        }

        return default;
    }
}
