namespace Spirefold;

/// <summary>Joins two answers. Of equal ones the first is taken.</summary>
public static class Comparer
{
    public static T Max<T>(T a, T b) => Comparer<T>.Default.Compare(a, b) < 0 ? b : a;

    public static T Min<T>(T a, T b) => Comparer<T>.Default.Compare(a, b) <= 0 ? a : b;
}
