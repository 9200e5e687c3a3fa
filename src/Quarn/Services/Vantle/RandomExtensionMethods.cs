namespace Quarn.Qdk.Services.Vantle;

public static class RandomExtensionMethods
{
    /// <summary>Any number from min up to, but not including, max.</summary>
    public static long NextLong(this Random random, long min, long max) =>
        max > min ? random.NextInt64(min, max) : throw new ArgumentOutOfRangeException(nameof(max), "max must be > min!");
}
