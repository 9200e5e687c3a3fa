using Quarn.RandomNumberGeneration;

namespace Spirefold;

public static class Shuffler
{
    /// <summary>With a limit, only that many places from the start are settled.</summary>
    public static void InPlaceShuffle<T>(IRandomNumberGenerator rand, IList<T> list, int? limit = null)
    {
        var count = Math.Min(list.Count, limit ?? list.Count);
        for (var index = 0; index < count; index++)
        {
            var other = rand.Range(index, list.Count);
            (list[index], list[other]) = (list[other], list[index]);
        }
    }
}
