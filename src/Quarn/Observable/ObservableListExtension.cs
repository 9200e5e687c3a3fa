namespace Spirefold;

public static class ObservableListExtension
{
    public static ObservableList<T> ToObservableList<T>(this IEnumerable<T> collection) => new(collection);
}
