namespace Spirefold;

public static class EnumerableExtensions
{
    public static T[] EmptyIfNull<T>(this T[]? array) => array ?? [];

    public static IEnumerable<T> EmptyIfNull<T>(this IEnumerable<T>? sequence) => sequence ?? [];

    /// <summary>Passes the input through the filter only when the condition holds.</summary>
    public static IEnumerable<T> If<T>(this IEnumerable<T> input, bool condition, Func<IEnumerable<T>, IEnumerable<T>> filter) =>
        condition ? filter(input) : input;
}
