namespace Spirefold;

public static class ObservableHashSetExtension
{
    public static ObservableHashSet<T> ToObservableHashSet<T>(this IEnumerable<T> collection) => new(collection);
}
