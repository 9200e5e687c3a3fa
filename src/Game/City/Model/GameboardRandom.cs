namespace Spirefold;

/// <summary>A place in a table of random numbers. From the same seed come the same numbers, on every device.</summary>
public sealed class GameboardRandom(int seed, int[] data)
{
    // The smallest seed has no absolute value.
    private int index = seed == int.MinValue ? 0 : Math.Abs(seed) % data.Length;

    public int Next()
    {
        var value = data[index];
        index = (index + 1) % data.Length;
        return value;
    }

    /// <summary>From 0 up to the range; a range of 0 leaves the number as it is.</summary>
    public int Next(int range) => range == 0 ? Next() : Next() % range;
}
